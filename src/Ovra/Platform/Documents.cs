using Avalonia;
using Avalonia.Media.Imaging;

namespace Ovra.Platform;

public interface IPdfReader
{
    /// <summary>Null when the file is no PDF that can be shown.</summary>
    Task<IPdf?> Open(byte[] file);
}

public interface IPdf
{
    /// <summary>The size of each page; only the proportions matter.</summary>
    IReadOnlyList<Size> Pages { get; }

    /// <summary>A page as a picture of this width in pixels, drawn in the background.</summary>
    Task<Bitmap> Draw(int page, int width);
}

public interface IQrReader
{
    /// <summary>The code in a picture, or null.</summary>
    Task<QrCode?> Read(Bitmap picture);
}

/// <param name="Type">The kind of code, "QR_CODE" for most.</param>
public sealed record QrCode(string Type, string Text);

public interface IClipboard
{
    Task SetText(string text);
    Task SetPicture(Bitmap picture);
}
