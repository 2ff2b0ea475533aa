using System.Net;
using Avalonia;
using Avalonia.Controls;
using Ovra.Design.Controls;

namespace Ovra.Foundation.Reading;

/// <summary>A long text to read: terms, or the privacy statement.</summary>
public partial class ReadingPage : UserControl
{
    public static readonly StyledProperty<string?> TitleProperty = TopBar.TitleProperty.AddOwner<ReadingPage>();
    public static readonly StyledProperty<string?> TextProperty = TextBlock.TextProperty.AddOwner<ReadingPage>();

    public ReadingPage() => InitializeComponent();

    public string? Title
    {
        get => GetValue(TitleProperty);
        set => SetValue(TitleProperty, value);
    }
    public string? Text
    {
        get => GetValue(TextProperty);
        set => SetValue(TextProperty, value);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // The backend writes signs such as &euml; as in a web page.
        if (change.Property == TextProperty)
            Words.Markup = WebUtility.HtmlDecode(Text);
    }
}
