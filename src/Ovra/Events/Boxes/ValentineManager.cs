using System.ComponentModel;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Platform;

namespace Ovra.Events.Boxes;

/// <summary>Opens the heart box with a friend's pass that has just been scanned.</summary>
public sealed record ScanOpening(string qrCodeArrivedFromScan);

/// <summary>The heart box with passes: each customer has one, and scanning a friend's can make a match.</summary>
public sealed partial class ValentineManager(Scene scene, EventServices services)
    : HeartBoxScreen(scene, services, new("LoveBox", "Heart_Box – Activate_Button", Renewal.OnInvalidToken, HasErrorTitle: true))
{
    const string NoMatch = "402";

    [ObservableProperty]
    public partial Pass? Pass { get; private set; }

    [ObservableProperty]
    public partial bool IsPassOpen { get; set; }

    public Prompt awesomePopUp { get; } = new();
    public Prompt upsNoMatchPopUp { get; } = new();
    public Prompt notEligiblePopUp { get; } = new();
    public Prompt iosNeedCameraAccessPopUP { get; } = new();

    IPermissions Permissions => Services.Device.Permissions;

    /// <summary>How many friends may still be scanned today.</summary>
    Json ScansLeft => (Box ?? Json.Missing)["details"]["allowance"]["available-allowance"]["$"];

    /// <summary>Not once the day's scan is used up. Who has none at all, for want of a Korvanet number, learns the reason by trying.</summary>
    public bool InvitesToScan => IsWaiting && !(ScansLeft is { Kind: JsonKind.Number, Number: 0 } && Services.General.isNumberKorvanet());

    protected override void OnPropertyChanged(PropertyChangedEventArgs e)
    {
        base.OnPropertyChanged(e);
        if (e.PropertyName is nameof(Box) or nameof(IsWaiting))
            OnPropertyChanged(nameof(InvitesToScan));
    }

    protected override void startUpLogic(bool withloading)
    {
        var scanned = Scene.OpenedWith<ScanOpening>()?.qrCodeArrivedFromScan ?? "";
        HasOrdered = scanned != "";
        if (HasOrdered)
            _ = Run(() => redeemValentineQRPromo(scanned));
        base.startUpLogic(withloading && !HasOrdered);
        _ = Run(() => getValentineQRPromo(Reading));
        _ = Run(getCameraAccessOnly);
    }

    protected override string WaitTextOf(Json box) => box["desc"];

    // ---- the customer's own pass

    async Task getValentineQRPromo(Handling handling)
    {
        if (await Ask(Http.prepareGetValentineQRPromo(), handling) is { } document)
            Pass = Pass.From(Pass.PictureIn(document));
    }

    /// <summary>A pass that has not come is asked for again.</summary>
    [RelayCommand]
    Task ShowPass() =>
        Run(async () =>
        {
            if (Pass == null)
                await getValentineQRPromo(Asking);
            if (Pass is not { } pass)
                return;
            IsPassOpen = true;
            // The backend sends only the picture; a friend without a camera types what it says.
            if (pass.Code == "" && await Services.Device.QrReader.Read(pass.Picture).WaitAsync(Closed) is { } code)
                Pass = pass with { Code = code.Text };
        });

    // ---- a friend's

    async Task getCameraAccessOnly()
    {
        if (!Permissions.Has(Permission.Camera))
            await Permissions.Ask(Permission.Camera);
    }

    [RelayCommand]
    void goToQrScanScene()
    {
        if (Box == null)
            return;
        if (ScansLeft is { Kind: JsonKind.Number, Number: 1 })
            _ = Run(getCameraAccess);
        else
            notEligiblePopUp.Tell(BoxTexts["not_eligible_title"], BoxTexts["not_eligible_toscan"], Words["events_ok"]);
    }

    async Task getCameraAccess()
    {
        if (Permissions.Has(Permission.Camera))
            Services.Navigation.openScanQrScene();
        // An iPhone asks only once; after a no, the way leads through its settings.
        else if (!await Permissions.Ask(Permission.Camera).WaitAsync(Closed) && Services.Device.OsType == "ios")
            iosNeedCameraAccessPopUP.Ask(
                BoxTexts["scancode"],
                BoxTexts["camera_permission"],
                BoxTexts["camera_allow"],
                goToCameraSettingsForIOS,
                BoxTexts["camera_deny"]
            );
    }

    void goToCameraSettingsForIOS() => Services.Device.Addresses.Open(new Uri("app-settings:root=Privacy&path=LOCATION"));

    async Task redeemValentineQRPromo(string qrcode)
    {
        var request = Http.prepareRedeemValentineQRPromo(qrcode);
        // With an expired sign-in the scanned code would be lost.
        var order = new Order("match") { Resends = true };
        var result = await TryPlace(request, order);
        // Whenever the screen is read again from now on, it must not send this code once more.
        Scene.Bookmark = new ScanOpening("");
        if (result.IsDone)
        {
            awesomePopUp.Tell(BoxTexts["matchtitle"], BoxTexts["matched"], BoxTexts["wonbutton"], callReloadScene);
            await getEnterpriceResources(false);
        }
        else if (result.Refusal is { Status: 400, ErrorCode: NoMatch } noMatch)
            upsNoMatchPopUp.Tell(BoxTexts.Fill("notmatchedtitle", noMatch.Message), BoxTexts["notmatchedsubtitle"], Words["events_ok"]);
        else if (result.Refusal is { } refusal)
            Refused(request, refusal, order);
    }
}
