/*
 * Fills a Notice with picture, title, text and retry button on joining a visual tree, because only
 * there can the splash reader be looked up.
 */
using System.Windows.Input;
using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Media;
using Ovra.Design.Controls;
using Ovra.Foundation.Texts;

namespace Ovra.Foundation.Errors;

/// <summary>Stands where something could not be read, in the error panel's words. Its button is "ReadAgain".</summary>
public sealed class ReadFailed : Notice
{
    public static readonly StyledProperty<ICommand?> AgainProperty = AvaloniaProperty.Register<ReadFailed, ICommand?>(nameof(Again));

    public ICommand? Again
    {
        get => GetValue(AgainProperty);
        set => SetValue(AgainProperty, value);
    }

    /// <summary>
    /// Avalonia picks a control theme by this type, so the subclass takes the look made for Notice
    /// instead of needing its own.
    /// </summary>
    protected override Type StyleKeyOverride => typeof(Notice);

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        // Without a reader nothing is filled in.
        if (Splash.GetReader(this) is not { } texts)
            return;
        Art = (DrawingGroup?)this.FindResource("S.OviOops");
        Title = texts.getFaultFromSplash("error_panel_title");
        Text = texts.getFaultFromSplash("general_error");
        // The command is bound, not copied, so an Again set later still reaches the button.
        Content = new Button
        {
            Classes = { "small" },
            Content = texts.getFaultFromSplash("error_panel_try_again_button"),
            [!Button.CommandProperty] = this[!AgainProperty],
            [AutomationProperties.AutomationIdProperty] = "ReadAgain",
        };
    }
}
