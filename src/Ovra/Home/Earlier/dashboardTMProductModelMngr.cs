using Ovra.Engine;
using Ovra.Marketplace.Products;

namespace Ovra.Home.Earlier;

/// <summary>A product of the market on the second home screen: its name, and what it costs each way.</summary>
public sealed class dashboardTMProductModelMngr(Json productJsonObject)
{
    public string productNameText => productJsonObject["name"];
    public IReadOnlyList<ProductPrice> Prices { get; } = ProductPrice.instantiatePriceClones(productJsonObject["parts"]["price"]);
}
