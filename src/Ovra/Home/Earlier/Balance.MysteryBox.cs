/*
 * Sells the mystery box from the oldest home screen's balance bubbles. getBalance hands the box's
 * entry to TakeMysteryBox, which fills the texts and offers the bubble. A tap on the bubble goes
 * by the entry's status, either to the buying panel or straight to the purchase. redeemMysteryBox
 * places the order, shows the prize and reads the balances again. All these steps share
 * mysteryBoxObjectInfo, which is emptied after a purchase until a new entry comes.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Home.Bubbles;
using Ovra.Values;

namespace Ovra.Home.Earlier;

// The box that is bought unseen.
partial class Balance
{
    /// <summary>
    /// Set by TakeMysteryBox and put back to Json.Missing once a box has been bought.
    /// </summary>
    Json mysteryBoxObjectInfo = Json.Missing;

    /// <summary>
    /// The love box and flower box take their refusal texts from this page too.
    /// </summary>
    public PageTexts MysteryTexts { get; } = home.Texts.Page("RedBox");

    [ObservableProperty]
    public partial bool mysteryBuyGiftPanel { get; set; }

    [ObservableProperty]
    public partial string MysteryInfo { get; private set; } = "";

    [ObservableProperty]
    public partial string MysteryRemaining { get; private set; } = "";

    /// <summary>How many have been opened.</summary>
    [ObservableProperty]
    public partial string donationPanel { get; private set; } = "";

    [ObservableProperty]
    public partial bool CanBuyMystery { get; private set; }

    [ObservableProperty]
    public partial bool mysteryRedeemAnimGiftPanel { get; set; }

    /// <summary>The lid lifts.</summary>
    [ObservableProperty]
    public partial bool openKapaku { get; private set; }

    [ObservableProperty]
    public partial string MysteryPrize { get; private set; } = "";
    /// <summary>
    /// Serves both for telling a refusal and for asking whether to recharge.
    /// </summary>
    public Prompt mysteryErrorPanel { get; } = new();

    void TakeMysteryBox(Json entry)
    {
        mysteryBoxObjectInfo = entry;
        var allowance = entry["details"]["allowance"];
        // Only "inactive" forbids buying, so "generated" and "presented" both count as buyable.
        CanBuyMystery = entry["status"]["$"] != "inactive";
        var price = entry["details"]["amount"];
        MysteryInfo = CanBuyMystery
            ? $"{entry["desc"]} {Quantity.Price(price["$"], price["@currency-id"])}"
            : MysteryTexts["redbox_inactive"];
        // For 3 boxes, Count puts "3 " before the words that Counted gives for 3. For a value that
        // is no number, the words are those for 0.
        MysteryRemaining = Count(allowance["available-allowance"]["$"], "redbox_remaining");
        donationPanel = Count(allowance["used-allowance"]["$"], "redbox_opened");
        activateMysteryBoxButton();
    }

    /// <summary>What is no number is shown as it came.</summary>
    string Count(Json boxes, string words) => $"{boxes} {MysteryTexts.Counted(words, Figures.ReadWhole(boxes) ?? 0)}";

    /// <summary>
    /// Offered whatever the status is: for an inactive box the tap opens the panel, where
    /// MysteryInfo says why it can't be bought.
    /// </summary>
    void activateMysteryBoxButton() => animController.Offer(HomeBubble.MysteryBox, new BubbleAction(handleMysteryPopupShowLogicOnClick));

    public void handleMysteryPopupShowLogicOnClick()
    {
        animController.BackgroundClick();
        switch (mysteryBoxObjectInfo["status"]["$"].Text)
        {
            // Both statuses open the same panel, and CanBuyMystery tells them apart there. A
            // "presented" box skips the panel and goes straight to the purchase; with another
            // status nothing more happens.
            case "inactive" or "generated":
                mysteryBuyGiftPanel = true;
                break;
            case "presented":
                handleMysteryBuyPackage();
                break;
        }
    }

    [RelayCommand]
    public void handleMysteryBuyPackage()
    {
        // The request is built from the entry as it was at the tap, even if a new reading replaces
        // the field meanwhile.
        var box = mysteryBoxObjectInfo;
        // The last category decides: "activate" places the order and "recharge" asks the customer
        // to recharge first. Without categories neither branch is taken.
        var category = box["categories"].LastOrDefault() ?? Json.Missing;
        if (category["$"] == "activate")
            _ = Run(() =>
                redeemMysteryBox(
                    box["status"]["$"],
                    box["service-identifier"]["$"],
                    box["details"]["amount"]["$"],
                    category["$"],
                    category["@list-name"]
                )
            );
        else if (category["$"] == "recharge")
        {
            mysteryBuyGiftPanel = false;
            mysteryErrorPanel.Ask(
                MysteryTexts["redbox_failed"],
                MysteryTexts["redbox_recharge"],
                MysteryTexts["redbox_rechargeButton"],
                goToMysteryRecharge,
                MysteryTexts["redbox_no_button"]
            );
        }
    }

    void goToMysteryRecharge() => home.General.OpenUrlExternaly(MysteryTexts["redbox_rechargeButtonLink"]);

    async Task redeemMysteryBox(string status, string msisdn, string price, string type, string bundleID)
    {
        var request = Http.prepareRedeemMysteryBox(status, msisdn, price, type, bundleID);
        var result = await TryPlace(request, new("mystery box") { SeenAt = Whereabouts.Balance });
        // A refusal closes the buying panel and gives its reason. A result that is neither refused
        // nor done leaves the panel open.
        if (result.Refusal is { } refusal)
        {
            mysteryBuyGiftPanel = false;
            mysteryErrorPanel.Tell(MysteryTexts["redbox_failed"], Reason(refusal), MysteryTexts["redbox_close"]);
        }
        if (!result.IsDone)
            return;
        mysteryBuyGiftPanel = false;
        MysteryPrize = result.Body["desc"].Text is { Length: > 0 } prize ? prize : MysteryTexts["redbox_prize_unread"];
        // The lid is still up from an earlier purchase, so it is lowered before the panel shows.
        // Otherwise raising it after the delay would change nothing and the view would not be
        // notified.
        openKapaku = false;
        mysteryRedeemAnimGiftPanel = true;
        RunTaskAfterDelay(0.35, () => openKapaku = true);
        // A tap must not buy another one by what the old entry says.
        mysteryBoxObjectInfo = Json.Missing;
        // Brings the box's new entry, with which the bubble can be used again. If no answer comes,
        // the entry stays missing.
        await getBalance();
    }

    [RelayCommand]
    void CloseMystery() => mysteryBuyGiftPanel = mysteryRedeemAnimGiftPanel = false;
}
