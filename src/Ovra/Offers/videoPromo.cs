/*
 * Reads one promotional product, shows its price in credit and in KCoins, and orders it once the
 * customer has confirmed. Shown starts the read if the configuration allows it, and the reply is
 * kept in promotionalProductToActivate. Price and Product look into that reply for each way of
 * paying. A tap goes through Check, which either reports missing credit or asks; a yes leads to
 * Order, which turns the result into a message. Prices, buttons and orders thus rest on the same
 * stored product.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Offers;

/// <summary>The video pass in its bubble at home, for credit or for KCoins. The backend says with which the customer can pay.</summary>
public sealed partial class videoPromo(Scene scene, Requests requests, SplashReader reader) : Screen(scene, requests), IReadsWhenShown
{
    /// <summary>
    /// Two sets of names for the same two ways of paying: the first two are matched with the id of
    /// a price, the schemes with the schemeName of a product id. WithBalance belongs with
    /// BalanceScheme, WithKCoin with KCoinScheme.
    /// </summary>
    const string WithBalance = "pay_with_balance",
        WithKCoin = "pay_with_kcoin",
        BalanceScheme = "BALANCE_BUNDLE_ID",
        KCoinScheme = "KCOIN_BUNDLE_ID";

    static readonly Handling Silent = new()
    {
        Blocks = false,
        Explains = false,
        Reports = false,
        Renews = Renewal.OnEvery401,
    };

    /// <summary>
    /// Missing rather than null, so that Price and Product can search it before the first reply and
    /// after a failed read.
    /// </summary>
    Json promotionalProductToActivate = Json.Missing;

    public PageTexts Texts { get; } = reader.Page("videopass");

    [ObservableProperty, NotifyPropertyChangedFor(nameof(MoreInfoBtn))]
    public partial bool LoadingBtn { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(MoreInfoBtn))]
    public partial bool IsOffered { get; private set; }
    /// <summary>
    /// True when nothing is loading and nothing can be bought: before any read, or after one that
    /// brought no payable product.
    /// </summary>
    public bool MoreInfoBtn => !LoadingBtn && !IsOffered;

    [ObservableProperty]
    public partial string videoPassAmoutField { get; private set; } = "";

    [ObservableProperty]
    public partial string videoPassCoinField { get; private set; } = "";

    /// <summary>A way of paying for which the product has no id could order nothing, and nobody pays without having read a price.</summary>
    [ObservableProperty]
    public partial bool ActivateBtn { get; private set; }

    [ObservableProperty]
    public partial bool KcoinsBtn { get; private set; }

    public Prompt Question { get; } = new();
    public Prompt congratsPanel { get; } = new();
    public Prompt noCreditPanel { get; } = new();

    public void Shown() => getVideoPromo();

    void getVideoPromo()
    {
        // Only the JSON text "true" counts; a JSON boolean does not match. Without it no read
        // starts and the properties keep their first values.
        if (reader.ramSplash["config"]["video_pass"] is { Kind: JsonKind.Text, Text: "true" })
            Run(getVideoPromotionalProduct);
    }

    async Task getVideoPromotionalProduct()
    {
        // Set before IsOffered is cleared, and taken back only after IsOffered has its new value.
        // The other way round, MoreInfoBtn would turn true for a moment during a second read.
        LoadingBtn = true;
        IsOffered = false;
        // The first product of the reply is used. A failed read gives null and ends as Missing,
        // which clears prices and buttons left from an earlier read.
        promotionalProductToActivate = (await Ask(Http.prepareGetPromotionalProduct2(), Silent))?[0] ?? Json.Missing;
        videoPassAmoutField = Amount(WithBalance, " " + Texts["VideoPass_leke"]);
        // Kept without a unit here; the question before the order adds the word for coins itself.
        videoPassCoinField = Amount(WithKCoin, "");
        ActivateBtn = Product(BalanceScheme).Id != "" && HasPrice(WithBalance);
        KcoinsBtn = Product(KCoinScheme).Id != "" && HasPrice(WithKCoin);
        IsOffered = ActivateBtn || KcoinsBtn;
        LoadingBtn = false;
    }

    /// <summary>"" without a price.</summary>
    string Amount(string payment, string unit) =>
        TextHelperTools.getPriceInCommaSeparated(Price(payment)["finalPrice"]["value"]) is { Length: > 0 } amount ? amount + unit : "";

    bool HasPrice(string payment) => Figures.Read(Price(payment)["finalPrice"]["value"]) != null;

    /// <summary>
    /// If several entries name the same way of paying, the last one counts.
    /// </summary>
    Json Price(string payment) =>
        promotionalProductToActivate["parts"]["price"].LastOrDefault(p => p["id"]["value"] == payment) ?? Json.Missing;

    [RelayCommand]
    void MoreInfo() => Question.Tell(Texts["VideoPass_details"], Texts["VideoPass_moredetails"], Texts["VideoPass_close"]);

    [RelayCommand]
    void checkToActivatePromoVideoWithAmount() => Check(WithBalance, videoPassAmoutField, activatePromoVideoWithAmount);

    [RelayCommand]
    void checkToActivatePromoVideoWithKCoin() =>
        Check(WithKCoin, $"{videoPassCoinField} {Texts["VideoPass_coins"]}", activatePromoVideoWithKCoins);

    /// <summary>
    /// The type of the price decides: "recharge" tells of missing credit, "activate" asks first.
    /// With another type, or no price, nothing happens. The price given here is only shown and is
    /// not part of the order.
    /// </summary>
    void Check(string payment, string price, Action activate)
    {
        if (Price(payment)["type"] == "recharge")
            NotEnough();
        if (Price(payment)["type"] == "activate")
            Question.Ask(
                Texts["VideoPass_confirmationText"],
                $"{Texts["VideoPass_confirmation_amount"]} {price}",
                Texts["VideoPass_Yes_Button"],
                activate,
                Texts["VideoPass_No_Button"]
            );
    }

    /// <param name="message">The backend's own reason.</param>
    void NotEnough(string message = "")
    {
        // The backend's reason takes the place of the title; the subtitle stays the same either
        // way.
        var title = message != "" ? message : Texts["VideoPass_not_enough_amount_title"];
        noCreditPanel.Tell(title, Texts["VideoPass_not_enough_amount_subtitle"], Texts["VideoPass_close"]);
    }

    void activatePromoVideoWithAmount()
    {
        // Read when the customer agrees and then held by the order, so a later read cannot change
        // what is being ordered.
        var (id, category) = Product(BalanceScheme);
        Run(() => activatePromotionalProductWithAmount(id, category));
    }

    void activatePromoVideoWithKCoins()
    {
        var (id, category) = Product(KCoinScheme);
        // An order in KCoins also carries the id for paying by balance, which is empty if the
        // product has none.
        Run(() => activatePromotionalProductWithKCoin(id, category, Product(BalanceScheme).Id));
    }

    /// <summary>A category belongs to the id whose place it names, counted from 1.</summary>
    (string Id, string Category) Product(string scheme)
    {
        var ids = promotionalProductToActivate["id"];
        var categories = promotionalProductToActivate["category"];
        // Gives the id's place counted from 0, the last one if a scheme comes twice. With ids for
        // balance and then KCoins, the KCoin scheme gives place 1, so its category is the one with
        // level 2. A scheme that is not found gives place 0 and a missing id, which keeps its
        // button off.
        var (place, id) = ids.Index().LastOrDefault(entry => entry.Item["schemeName"] == scheme, (Index: 0, Item: Json.Missing));
        // The level must be a JSON number; a category that gives it as text is passed over.
        var category = categories.LastOrDefault(
            c => c["listHierarchyId"] is { Kind: JsonKind.Number } level && Figures.ReadWhole(level) == place + 1,
            Json.Missing
        );
        return (id["value"], category["value"]);
    }

    Task activatePromotionalProductWithAmount(string productID, string productCategory) =>
        Order(Http.prepareActivatePromotionalProductWithAmount2(productID, productCategory));

    Task activatePromotionalProductWithKCoin(string kCoinProductID, string kCoinProductCategory, string amountProductID) =>
        Order(Http.prepareActivatePromotionalProductWithKCoin2(kCoinProductID, kCoinProductCategory, amountProductID));

    async Task Order(WebRequest request)
    {
        var order = new Order("video pass") { SeenAt = Whereabouts.Balance, IsRefusalUsual = true };
        var result = await TryPlace(request, order);
        // Status 400 is shown as missing credit, with the backend's message if it sent one. Other
        // refusals go to Refused. A result that is neither refused nor done shows nothing from
        // here.
        if (result.Refusal is { Status: 400 } refusal)
            NotEnough(refusal.Message);
        else if (result.Refusal is { } other)
            Refused(request, other, order);
        // Home is read again afterwards, or it would show the credit of before.
        else if (result.IsDone)
            congratsPanel.Tell(
                Texts["VideoPass_title_Succesful_confirmation"],
                Texts["VideoPass_subtitle_Succesful_confirmation"],
                Texts["VideoPass_close"],
                ReadAgain
            );
    }
}
