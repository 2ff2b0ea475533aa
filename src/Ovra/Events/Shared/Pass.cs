using Avalonia.Media.Imaging;
using Ovra.Backend;
using Ovra.Engine;

namespace Ovra.Events.Shared;

/// <summary>A QR code to be scanned, and the same code for somebody to read.</summary>
public sealed record Pass(Bitmap Picture, string Code)
{
    /// <summary>The picture of a QR document, as base64.</summary>
    public static string PictureIn(Json document) => document["parts"]["binaryAttachment"]["id"][0]["value"];

    /// <summary>Null when the text holds no picture.</summary>
    public static Pass? From(string base64, string code = "")
    {
        try
        {
            return new(TextureToBase64Tool.Base64ToTexture2D(base64), code);
        }
        catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
        {
            return null;
        }
    }
}
