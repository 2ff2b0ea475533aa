using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;
using Ovra.Home.Bubbles;

namespace Ovra.Home.Earlier;

// The box that is bought unseen.
partial class Balance
{
    Json mysteryBoxObjectInfo = Json.Missing;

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
    public Prompt mysteryErrorPanel { get; } = new();

    void TakeMysteryBox(Json entry)
    {
        mysteryBoxObjectInfo = entry;
        var allowance = entry["details"]["allowance"];
        CanBuyMystery = entry["status"]["$"] != "inactive";
        MysteryInfo = CanBuyMystery ? $"{entry["desc"]} {Quantity.Of(entry["details"]["amount"])}" : MysteryTexts["redbox_inactive"];
        var left = allowance["available-allowance"]["$"];
        var opened = allowance["used-allowance"]["$"];
        MysteryRemaining = $"{left} {MysteryTexts.Counted("redbox_remaining", left.Whole)}";
        donationPanel = $"{opened} {MysteryTexts.Counted("redbox_opened", opened.Whole)}";
        activateMysteryBoxButton();
    }

    void activateMysteryBoxButton() => animController.Offer(HomeBubble.MysteryBox, handleMysteryPopupShowLogicOnClick);

    public void handleMysteryPopupShowLogicOnClick()
    {
        animController.BackgroundClick();
        switch (mysteryBoxObjectInfo["status"]["$"].Text)
        {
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
        var box = mysteryBoxObjectInfo;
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
        var reply = await Try(Http.prepareRedeemMysteryBox(status, msisdn, price, type, bundleID), new() { Order = "mystery box" });
        mysteryBuyGiftPanel = false;
        if (reply is not { Status: not 401 })
            return;
        if (reply.Status != 200)
        {
            mysteryErrorPanel.Tell(MysteryTexts["redbox_failed"], Reason(reply), MysteryTexts["redbox_close"]);
            return;
        }
        MysteryPrize = reply.Body.Exists ? reply.Body["desc"] : MysteryTexts["redbox_prize_unread"];
        openKapaku = false;
        mysteryRedeemAnimGiftPanel = true;
        RunTaskAfterDelay(0.35, () => openKapaku = true);
        // A tap must not buy another one by what the old entry says.
        mysteryBoxObjectInfo = Json.Missing;
        await getBalance();
    }

    [RelayCommand]
    void CloseMystery() => mysteryBuyGiftPanel = mysteryRedeemAnimGiftPanel = false;
}
