using Avalonia.Controls;
using Avalonia.Input.Platform;
using Avalonia.Media.Imaging;

namespace Ovra.Desktop;

sealed class DesktopClipboard(Func<TopLevel> window) : Platform.IClipboard
{
    public Task SetText(string text) => window().Clipboard?.SetTextAsync(text) ?? Task.CompletedTask;

    public Task SetPicture(Bitmap picture) => window().Clipboard?.SetBitmapAsync(picture) ?? Task.CompletedTask;
}
