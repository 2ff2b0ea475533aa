using Avalonia.Controls;
using Ovra.Engine;
using Ovra.Marketplace;

namespace Ovra.DataMarket;

/// <summary>The data market's side of the scene "VidedEvizor".</summary>
static class DataMarketArea
{
    public static Control Make(OvraApp app, Scene scene, MarketAreas areas) => new AreaSwitch { DataContext = areas };
}
