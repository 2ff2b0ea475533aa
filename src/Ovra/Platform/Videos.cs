using Avalonia;
using Avalonia.Media;

namespace Ovra.Platform;

/// <summary>Plays videos into pictures, so that texts and buttons can lie over them.</summary>
public interface IVideos
{
    /// <summary>
    /// Starts to load a video; it plays by itself once prepared, unless it was paused before. Null where the system lacks the player.
    /// </summary>
    /// <param name="place">The pixels that it has on the screen. Its pictures come as large as fits, so that nobody has to scale them.</param>
    IVideo? Open(Uri address, PixelSize place);
}

/// <summary>A picture that changes by itself. Its events come on the UI thread; it is released by disposing it.</summary>
public interface IMovingPicture : IDisposable
{
    event Action? Drawn;

    /// <summary>Null before the first one.</summary>
    IImage? Picture { get; }
}

public interface IVideo : IMovingPicture
{
    /// <summary>Size and length are known.</summary>
    event Action? Prepared;
    event Action? Ended;
    event Action? Failed;

    bool IsPrepared { get; }
    PixelSize Size { get; }
    TimeSpan Length { get; }
    TimeSpan Position { get; }

    void Play();
    void Pause();
}
