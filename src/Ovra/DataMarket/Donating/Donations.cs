/*
 * Shows the list of causes, opens one of them and takes a donation for it. Two flags tell which
 * panel is open, and Read, GoBack and IsShown go by them. OpenCause is the way in from the list,
 * from a reload and after a donation: it notes the cause in selected, reads its details and then
 * changes panels. Donate orders for selected with the amount that Details holds.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;

namespace Ovra.DataMarket.Donating;

/// <summary>Good causes: their list over the screen, and one of them with the amount to give.</summary>
public sealed partial class Donations(Scene scene, DataMarketServices market, Generation generation) : MarketTab(scene, market, generation)
{
    /// <summary>What a cause has been given shows there.</summary>
    static readonly Whereabouts AtCauses = new(Whereabouts.Here.Label, SceneNames.VidedEvizor, new DonationOpening());

    /// <summary>
    /// Set before the details are requested, so it is there whenever DonationDetailsPanel is set,
    /// as Read relies on.
    /// </summary>
    Cause? selected;

    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsShown))]
    public partial bool DonationMainPanel { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsShown))]
    public partial bool DonationDetailsPanel { get; private set; }
    public bool IsShown => DonationMainPanel || DonationDetailsPanel;
    public Prompt DonationSuccessPanel { get; } = new();

    [ObservableProperty]
    public partial Cause? DonationMainElement { get; private set; }

    [ObservableProperty]
    public partial IReadOnlyList<Cause> listaDonations { get; private set; } = [];

    [ObservableProperty]
    public partial bool HasNoCause { get; private set; }

    [ObservableProperty]
    public partial CauseDetails? Details { get; private set; }

    public void Show()
    {
        DonationMainPanel = true;
        ReadAgain();
    }

    protected override void Read()
    {
        if (DonationDetailsPanel)
            OpenCause(selected!);
        else
            Run(getDonationsList);
    }

    /// <summary>False when no donation panel was there to leave.</summary>
    public bool GoBack()
    {
        // Leaving the list empties it too, so old causes do not show while the next opening reads.
        if (DonationMainPanel)
        {
            DonationMainPanel = false;
            DonationMainElement = null;
            listaDonations = [];
        }
        else if (DonationDetailsPanel)
        {
            // The list was kept when the cause opened and needs no new read. Its flag is set
            // before the other is cleared, so IsShown does not turn false in between.
            DonationMainPanel = true;
            DonationDetailsPanel = false;
        }
        else
            return false;
        return true;
    }

    Task getDonationsList() =>
        Need(
            Http.prepareGetDonationsList(),
            Blocking,
            records =>
            {
                var causes = records.Select(record => new Cause(new(record), OpenCause)).ToList();
                // If several causes are main, the last one takes the place, and none of them goes
                // into the list.
                DonationMainElement = causes.LastOrDefault(cause => cause.IsMain);
                listaDonations = [.. causes.Where(cause => !cause.IsMain)];
                // Counts the main cause as well, so a main cause alone does not read as none.
                HasNoCause = causes.Count == 0;
            }
        );

    void OpenCause(Cause cause) => Run(() => getDonationDetails(selected = cause));

    async Task getDonationDetails(Cause cause)
    {
        // Without an answer the panels stay as they are.
        if (await Ask(Http.prepareGetDonationDetails(cause.Id), Blocking) is not { } record)
            return;
        Details = new(new(record), cause.Picture);
        // Both flags change before the check for an unclear amount, which throws, so the cause is
        // open by then.
        DonationDetailsPanel = true;
        DonationMainPanel = false;
        // What the cause is for can be read all the same.
        if (Details.IsUnclear)
            throw new FormatException("The cause does not tell its least amount.");
    }

    [RelayCommand]
    public Task Donate() =>
        Run(async () =>
        {
            // The amount is copied here, so the order and the thanks name the same figure even if
            // it is changed while the reply is awaited.
            if (selected is not { } cause || Details is not { IsOpen: true, Amount: var amount })
                return;
            var order = Ordering("donate " + cause.Id) with { SeenAt = AtCauses };
            if (await Place(Http.prepareDonate(cause.Id, amount.ToString()), order) == null)
                return;
            var thanks = Texts.Fill("videdevizor_donate_thanks_text", amount.ToString());
            // Opening the cause again fetches its totals with the new donation.
            DonationSuccessPanel.Tell(Texts["videdevizor_donate_thanks"], thanks, Texts["videdevizor_done_button"], () => OpenCause(cause));
        });
}
