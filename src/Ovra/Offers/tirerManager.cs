/*
 * Offers three emergency allowances as slider cards, and orders one after a slide and a
 * confirmation. The read builds the cards and hands each two callbacks: ActivateTireVisually hears
 * of slider moves, GoTOStart of the release. A slide that goes far enough puts its card in
 * ToActivate and opens activationPanel, from which ActivateTire places the order. The order also
 * needs the category that the read has stored, so the read must come first.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Offers;

/// <summary>The spare tyre: a few messages, megabytes and minutes for an emergency, each taken with a slide.</summary>
public sealed partial class tirerManager(Scene scene, Requests requests, SplashReader reader) : Screen(scene, requests)
{
    /// <summary>
    /// The share of the track that counts as taking: at 0.69 nothing happens, at 0.7 the card is
    /// taken.
    /// </summary>
    const double TakenFrom = 0.7;

    string getCategoryForActivation = "";

    public PageTexts Texts { get; } = reader.Page("spare_tire");

    // Null where the backend has nothing to say of a kind.
    [ObservableProperty]
    public partial TyreCard? Sms { get; private set; }

    [ObservableProperty]
    public partial TyreCard? Internet { get; private set; }

    [ObservableProperty]
    public partial TyreCard? Minutes { get; private set; }

    [ObservableProperty]
    public partial string warnignText { get; private set; } = "";

    /// <summary>It has been read, and there is nothing to take or to say.</summary>
    [ObservableProperty]
    public partial bool IsEmpty { get; private set; }

    [ObservableProperty]
    public partial bool activationPanel { get; set; }

    [ObservableProperty]
    public partial TyreCard? ToActivate { get; private set; }
    public Prompt successPanel { get; } = new();

    protected override void OnOpen() => Run(getSpareTyreBundles);

    async Task getSpareTyreBundles()
    {
        if (await Read(Http.prepareGetSpareTyreBundles()) is not { } allowances)
            return;
        // The place in the reply decides the kind: 0 is SMS, 1 internet, 2 minutes. No field of
        // the record is checked for it.
        Sms = Card(allowances[0]);
        Internet = Card(allowances[1]);
        Minutes = Card(allowances[2]);
        // Taken from the first allowance and sent with the order of whichever card is chosen.
        getCategoryForActivation = allowances[0]["category"][0]["value"];
        warnignText = allowances[0]["shortDescription"];
        // One card or a warning text is enough to make this false. A failed read returns earlier
        // and leaves it as it was.
        IsEmpty = (Sms ?? Internet ?? Minutes) == null && warnignText == "";
    }

    /// <summary>
    /// A record with a status other than these three gives null, and so no card.
    /// </summary>
    TyreCard? Card(Json record) =>
        new OfferRecord(record) is { Status: "inactive" or "active" or "disable" } offer
            ? new(offer, Texts, ActivateTireVisually, GoTOStart)
            : null;

    void ActivateTireVisually(TyreCard card)
    {
        if (card.IsTaken || card.Slid < TakenFrom)
            return;
        // This must come before Slid is set. Moving Slid from 0.7 to 1 calls this method again
        // through OnSlidChanged, and only IsTaken makes that inner call return at once.
        card.IsTaken = true;
        card.Slid = 1;
        ToActivate = card;
        activationPanel = true;
    }

    /// <summary>
    /// Let go at 0.5, an untaken card returns to 0; a taken one stays at 1. Setting 0 reports a
    /// slide too, which falls below TakenFrom and is ignored.
    /// </summary>
    static void GoTOStart(TyreCard card) => card.Slid = card.IsTaken ? 1 : 0;

    /// <summary>
    /// Needs ToActivate, which ActivateTireVisually sets before it opens the panel with the
    /// confirmation.
    /// </summary>
    [RelayCommand]
    Task ActivateTire() => Run(() => activateSpareTireBundle(ToActivate!.Id, getCategoryForActivation));

    /// <summary>Reading again brings the card back from the end of its track.</summary>
    [RelayCommand]
    void CloseConfirmationPanel()
    {
        activationPanel = false;
        Scene.Stage.Reload();
    }

    async Task activateSpareTireBundle(string productID, string productCategory)
    {
        var order = new Order("spare tyre " + productID) { SeenAt = Whereabouts.Balance, Repeat = () => ActivateTireCommand.Execute(null) };
        if (await Place(Http.prepareActivateSpareTyre(productID, productCategory), order) is not { } answer)
            return;
        // Reached only with an answer. Without one the panel stays open and ToActivate keeps its
        // card.
        activationPanel = false;
        successPanel.Tell(Texts["spare_tire_done_title"], answer["desc"], Texts["spare_tire_done_button"], ReadAgain);
        manageActivationOkay();
    }

    void manageActivationOkay() => reloadSceneForSeconds(3);
}

/// <summary>One allowance with its slider.</summary>
public sealed partial class TyreCard(OfferRecord offer, PageTexts texts, Action<TyreCard> slid, Action<TyreCard> released)
    : ObservableObject
{
    public PageTexts Texts => texts;
    public string Id => offer.Id;
    public string Value => offer.Characteristic("display_name");
    public string Unit => offer.Characteristic("display_desc");
    public bool IsDisabled => offer.Status == "disable";

    [ObservableProperty, NotifyPropertyChangedFor(nameof(ShowsArrow))]
    public partial bool IsTaken { get; set; } = offer.Status == "active";

    /// <summary>Where the slider stands, from 0 to 1.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(ShowsArrow))]
    public partial double Slid { get; set; } = offer.Status == "active" ? 1 : 0;
    /// <summary>
    /// Only for an untouched card: the arrow goes with the first movement and returns when the
    /// slider is back at 0.
    /// </summary>
    public bool ShowsArrow => Slid == 0 && !IsTaken;

    partial void OnSlidChanged(double value) => slid(this);

    public void Release() => released(this);
}
