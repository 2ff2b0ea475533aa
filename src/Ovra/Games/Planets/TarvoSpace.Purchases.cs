using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;
using Ovra.Platform;

namespace Ovra.Games.Planets;

public sealed partial class TarvoSpace
{
    const string Balance = "balance",
        Kcoins = "kcoins";

    OfferRecord? tarvoSpaceBuyLivesJSONObject;

    [ObservableProperty]
    public partial bool buyLivesPanel { get; private set; }

    [ObservableProperty]
    public partial string buyLivesPanelTittle { get; private set; } = "";

    /// <summary>The buttons' labels; null for a way to pay that is not offered.</summary>
    [ObservableProperty]
    public partial string? buyLivesPanelLekBtn { get; private set; }

    [ObservableProperty]
    public partial string? buyLivesPanelKcoinsBtn { get; private set; }

    [ObservableProperty]
    public partial bool doubleAmmountPanel { get; private set; }

    [ObservableProperty]
    public partial string doubleAmmountPanel2ndTittle { get; private set; } = "";

    [ObservableProperty]
    public partial string doubleAmmountPanel3rdTittle { get; private set; } = "";

    [ObservableProperty]
    public partial string? doubleAmmountPanelLekBtn { get; private set; }

    [ObservableProperty]
    public partial bool doubleAmmountActivatedSuccesfullyPanel { get; private set; }

    public Prompt noBalancePanel { get; } = new();

    static OfferRecord? LastOf(Json offers, string category) =>
        OfferRecord.ForSale(offers).LastOrDefault(offer => offer.Category == category);

    static string? CreditPrice(OfferRecord offer) => new GameOffer(offer).Credit is { Exists: true } price ? price.Text : null;

    // ---- one more flight

    async Task getTarvoSpaceGamePurchasableElementsForBuyLives()
    {
        const string category = "add_lives_tarvospace";
        if (
            await Ask(Http.prepareGetTarvoSpaceGameElementsRequest(0, 10, category), Beside) is not { } offers
            || LastOf(offers, category) is not { } offer
        )
            return;
        tarvoSpaceBuyLivesJSONObject = offer;
        buyLivesPanelTittle = offer.Desc;
        buyLivesPanelLekBtn = CreditPrice(offer);
        buyLivesPanelKcoinsBtn =
            store.Text(Cons.classOfService) != "postpaid" && new GameOffer(offer).KCoins is { Exists: true } coins ? coins.Final : null;
        buyLivesPanel = true;
    }

    [RelayCommand]
    public Task activateBuyLivesWithBalance() => Run(() => activateBuyLivesTarvospaceGameBoundle(tarvoSpaceBuyLivesJSONObject!, Balance));

    [RelayCommand]
    public Task activateBuyLivesWithKcoins() => Run(() => activateBuyLivesTarvospaceGameBoundle(tarvoSpaceBuyLivesJSONObject!, Kcoins));

    async Task activateBuyLivesTarvospaceGameBoundle(OfferRecord offer, string priceType)
    {
        var price = new GameOffer(offer).Price(priceType);
        var request = Http.prepareActivateBuyLivesTarvospaceGameBoundle(
            offer.Id,
            offer.Id,
            offer.Desc,
            offer.Status,
            offer.Category,
            price.Type,
            price.Original,
            price.OriginalCurrency,
            price.Final,
            price.FinalCurrency
        );
        if (await Try(request, Waiting with { Order = "planets flight" }) is not { } reply)
            return;
        buyLivesPanel = false;
        if (reply.Status == 200)
            Reload();
        // The other way to pay may still do.
        else
            Explain(request, reply, then: () => buyLivesPanel = true);
    }

    // ---- twice the prize

    async Task getTarvoSpaceGamePurchasableElementsForDoubleAmount()
    {
        const string category = "double_amount_tarvospace";
        var request = Http.prepareGetTarvoSpaceGameElementsRequest(0, 10, category);
        if (await Try(request, Beside) is not { } reply)
            return;
        if (reply.Status != 200 || LastOf(reply.Body, category) is not { } offer)
        {
            activateRewardInitiator();
            // The prize is on its way: no error may stand before the win.
            if (reply.Status != 200)
                Requests.Report(Scene, request, reply);
            return;
        }
        doubleAmmountPanel2ndTittle = offer.Name;
        doubleAmmountPanel3rdTittle = offer.Desc.Replace("{0}", TotalScore);
        doubleAmmountPanelLekBtn = CreditPrice(offer);
        doubleAmmountPanel = true;
    }

    // The order names no way to pay: the backend chooses it.
    [RelayCommand]
    public Task activateDoubleAmmountWithBalance() => Run(activateDoubleAmountTarvospaceGameBoundle);

    [RelayCommand]
    public Task activateDoubleAmmountWithKcoins() => Run(activateDoubleAmountTarvospaceGameBoundle);

    async Task activateDoubleAmountTarvospaceGameBoundle()
    {
        var request = Http.prepareActivateDoubleAmountTarvospaceGameBoundle(GUID);
        // A flight has one of the two prizes: leaving while this order is on its way must not claim the other.
        isPrizeDue = false;
        var reply = await Try(request, Waiting with { Order = "planets double " + GUID });
        isPrizeDue = reply?.Status != 200;
        if (reply == null)
            return;
        if (reply.Status != 200)
        {
            // After any other refusal the choice between the two prizes is still open.
            if (reply.Status == 400)
                activateRewardInitiator();
            Explain(request, reply, then: Handling.OnlyClose);
            return;
        }
        doubleAmmountPanel = false;
        Game.FlyOff();
        ShowOutcome("win", $"{totalMbWon * 2} MB", Effect.Win);
        doubleAmmountActivatedSuccesfullyPanel = true;
        reloadSceneForSeconds(4);
    }

    /// <summary>Tells why an order was refused; who lacks credit or coins is shown where to get them.</summary>
    /// <param name="then">Runs when the customer stays.</param>
    void Explain(WebRequest request, WebReply reply, Action then)
    {
        void Offer(string way, string scene, object? opening = null) =>
            noBalancePanel.Ask(
                Texts[$"tarvospace_no_{way}_title"],
                reply.Body["message"],
                Texts[$"tarvospace_no_{way}_button"],
                () => navigation.openScene(scene, opening),
                Texts["tarvospace_not_now"],
                then
            );

        switch (reply.Status, reply.Body["errorCode"][0]["value"].Whole)
        {
            case (400, 211):
                Offer("credit", SceneNames.OnlineRecharge);
                break;
            case (400, 213):
                Offer("coins", SceneNames.VidedEvizor, new DataMarketOpening());
                break;
            case (not 400, 432):
                log.Write(nameof(TarvoSpace), reply.Text);
                break;
            default:
                Refused(request, reply, Waiting with { AfterRefusal = then });
                break;
        }
    }
}
