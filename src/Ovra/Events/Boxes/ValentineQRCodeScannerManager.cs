using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Photos;
using Ovra.Foundation.Sound;

namespace Ovra.Events.Boxes;

/// <summary>Reads a friend's pass with the camera or from a photo, or takes its code as typed, and hands it to the heart box.</summary>
public sealed partial class ValentineQRCodeScannerManager(
    Scene scene,
    EventServices services,
    Viewfinder viewfinder,
    PhotoPicker photos,
    Sounds sounds
) : EventScreen(scene, services, "LoveBox")
{
    /// <summary>A code held up to the camera can be read at this size, and every picture takes a few milliseconds.</summary>
    const int LongestLiveSide = 1280;
    const int LongestPhotoSide = 1600;

    public Viewfinder Viewfinder => viewfinder;

    /// <summary>What has been found, or that there was nothing.</summary>
    [ObservableProperty]
    public partial string TextHeader { get; private set; } = "";

    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(UseTypedCodeCommand))]
    public partial string TypedCode { get; set; } = "";

    bool HasTypedCode => TypedCode.Trim() != "";

    protected override void OnOpen()
    {
        viewfinder.Open(LongestLiveSide);
        _ = StartScanner();
    }

    protected override void OnClose() => viewfinder.Close();

    /// <summary>Looks at the camera's latest picture a few times a second, until there is a code in it.</summary>
    Task StartScanner() =>
        Run(async () =>
        {
            while (!viewfinder.HasFailed)
            {
                await Wait(0.2);
                using var picture = await viewfinder.Take();
                var code = picture == null ? null : await Services.Device.QrReader.Read(picture);
                Closed.ThrowIfCancellationRequested();
                if (code == null)
                    continue;
                Found(code.Type, code.Text);
                return;
            }
        });

    [RelayCommand]
    Task ScanPhoto() =>
        Run(async () =>
        {
            TextHeader = "";
            if (await photos.FromGallery(Texts["lovebox_scan_photo"], LongestPhotoSide).WaitAsync(Closed) is not { } photo)
                return;
            if (await Services.Device.QrReader.Read(photo).WaitAsync(Closed) is { } code)
                Found(code.Type, code.Text);
            else
                TextHeader = Texts["lovebox_scan_nothing"];
        });

    [RelayCommand(CanExecute = nameof(HasTypedCode))]
    void UseTypedCode() => Found("TYPED", TypedCode.Trim());

    void Found(string type, string text)
    {
        TextHeader = $"Found: {type} / {text}";
        Services.Navigation.openScene(SceneNames.LoveBox, new ScanOpening(text));
        sounds.Play(Effect.Scan);
    }

    protected override bool OnBack()
    {
        _ = ClickBack();
        return true;
    }

    [RelayCommand]
    Task ClickBack() => StopCamera(Services.Navigation.openShenValentin);

    Task StopCamera(Action callback) =>
        Run(async () =>
        {
            viewfinder.Close();
            await Wait(0.1);
            callback();
        });
}
