using Ovra.Design.Controls;

namespace Ovra.Marketplace.Browsing;

/// <summary>A part of a marketplace page that is folded away until its title is tapped.</summary>
public sealed class ProductElementExpand : FoldOut
{
    protected override Type StyleKeyOverride => typeof(FoldOut);
}
