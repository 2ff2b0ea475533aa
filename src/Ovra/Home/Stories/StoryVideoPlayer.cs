using Avalonia;
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Foundation.Video;
using Ovra.Platform;

namespace Ovra.Home.Stories;

/// <summary>The video of one story. Once loaded it stands at its first picture until it is played.</summary>
public sealed partial class StoryVideoPlayer(Videos videos) : ObservableObject
{
    /// <summary>The player tells its place a few times a second only, so the clock counts between.</summary>
    const double Tolerance = 0.5;

    bool hasEnded;

    [ObservableProperty]
    public partial IVideo? Video { get; private set; }

    public event Action? Failed;

    public void LoadVideo(string url, PixelSize place)
    {
        Release();
        if (videos.Open(url, place) is { } video)
        {
            video.Pause();
            video.Ended += () => hasEnded = true;
            video.Failed += () => Failed?.Invoke();
            Video = video;
        }
        else
            Failed?.Invoke();
    }

    public void PlayVideo() => Video?.Play();

    public void PauseVideo() => Video?.Pause();

    /// <summary>Which part has been played after so many seconds by the clock. A video that stands still keeps the clock back.</summary>
    public double Part(ref double seconds)
    {
        if (hasEnded || Video == null)
            return hasEnded ? 2 : 0;
        var place = Video.Position.TotalSeconds;
        seconds = Math.Clamp(seconds, Math.Max(0, place - Tolerance), place + Tolerance);
        // Some files do not tell their length: those go on when they end.
        return Video.Length > TimeSpan.Zero ? Math.Min(1, seconds / Video.Length.TotalSeconds) : 0;
    }

    public void Release()
    {
        Video?.Dispose();
        Video = null;
        hasEnded = false;
    }
}
