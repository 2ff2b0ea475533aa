namespace Ovra.Tests.Orders;

/// <summary>Every order of the app, by feature. Whoever adds one adds its way here, and the common road is proved for it too.</summary>
public static partial class OrderRoads
{
    public static OrderRoad[] All =>
        [.. Bundles, .. Money, .. Offers, .. Home, .. Marketplace, .. DataMarket, .. Loyalty, .. Events, .. Boxes, .. Games];
}
