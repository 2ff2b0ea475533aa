/*
 * Builds the gallery view from its markup and leaves closing it to Layer.
 */
using Avalonia.Controls;
using Avalonia.Interactivity;

namespace Ovra.Foundation.Pictures;

public partial class FullScreenGallery : UserControl
{
    public FullScreenGallery() => InitializeComponent();

    void Close(object? sender, RoutedEventArgs e) => Layer.Dismiss();
}
