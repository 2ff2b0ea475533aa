/*
 * A button that holds the texts of a card and which of its sides is showing. The texts are styled
 * properties, so markup can bind and style them; the side is a direct property that only this
 * class changes. A click runs the button's own handling and then textChange, which flips swichText
 * and so notifies its bindings.
 */
using Avalonia;
using Avalonia.Controls;

namespace Ovra.Home.Tiles;

/// <summary>A card with two faces: what it is, and on the back what it does and for how long. A tap turns it.</summary>
public partial class swichInfo : Button
{
    public static readonly StyledProperty<string?> TitleProperty = AvaloniaProperty.Register<swichInfo, string?>(nameof(Title));
    public static readonly StyledProperty<string?> InfoProperty = AvaloniaProperty.Register<swichInfo, string?>(nameof(Info));
    public static readonly StyledProperty<string?> DescriptionProperty = AvaloniaProperty.Register<swichInfo, string?>(nameof(Description));
    public static readonly StyledProperty<string?> ValidityProperty = AvaloniaProperty.Register<swichInfo, string?>(nameof(Validity));
    /// <summary>
    /// Registered without a setter, so others can bind to the side but not set it.
    /// </summary>
    public static readonly DirectProperty<swichInfo, bool> swichTextProperty = AvaloniaProperty.RegisterDirect<swichInfo, bool>(
        nameof(swichText),
        s => s.swichText
    );

    public swichInfo() => InitializeComponent();

    /// <summary>
    /// Takes the theme of a plain Button; otherwise a theme for swichInfo itself would be looked
    /// up.
    /// </summary>
    protected override Type StyleKeyOverride => typeof(Button);

    public string? Title
    {
        get => GetValue(TitleProperty);
        set => SetValue(TitleProperty, value);
    }
    public string? Info
    {
        get => GetValue(InfoProperty);
        set => SetValue(InfoProperty, value);
    }
    public string? Description
    {
        get => GetValue(DescriptionProperty);
        set => SetValue(DescriptionProperty, value);
    }
    public string? Validity
    {
        get => GetValue(ValidityProperty);
        set => SetValue(ValidityProperty, value);
    }

    /// <summary>The front shows.</summary>
    public bool swichText
    {
        get;
        private set => SetAndRaise(swichTextProperty, ref field, value);
    } = true;

    protected override void OnClick()
    {
        // Click handlers run before the turn and still see the side that was tapped.
        base.OnClick();
        textChange();
    }

    public void textChange() => swichText = !swichText;
}
