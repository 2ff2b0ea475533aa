using Avalonia.Controls;

namespace Ovra.Marketplace.Products;

/// <summary>The ways to pay for a product, one below the other.</summary>
public partial class PriceBadges : ItemsControl
{
    public PriceBadges() => InitializeComponent();

    protected override Type StyleKeyOverride => typeof(ItemsControl);
}
