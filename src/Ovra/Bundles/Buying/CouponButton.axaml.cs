/*
 * Exposes the chooser and a text as styled properties, so that XAML can bind them; the ordinary
 * properties only pass values through.
 */
using Avalonia;
using Avalonia.Controls;

namespace Ovra.Bundles.Buying;

/// <summary>Names the chosen coupon and opens the others.</summary>
public partial class CouponButton : UserControl
{
    public static readonly StyledProperty<CouponChooser?> ChooserProperty = AvaloniaProperty.Register<CouponButton, CouponChooser?>(
        nameof(Chooser)
    );
    /// <summary>
    /// Reuses TextBlock's own property instead of registering a second one with the same meaning.
    /// </summary>
    public static readonly StyledProperty<string?> TextProperty = TextBlock.TextProperty.AddOwner<CouponButton>();

    public CouponButton() => InitializeComponent();

    public CouponChooser? Chooser
    {
        get => GetValue(ChooserProperty);
        set => SetValue(ChooserProperty, value);
    }
    public string? Text
    {
        get => GetValue(TextProperty);
        set => SetValue(TextProperty, value);
    }
}
