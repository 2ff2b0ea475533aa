/*
 * Shows a titled text that its host supplies. Title and Text are Avalonia styled properties shared
 * with TopBar and TextBlock through AddOwner, so markup can bind and style them; the page itself
 * only loads its markup.
 */
using Avalonia;
using Avalonia.Controls;
using Ovra.Design.Controls;

namespace Ovra.SignIn;

/// <summary>A long text to read: terms, or the privacy statement.</summary>
public partial class ReadingPage : UserControl
{
    public static readonly StyledProperty<string?> TitleProperty = TopBar.TitleProperty.AddOwner<ReadingPage>();
    public static readonly StyledProperty<string?> TextProperty = TextBlock.TextProperty.AddOwner<ReadingPage>();

    public ReadingPage() => InitializeComponent();

    public string? Title { get => GetValue(TitleProperty); set => SetValue(TitleProperty, value); }
    public string? Text { get => GetValue(TextProperty); set => SetValue(TextProperty, value); }
}
