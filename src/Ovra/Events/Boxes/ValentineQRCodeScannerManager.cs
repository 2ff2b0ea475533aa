using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Sound;

namespace Ovra.Events.Boxes;

/// <summary>Reads a friend's pass from a photo, or takes its code as typed, and hands it to the heart box.</summary>
public sealed partial class ValentineQRCodeScannerManager(Scene scene, EventServices services, PhotoPicker photos, Sounds sounds) : EventScreen(scene, services, "LoveBox")
{
    const int LongestSide = 1600;

    [ObservableProperty] public partial Bitmap? Preview { get; private set; }
    /// <summary>What came of the last photo.</summary>
    [ObservableProperty] public partial string TextHeader { get; private set; } = "";
    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(UseTypedCodeCommand))] public partial string TypedCode { get; set; } = "";

    bool HasTypedCode => TypedCode.Trim() != "";

    [RelayCommand]
    Task StartScanner() => Run(async () =>
    {
        if (await photos.FromCamera(LongestSide).WaitAsync(Closed) is not { } photo) return;
        (Preview, TextHeader) = (photo, "");
        if (await Services.Device.QrReader.Read(photo).WaitAsync(Closed) is { } code) Found(code.Type, code.Text);
        else TextHeader = Texts["lovebox_scan_nothing"];
    });

    [RelayCommand(CanExecute = nameof(HasTypedCode))] void UseTypedCode() => Found("TYPED", TypedCode.Trim());

    void Found(string type, string text)
    {
        TextHeader = $"Found: {type} / {text}";
        Services.Navigation.openScene("LoveBox", new ScanOpening(text));
        sounds.Play(Effect.Scan);
    }

    protected override bool OnBack()
    {
        ClickBack();
        return true;
    }

    [RelayCommand] void ClickBack() => Services.Navigation.openShenValentin();
}
