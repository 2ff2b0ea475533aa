using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Home.Teasers;

/// <summary>Advertises the bundle shop: with an offer made for this customer or, without one, with what most people buy.</summary>
public sealed partial class MainMenuDavuzEzedPanel(Scene scene, HomeServices home)
    : HomeTeaser(scene, home, HomeBubble.davuzEzed, "dashboard_cvm", SceneNames.makeKuvo)
{
    /// <summary>What the special offer contains: cells with one value or two.</summary>
    [ObservableProperty]
    public partial IReadOnlyList<object> OfferItemsContainer { get; private set; } = [];

    [ObservableProperty]
    public partial string FullPrice { get; private set; } = "";

    /// <summary>What the customer saves; "" for nothing.</summary>
    [ObservableProperty]
    public partial string DiscountedPrice { get; private set; } = "";

    [ObservableProperty]
    public partial string Bonus { get; private set; } = "";

    public DavuzEzedPromoPanelManager Promotion { get; } = new(home.Texts);
    public PageTexts Texts { get; } = home.Texts.Page("kuvo");

    protected override void Start()
    {
        if (Home.General.isNumberKorvanet())
            _ = Run(getKUVOSpecialOfferMVC);
    }

    void activateDavuzezedButton(BubblePanel panel)
    {
        if (Home.Store.Text(Cons.classOfService) is not ("postpaid" or "hybrid"))
            Offer(panel);
    }

    async Task getKUVOSpecialOfferMVC()
    {
        if (await Try(Http.prepareGetKUVOSpecialOffer(), Handling.Quiet) is not { Status: 200 } reply)
            return;
        if (reply.Body.Count == 0)
        {
            await getMostSoldBundleForAdvertisement(Texts["kuvo_advertisement_id1"], Texts["kuvo_advertisement_id2"]);
            return;
        }
        fillPopupForSpecialOffer(reply.Body[0]);
        activateDavuzezedButton(new BubblePanel(Texts["DavuzEzed_CVMOffer"], () => new SpecialOfferView { DataContext = this }));
    }

    void fillPopupForSpecialOffer(Json offer)
    {
        var cells = new List<object>();
        var (minutes, messages) = (Json.Missing, Json.Missing);
        foreach (var part in offer["parts"]["productOfferingCatalogue"])
        {
            var type = part["type"].Text;
            var id = part["id"][0]["value"].Text.ToLowerInvariant();
            if (type == "vmDec" && id is "internet" or "combopass")
                cells.Add(new SingleElementOfferCellManager(part["desc"], part["name"]));
            if (type == "tmDec")
                minutes = part;
            if (type == "i")
                messages = part;
            if (id is "internetbonus" or "smsbonus" or "minbonus")
                Bonus = $"BONUS {part["desc"]} {part["name"]}";
        }
        if (minutes.Exists || messages.Exists)
            cells.Add(new DoubleElementOfferCellManager(minutes["desc"], minutes["name"], messages["desc"], messages["name"]));
        OfferItemsContainer = cells;

        var price = offer["parts"]["price"][0];
        FullPrice = $"{price["originalPrice"]["value"]} {price["unitOfMeasure"]}";
        DiscountedPrice =
            price["originalPrice"]["value"].Text == price["finalPrice"]["value"]
                ? ""
                : $"{price["priceValue"]["discountPrice"]["value"]} {price["unitOfMeasure"]}";
    }

    async Task getMostSoldBundleForAdvertisement(string package1, string package2)
    {
        if (await Try(Http.prepareGetKUVOProductsRequest(package1, package2), Handling.Quiet) is not { Status: 200 } reply)
            return;
        // Without a combination the panel still leads to the shop.
        if (reply.Body.Count > 0)
            Promotion.Fill(reply.Body[0]);
        activateDavuzezedButton(new BubblePanel(Promotion.titleTxt, () => new MostSoldView { DataContext = this }));
    }

    [RelayCommand]
    public void GotoDavuzEzedForSpecialOfferMVC() => Open(new BundleShopOpening(shouldOpenSpecialOfferMVC: true));

    [RelayCommand]
    public void GotoDavuzEzedForMostSoldCombination() => Open(new BundleShopOpening(shouldOpenMostSoldCombinationFromMainMenu: true));
}
