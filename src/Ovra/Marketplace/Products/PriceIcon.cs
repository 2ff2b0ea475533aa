using FluentIcons.Avalonia;
using FluentIcons.Common;

namespace Ovra.Marketplace.Products;

/// <summary>The sign of the <see cref="ProductPrice"/> that it stands in; none for a way of paying that the app does not know.</summary>
public sealed class PriceIcon : SymbolIcon
{
    protected override Type StyleKeyOverride => typeof(SymbolIcon);

    protected override void OnDataContextChanged(EventArgs e)
    {
        base.OnDataContextChanged(e);
        if (DataContext is not ProductPrice price)
            return;
        IsVisible = price.HasIcon;
        Symbol =
            price.IsCredit ? Symbol.Phone
            : price.IsCash ? Symbol.Money
            : price.IsExchange ? Symbol.ArrowSwap
            : Symbol.CoinMultiple;
    }
}
