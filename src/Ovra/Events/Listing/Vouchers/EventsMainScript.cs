/*
 * Drives the screen of voucher events. ListRequest and RowsOf supply the list, and a row's action
 * calls OpenDetails, which sets selectedtEventId and Details before it opens the details panel.
 * The commands for terms, winners and photos read Details without a null check, so they need an
 * opened event. They fill their text or list first and then raise the flag of their panel.
 */
using System.ComponentModel;
using System.Windows.Input;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Menu;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Pictures;
using Ovra.Foundation.Requesting;

namespace Ovra.Events.Listing.Vouchers;

/// <summary>
/// Rank is display text such as "1.", made from the place in the list.
/// </summary>
public sealed record Winner(string Rank, string Name);

/// <summary>
/// Picture is an address, not image data; Share downloads the picture from it when run.
/// </summary>
public sealed record GalleryTile(string Picture, ICommand Share);

/// <summary>The events that are kept as vouchers: their list and details, their winners and photos.</summary>
public sealed partial class EventsMainScript(Scene scene, EventServices services, Settings settings, bottomMenuHandler bar)
    : EventListScreen(scene, services)
{
    /// <summary>The bar under the list. It stays away while an event or the contest is looked at.</summary>
    public bottomMenuHandler Bar => bar;

    /// <summary>
    /// Null until an event is opened. The three named properties are computed from it and would go
    /// stale on screen without these notifications.
    /// </summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(nonKorvanetBTNs), nameof(PhotoCount), nameof(StatusLabel))]
    public partial EventDetails? Details { get; private set; }

    /// <summary>How things stand, in the backend's words if it has any.</summary>
    public string StatusLabel =>
        Details switch
        {
            null => "",
            { Event.StatusLabel: { Length: > 0 } label } => label,
            { HasApplied: true } => Words["events_action_TakesPart"],
            { IsExpired: true } => Words["events_action_Finished"],
            { Event.NeedsEmail: true } => Words["events_action_EnterDraw"],
            _ => Words["events_book"],
        };

    /// <summary>
    /// Shared by the terms of an event and the information on the contest; MoreInfo holds whichever
    /// was asked for last.
    /// </summary>
    [ObservableProperty]
    public partial bool moreInfoPanel { get; set; }

    [ObservableProperty]
    public partial string MoreInfo { get; private set; } = "";

    [ObservableProperty]
    public partial bool showAfterEventPhotosPanel { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<GalleryTile> Gallery { get; private set; } = [];
    /// <summary>
    /// Three photos give "3" followed by the word from the texts; with no event the number is left
    /// out.
    /// </summary>
    public string PhotoCount => $"{Details?.Event.Photos.Count} {Words["events_photos"]}";

    [ObservableProperty]
    public partial bool eventWinnerPanel { get; set; }

    [ObservableProperty]
    public partial string WinnersTitle { get; private set; } = "";

    [ObservableProperty]
    public partial IReadOnlyList<Winner> Winners { get; private set; } = [];

    /// <summary>
    /// A scene opened with a ContestOpening goes on to load the contest, in addition to what the
    /// base does.
    /// </summary>
    protected override void OnOpen()
    {
        base.OnOpen();
        if (Scene.OpenedWith<ContestOpening>() != null)
            _ = Run(GetPelkoParticipants);
    }

    /// <summary>
    /// The base call raises the event that bindings listen to, so it must stay. The bar returns
    /// only when both panels are closed: closing one while the other is open keeps it hidden.
    /// </summary>
    protected override void OnPropertyChanged(PropertyChangedEventArgs e)
    {
        base.OnPropertyChanged(e);
        if (e.PropertyName is nameof(eventDetailsPanel) or nameof(pelkoMainPanel))
            bar.showBottomMenu(!eventDetailsPanel && !pelkoMainPanel);
    }

    protected override WebRequest ListRequest() => Http.prepareGetYouthEventsCategories();

    /// <summary>
    /// The contest row, if there is one, comes first. Rows are built as the caller goes through
    /// them, and each keeps its own event for its action.
    /// </summary>
    protected override IEnumerable<EventRow> RowsOf(Json events) =>
        ContestRow()
            .Concat(
                events.Select(record => new VoucherEvent(record, Scene.Time)).Select(e => new EventRow(e.Id, e.Facts, () => OpenDetails(e)))
            );

    /// <summary>
    /// Details must be set before the pass is asked for, because GetUsersEventQRCode takes the
    /// event from it. The panel opens without waiting for the pass.
    /// </summary>
    void OpenDetails(VoucherEvent @event)
    {
        var details = new EventDetails(@event);
        selectedtEventId = @event.Id;
        Details = details;
        eventDetailsPanel = true;
        if (details.NeedsPass)
            _ = Run(() => GetUsersEventQRCode(@event.CouponCode));
    }

    [RelayCommand]
    void ShowTerms()
    {
        MoreInfo = Details!.Event.Terms;
        moreInfoPanel = true;
    }

    [RelayCommand]
    void GoToARScene() => Services.Navigation.openScene(SceneNames.ARCameraGYRO);

    /// <summary>
    /// Empty entries are dropped before ranks are given, so "A||B|" becomes "1." A and "2." B.
    /// </summary>
    [RelayCommand]
    void goToWinnersLink()
    {
        WinnersTitle = Words["events_winners"] + Details!.Event.Facts.Name;
        Winners =
        [
            .. Details.Event.Winners.Split('|', StringSplitOptions.RemoveEmptyEntries).Select((name, i) => new Winner($"{i + 1}.", name)),
        ];
        eventWinnerPanel = true;
    }

    [RelayCommand]
    void closeWinnersPanel() => eventWinnerPanel = false;

    /// <summary>
    /// Each tile keeps its own address, so its share button works whatever event is on show by
    /// then.
    /// </summary>
    [RelayCommand]
    void OpenGallery()
    {
        Gallery =
        [
            .. Details!.Event.Photos.Select(address => new GalleryTile(
                address,
                new AsyncRelayCommand(() => Run(() => CaptureScreenShot(address)))
            )),
        ];
        showAfterEventPhotosPanel = true;
    }

    /// <summary>
    /// Downloads the photo at the given address and shares it; no capture of the screen takes
    /// place. Without any answer it ends here.
    /// </summary>
    async Task CaptureScreenShot(string ImageToShareUrl)
    {
        if (await Try(WebRequest.Fetch(ImageToShareUrl), Handling.StaySignedOut) is not { } photo)
            return;
        // The bytes are checked as well as the status, because a server can send an error page
        // with status 200. Anything but a picture leads to the error panel.
        if (photo.Status == 200 && PictureFiles.IsPicture(photo.Bytes))
            Services.Share.SharePicture("eventChoosen_img.png", photo.Bytes);
        else
            Requests.ErrorPanel.General(Handling.OnlyClose);
    }
}
