using Avalonia;
using Avalonia.Controls;
using Ovra.Design.Controls;

namespace Ovra.Foundation.Texts;

/// <summary>Gives a view the document, so that it can name a text by page and item without any code of its own.</summary>
public static class Splash
{
    /// <summary>Set once at the root of the window.</summary>
    public static readonly AttachedProperty<SplashReader?> ReaderProperty = AvaloniaProperty.RegisterAttached<Control, SplashReader?>(
        "Reader",
        typeof(Splash),
        inherits: true
    );

    public static SplashReader? GetReader(Control control) => control.GetValue(ReaderProperty);

    public static void SetReader(Control control, SplashReader? value) => control.SetValue(ReaderProperty, value);

    internal static string Text(Control control, string key, string subkey) => GetReader(control)?.getStringFromSplash(key, subkey) ?? "";
}

/// <summary>A text of the document, as it was when the screen opened.</summary>
public class KNSplashMngr : TextBlock
{
    protected override Type StyleKeyOverride => typeof(TextBlock);

    /// <summary>The page.</summary>
    public string key { get; set; } = "";
    public string subkey { get; set; } = "";

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Text = Splash.Text(this, key, subkey);
    }
}

/// <summary>The same with bold parts, sizes and links.</summary>
public class KNTmpSplashMngr : RichText
{
    /// <summary>The page.</summary>
    public string key { get; set; } = "";
    public string subkey { get; set; } = "";

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Markup = Splash.Text(this, key, subkey);
    }
}
