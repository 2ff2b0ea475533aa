/*
 * Reads the gift milestones and then the friends who signed up, and makes of them a progress bar,
 * counts and a list of phone numbers. Opening runs Read, which shows the milestones as not yet
 * reached before it asks for the friends and places the bar. The raw records stay in milestones
 * for the calculations, while milestoneItems is what the screen shows. Without a schema the
 * friends are not asked for; without the friends the milestones still stand.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Invite;

/// <summary>The friends who signed up with the customer's code, and the gifts that they bring.</summary>
public sealed partial class progressBar(Scene scene, Requests requests, SplashReader reader) : Screen(scene, requests)
{
    const int ListedFriends = 10;

    /// <summary>
    /// In the order of the reply. positionElementsFor counts on rising goals and does not sort
    /// them.
    /// </summary>
    IReadOnlyList<Json> milestones = [];

    public PageTexts Texts { get; } = reader.Page("referral");

    [ObservableProperty, NotifyPropertyChangedFor(nameof(HasMilestones), nameof(HasSomething), nameof(IsWaiting))]
    public partial IReadOnlyList<Milestone> milestoneItems { get; private set; } = [];
    public bool HasMilestones => milestoneItems.Count > 0;

    /// <summary>The filled part of the bar, from 0 to 1.</summary>
    [ObservableProperty]
    public partial double progressBarFilter { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsMissing), nameof(IsWaiting))]
    public partial bool IsReading { get; private set; }

    /// <summary>The friends have arrived. The milestones come before them, and stand also without them.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsMissing), nameof(HasSomething), nameof(IsWaiting))]
    public partial bool IsKnown { get; private set; }
    /// <summary>
    /// Speaks of the friends only, so it can be true while milestones are on show.
    /// </summary>
    public bool IsMissing => !IsKnown && !IsReading;
    public bool HasSomething => IsKnown || HasMilestones;
    public bool IsWaiting => IsReading && !HasSomething;

    [ObservableProperty]
    public partial string friendsRegisterNR { get; private set; } = "";

    [ObservableProperty]
    public partial string friendsRegisteredTxt { get; private set; } = "";

    [ObservableProperty]
    public partial string friendsForNearestBonusNR { get; private set; } = "";

    [ObservableProperty]
    public partial string friendsForNearestBonusTxt { get; private set; } = "";

    [
        ObservableProperty,
        NotifyPropertyChangedFor(nameof(openRegisteredNrPanelBtn)),
        NotifyCanExecuteChangedFor(nameof(OpenRegisteredNumbersCommand))
    ]
    public partial IReadOnlyList<string> regNrContainer { get; private set; } = [];
    /// <summary>
    /// Depends on the listed numbers, so regNrContainer has to announce this text as well when it
    /// changes.
    /// </summary>
    public string openRegisteredNrPanelBtn => Texts[HasFriends ? "referral_registered_numbers" : "referral_no_friends_text"];

    [ObservableProperty]
    public partial bool RegisteredNumbersPanel { get; set; }

    protected override void OnOpen() => ReadCommand.Execute(null);

    [RelayCommand]
    Task Read() =>
        Run(async () =>
        {
            IsReading = true;
            try
            {
                await getReferralInvitationSchema();
            }
            finally
            {
                // Also after a failure or an early return, so that IsMissing can become true.
                IsReading = false;
            }
        });

    async Task getReferralInvitationSchema()
    {
        if (await Ask(Http.prepareGetReferralInvitationSchema(), Handling.RenewingUnreported) is not { } schema)
            return;
        // A gift whose friends nobody can count would pass for one that has been reached.
        milestones =
        [
            .. schema.Where(m => Value(m, "num_of_referrals") is var friends && (friends == "" || Figures.ReadWhole(friends) != null)),
        ];
        // Shown before the friends are asked for, so the gifts are there even if that request
        // fails.
        ShowMilestones(reached: 0);
        await getFriendsRegistered();
    }

    async Task getFriendsRegistered()
    {
        var request = Http.prepareGetListCustomGroup("active");
        var handling = Handling.RenewingUnreported with { Blocks = false };
        if (await Try(request, handling) is not { } reply)
            return;
        if (!reply.IsSuccess)
        {
            Refused(request, reply, handling);
            return;
        }
        // Both the count and a body are needed. Nothing is written before this check, so an
        // unreadable reply leaves the earlier figures alone.
        if (Figures.ReadWhole(reply.Headers["X-Total-Count"]) is not { } totalRegisteredFriendsCount || !reply.Body.Exists)
        {
            Requests.Unreadable(Scene, request, reply, handling);
            return;
        }
        // At most ten numbers are listed, while the count comes from the header and may be larger.
        regNrContainer =
        [
            .. reply
                .Body[0]["parts"]["member"]
                .Where(m => m["type"] == "MEMBER")
                .Take(ListedFriends)
                .Select(m => PhoneNumbers.Readable(m["id"][0]["value"])),
        ];
        friendsRegisterNR = totalRegisteredFriendsCount.ToString();
        friendsRegisteredTxt = Texts.Counted("referral_progressbar_invitedfriends", totalRegisteredFriendsCount);
        positionElementsFor(totalRegisteredFriendsCount);
        // Set last, so that what it reveals is already filled in.
        IsKnown = true;
    }

    /// <summary>
    /// The filter on the schema lets through only readable goals and empty ones, so the 0 can only
    /// serve an empty goal, which then counts as reached from the start.
    /// </summary>
    int getNumberOfReferralsForMilestoneIndex(int milestoneIndex) =>
        Figures.ReadWhole(Value(milestones[milestoneIndex], "num_of_referrals")) ?? 0;

    static Json Value(Json milestone, string name) => GeneralFunctions.Characteristic(milestone, name);

    void ShowMilestones(int reached) =>
        milestoneItems = [.. milestones.Select((m, i) => new Milestone(Value(m, "num_of_referrals"), Gift(m), IsReached: i < reached))];

    /// <summary>Each goal reached is worth the same part of the bar, and the way to the next one fills its part evenly.</summary>
    void positionElementsFor(int referralsDone)
    {
        var next = 0;
        // A goal equal to the number of friends is reached. Afterwards next is both the count of
        // reached goals and the index of the one to come.
        while (next < milestones.Count && getNumberOfReferralsForMilestoneIndex(next) <= referralsDone)
            next++;
        ShowMilestones(reached: next);
        // Everything is reached, or there are no milestones at all. Leaving here keeps the code
        // below from indexing past the end and from dividing by a count of zero.
        if (next == milestones.Count)
        {
            progressBarFilter = 1;
            friendsForNearestBonusNR = friendsForNearestBonusTxt = "";
            return;
        }
        // The way to the first goal starts at 0. The loop stopped because to is above
        // referralsDone, and from is not, so their difference is not zero.
        var (from, to) = (next > 0 ? getNumberOfReferralsForMilestoneIndex(next - 1) : 0, getNumberOfReferralsForMilestoneIndex(next));
        // With goals 2, 5 and 10 and three friends, next is 1, from 2 and to 5: (1 + 1/3) / 3
        // fills about 0.44 of the bar, and two friends are missing.
        progressBarFilter = (next + (double)(referralsDone - from) / (to - from)) / milestones.Count;
        friendsForNearestBonusNR = (to - referralsDone).ToString();
        friendsForNearestBonusTxt = Texts
            .Counted("referral_progressbar_morefriends", to - referralsDone)
            .Replace("{0}", Gift(milestones[next]));
    }

    /// <summary>The words around a gift bring the unit along, and some gifts do too.</summary>
    string Gift(Json milestone)
    {
        string gift = Value(milestone, "display_text");
        // With the unit "GB", a gift "5 GB" becomes "5", so the unit is not said twice. Case is
        // ignored, and an empty unit text cuts nothing.
        if (Texts["referral_unit_key"] is { Length: > 0 } unit && gift.EndsWith(unit, StringComparison.OrdinalIgnoreCase))
            gift = gift[..^unit.Length].TrimEnd();
        return TextHelperTools.getPriceInCommaSeparated(gift);
    }

    /// <summary>
    /// Looks at the listed numbers, not at the total from the header: without a number to list, the
    /// panel cannot be opened.
    /// </summary>
    bool HasFriends => regNrContainer.Count > 0;

    [RelayCommand(CanExecute = nameof(HasFriends))]
    void OpenRegisteredNumbers() => RegisteredNumbersPanel = true;
}
