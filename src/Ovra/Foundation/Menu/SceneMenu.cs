using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Foundation.Menu;

/// <summary>The remote menu's buttons that open a screen. One whose screen the app does not have is left out.</summary>
public sealed class SceneMenu(
    SplashMenu menu,
    MenuImages images,
    SplashReader texts,
    SceneList scenes,
    SceneTransitioner navigation,
    Analytics analytics,
    DebugLog log
)
{
    /// <summary>The menu of screens. A button without one can't be pressed.</summary>
    public IReadOnlyList<MenuItem> Buttons() =>
        [
            .. menu
                .Items.InOrder("dashboard")
                .Where(r => r.text is "" or "null" || scenes.Has(r.text))
                .Select(r => new MenuItem(
                    r.value,
                    images.Of(r),
                    r.text is "" or "null"
                        ? null
                        : () =>
                        {
                            navigation.openScene(r.text);
                            analytics.Track("MMbtn", "CollapseMenu", r.text);
                        }
                )),
        ];

    /// <summary>The bar at the foot of some screens. It marks the page that the scene is a form of.</summary>
    public bottomMenuHandler Bar(Scene scene, string page) =>
        new(
            scene,
            texts,
            log,
            () =>
                [
                    .. menu
                        .Items.InOrder("bottom")
                        .Where(r => scenes.Has(r.text))
                        .Select(r => new MenuItem(r.value, images.Of(r), () => navigation.openScene(r.text))
                        {
                            IsCurrent = r.text == page,
                        }),
                ]
        );
}
