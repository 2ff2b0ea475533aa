/*
 * Adds the planet game's scene, whose factory gives each view a new TarvoSpace as DataContext, and
 * a home bubble that opens the game through the app's navigation.
 */
using Ovra.Foundation.Bubbles;

namespace Ovra.Games.Planets;

/// <summary>The daily planet game, and the home's bubble that invites to it.</summary>
static class PlanetScenes
{
    public static void Register(OvraApp app)
    {
        app.Scenes.Add(
            "TarvoSpace",
            scene => new PlanetGameView
            {
                DataContext = new TarvoSpace(scene, app.Requests, app.Texts, app.Store, app.Navigation, app.Sounds, app.Log),
            }
        );
        app.BubblePanels.Invite(
            HomeBubble.TarvoSpace,
            () => app.Texts.Page("TarvoSpace"),
            "tarvospace_bubble",
            "S.Rocket",
            app.Navigation.openTarvoSpace
        );
    }
}
