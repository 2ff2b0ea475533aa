using Ovra.Engine;
using Ovra.Marketplace.Products;

namespace Ovra.Home.Earlier;

/// <summary>A product of the market on the second home screen: its name, and what it costs each way.</summary>
public sealed record dashboardTMProductModelMngr(string productNameText, IReadOnlyList<ProductPrice> Prices)
{
    public static dashboardTMProductModelMngr instantiateProduct(Json productJsonObject) =>
        new(productJsonObject["name"], ProductPrice.instantiatePriceClones(productJsonObject["parts"]["price"]));
}
