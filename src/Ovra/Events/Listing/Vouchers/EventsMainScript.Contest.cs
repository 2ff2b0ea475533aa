/*
 * Puts the contest above the voucher events, lists its participants and lets the customer vote,
 * watch and share. The row from ContestRow starts GetPelkoParticipants, which fills Participants
 * and then opens pelkoMainPanel. Each participant carries its own button commands, made in
 * Participant, and these lead to votePelkoParticipant and Watch.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Texts;
using Ovra.Foundation.Web;
using Ovra.Values;

namespace Ovra.Events.Listing.Vouchers;

/// <summary>The video contest at the top of the list.</summary>
public sealed partial class EventsMainScript
{
    /// <summary>The first video that is opened has to wait for the notice.</summary>
    bool pelkoWarningPopup = true;

    public PageTexts Contest => field ??= Services.Texts.Page("Pelko");

    /// <summary>
    /// Changing it has two effects: the bookmark below is set or cleared, and OnPropertyChanged
    /// hides or shows the bottom bar.
    /// </summary>
    [ObservableProperty]
    public partial bool pelkoMainPanel { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<PelkoElementManager> Participants { get; private set; } = [];
    public Prompt VideoNotice { get; } = new();
    public Prompt Voted { get; } = new();

    /// <summary>
    /// While the contest is open the scene is bookmarked with a ContestOpening, the type that
    /// OnOpen looks for to open the contest straight away.
    /// </summary>
    partial void OnpelkoMainPanelChanged(bool value) => Scene.Bookmark = value ? new ContestOpening() : null;

    /// <summary>
    /// The backend texts switch the contest on: "show" in any casing gives one row, anything else
    /// gives none.
    /// </summary>
    IEnumerable<EventRow> ContestRow() =>
        Contest["pelko_show"].Equals("show", StringComparison.OrdinalIgnoreCase)
            ? [new("", new(Contest["pelko_title"], Contest["pelko_date"], Contest["pelko_img"]), () => _ = Run(GetPelkoParticipants))]
            : [];

    /// <summary>
    /// Tracked before the request, so failed loads count too. Without a list the panel stays
    /// closed; with one, the participants are set before it opens.
    /// </summary>
    async Task GetPelkoParticipants()
    {
        Services.Analytics.Track("EventsScene", "EventType", "Pelko");
        if (await AskForList(Http.prepareGetPelkoParticipants()) is not { } participants)
            return;
        Participants = [.. participants.Select(Participant)];
        pelkoMainPanel = true;
    }

    PelkoElementManager Participant(Json record)
    {
        string Value(string name) => GeneralFunctions.getStringFromCharacteristicsValueForObject(record, name);
        // The thumbnail is preferred, and an empty one falls back to the full picture.
        var still = Value("thumbNailUrl") is { Length: > 0 } thumbnail ? thumbnail : Value("imgUrl");
        var video = Value("videoUrl");
        // itemButton is null when videoUrl holds no web address, so there is nothing to play.
        // voteButton refuses a second run while the task of the first is unfinished.
        return new(record["name"], Days.Shown(record["created"]["value"]), record["desc"], Value("votes"), Value("imgUrl"), still)
        {
            VoteText = Words["events_vote"],
            voteButton = new AsyncRelayCommand(() => Run(() => votePelkoParticipant(record["id"][0]["value"]))),
            itemButton = WebPages.AddressIn(video) != null ? new RelayCommand(() => Watch(video)) : null,
            shareButton = new RelayCommand(() => Services.Share.ShareText($"https://{settings.WebHost}/deepLinks/pelko")),
        };
    }

    async Task votePelkoParticipant(string participantId)
    {
        if (await Place(Http.prepareVotePelkoParticipant(participantId), new("vote " + participantId)) is { } answer)
            Voted.Tell(Words["events_voted_title"], answer[0]["desc"], Words["events_great"]);
    }

    /// <summary>
    /// The notice holds back only the first video. The flag is cleared even if the customer
    /// declines, so the next video opens at once.
    /// </summary>
    void Watch(string videoUrl)
    {
        if (pelkoWarningPopup)
            VideoNotice.Ask(
                Words["events_video_title"],
                Contest["pelko_notification"],
                Words["events_video_button"],
                () => goToParticipantVideo(videoUrl),
                Words["events_not_now"]
            );
        else
            goToParticipantVideo(videoUrl);
        pelkoWarningPopup = false;
    }

    void goToParticipantVideo(string videoUrl) => Services.Webview.openWebviewWithUrl(videoUrl);

    /// <summary>
    /// Uses the same text and panel as ShowTerms, so each call replaces what the other has shown.
    /// </summary>
    [RelayCommand]
    void pelkoMoreInfo()
    {
        MoreInfo = Contest["pelko_moreInfo"];
        moreInfoPanel = true;
    }
}
