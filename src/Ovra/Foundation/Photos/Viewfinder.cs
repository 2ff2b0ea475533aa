using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Foundation.Photos;

/// <summary>What a screen shows of the camera: its live picture, or why there is none.</summary>
public sealed partial class Viewfinder(ICamera camera, PageTexts texts) : ObservableObject
{
    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsStarting))]
    public partial ILivePicture? Live { get; private set; }

    /// <summary>Width by height, as the camera has it.</summary>
    [ObservableProperty]
    public partial double Shape { get; private set; } = 4.0 / 3;

    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsStarting))]
    public partial bool IsReady { get; private set; }
    public bool IsStarting => Live != null && !IsReady;

    [ObservableProperty]
    public partial bool HasFailed { get; private set; }

    [ObservableProperty]
    public partial string Title { get; private set; } = "";

    [ObservableProperty]
    public partial string Text { get; private set; } = "";

    /// <summary>Whoever opens it closes it as soon as the customer leaves.</summary>
    /// <param name="longestSide">No side of its pictures gets longer than this, in pixels.</param>
    public void Open(int longestSide)
    {
        Close();
        HasFailed = false;
        var live = Live = camera.Open(longestSide);
        live.Failed += fault =>
        {
            if (live == Live)
                Fail(fault);
        };
        live.Drawn += () =>
        {
            if (live == Live && !IsReady)
                Begin(live);
        };
    }

    void Begin(ILivePicture live)
    {
        if (live.Picture is not { } picture)
            return;
        Shape = picture.Size.AspectRatio;
        IsReady = true;
    }

    void Fail(CameraFault fault)
    {
        Close();
        var why = fault switch
        {
            CameraFault.NotInstalled => "camera_packages",
            CameraFault.NoCamera => "camera_none",
            _ => "camera_busy",
        };
        Title = texts[why + "_title"];
        Text = texts[why + "_text"];
        HasFailed = true;
    }

    public void Close()
    {
        Live?.Dispose();
        Live = null;
        IsReady = false;
    }

    /// <summary>The picture of this moment; null while there is none.</summary>
    public async Task<Bitmap?> Take() => Live is { } live ? await live.Take() : null;
}
