using Ovra.DataMarket;

namespace Ovra.Marketplace;

/// <summary>Where customers trade with each other.</summary>
static class MarketplaceScenes
{
    public static void Register(OvraApp app)
    {
        MarketAreas? areas = null;
        app.Scenes.Add(MarketAreas.SceneName, scene =>
        {
            areas ??= new MarketAreas(app.Stage, app.Texts);
            areas.Choose(scene);
            return areas.ShowsDataMarket ? DataMarketArea.Make(app, scene, areas) : new AreaSwitch { DataContext = areas };
        });
    }
}
