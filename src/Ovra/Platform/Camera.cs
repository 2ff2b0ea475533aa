using Avalonia.Media.Imaging;

namespace Ovra.Platform;

/// <summary>The device's camera, for live pictures and photos.</summary>
public interface ICamera
{
    /// <summary>Switches it on. It stays on until what comes back is disposed.</summary>
    /// <param name="longestSide">No side of its pictures gets longer than this, in pixels.</param>
    ILivePicture Open(int longestSide);
}

public enum CameraFault
{
    /// <summary>The system lacks the packages that read cameras.</summary>
    NotInstalled,
    NoCamera,

    /// <summary>Another program has it, it was unplugged, or it may not be used.</summary>
    NoPicture,
}

/// <summary>What the camera sees.</summary>
public interface ILivePicture : IMovingPicture
{
    /// <summary>There will be no more pictures.</summary>
    event Action<CameraFault>? Failed;

    /// <summary>A copy of the latest picture, which belongs to the caller; null before the first one.</summary>
    Task<Bitmap?> Take();
}
