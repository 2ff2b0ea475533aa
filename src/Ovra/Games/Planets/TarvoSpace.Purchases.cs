using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;
using Ovra.Values;

namespace Ovra.Games.Planets;

public sealed partial class TarvoSpace
{
    /// <summary>The error code of an order that the KCoins do not reach for.</summary>
    const string NoCoins = "213";

    /// <summary>The error code of an order that somebody else has to look into: the customer is told nothing.</summary>
    const string Silent = "432";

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
        buyLivesPanelKcoinsBtn = store.Line != Line.Postpaid && new GameOffer(offer).KCoins is { Exists: true } coins ? coins.Amount : null;
        buyLivesPanel = buyLivesPanelLekBtn != null || buyLivesPanelKcoinsBtn != null;
    }

    [RelayCommand]
    public Task activateBuyLivesWithBalance() => activateBuyLivesTarvospaceGameBoundle(offer => offer.Credit);

    [RelayCommand]
    public Task activateBuyLivesWithKcoins() => activateBuyLivesTarvospaceGameBoundle(offer => offer.KCoins);

    Task activateBuyLivesTarvospaceGameBoundle(Func<GameOffer, GamePrice> price) =>
        Run(async () =>
        {
            var offer = tarvoSpaceBuyLivesJSONObject!;
            var request = Http.prepareActivateBuyLivesTarvospaceGameBoundle(offer.Record, price(new(offer)).Entry);
            var order = new Order("planets flight");
            var result = await TryPlace(request, order);
            if (result.IsDone)
                ReadAgain();
            // The offer stays: the other way to pay may still do.
            else if (result.Refusal is { } refusal)
                Explain(request, refusal, order);
        });

    // ---- twice the prize

    async Task getTarvoSpaceGamePurchasableElementsForDoubleAmount()
    {
        const string category = "double_amount_tarvospace";
        // The prize is on the disk before anything else is asked.
        await Requests.UnderWay.Saved().WaitAsync(Closed);
        var request = Http.prepareGetTarvoSpaceGameElementsRequest(0, 10, category);
        if (await Try(request, Beside) is not { } reply)
            return;
        if (!reply.IsSuccess || LastOf(reply.Body, category) is not { } offer)
        {
            activateRewardInitiator();
            // The prize is on its way: no error may stand before the win.
            if (!reply.IsSuccess)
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
        if (prize is not { IsDue: true })
            return;
        var request = Http.prepareActivateDoubleAmountTarvospaceGameBoundle(GUID);
        // Whoever closes the window meanwhile finds the one prize or the other, and has nothing to be told.
        var order = new Order("planets double " + GUID) { SeenAt = Whereabouts.Balance, OutlivesWindow = false };
        var result = await prize.Double(request, order).WaitAsync(Closed);
        if (result.IsDone)
        {
            doubleAmmountPanel = false;
            Game.FlyOff();
            ShowOutcome("win", $"{prize.Megabytes * 2} MB", Effect.Win);
            doubleAmmountActivatedSuccesfullyPanel = true;
            reloadSceneForSeconds(4);
        }
        else if (result.Refusal is { Status: 400 } unpaid)
        {
            if (!await ActivateReward())
                return;
            Explain(request, unpaid, order, Texts.Fill("tarvospace_prize_taken", TotalScore));
            // The win would lie hidden below, and read the screen again under the reader's eyes.
            while (noBalancePanel.IsOpen || Requests.IsExplaining)
                await Wait(0.25);
            await handleUserWin();
        }
        // After any other refusal the choice between the two prizes is still open.
        else if (result.Refusal is { } refusal)
            Explain(request, refusal, order);
    }

    /// <summary>Tells why an order was refused; who lacks credit or coins is shown where to get them.</summary>
    /// <param name="won">What they have all the same: they may leave by the panel's button.</param>
    void Explain(WebRequest request, WebReply refusal, Order order, string won = "")
    {
        void Offer(string way, string scene, object? opening = null) =>
            noBalancePanel.Ask(
                Texts[$"tarvospace_no_{way}_title"],
                $"{refusal.Message}\n{won}".Trim(),
                Texts[$"tarvospace_no_{way}_button"],
                () => navigation.openScene(scene, opening),
                Texts["tarvospace_not_now"]
            );

        switch (refusal.Status, refusal.ErrorCode)
        {
            case (400, WebReply.NoCredit):
                Offer("credit", SceneNames.OnlineRecharge);
                break;
            case (400, NoCoins):
                Offer("coins", SceneNames.VidedEvizor, new DataMarketOpening());
                break;
            case (not 400, Silent):
                log.Write(nameof(TarvoSpace), refusal.Text);
                break;
            default:
                Refused(request, refusal, order with { AfterRefusal = Handling.OnlyClose });
                break;
        }
    }
}
