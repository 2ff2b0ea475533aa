/*
 * Registers how the invite screen is made: the factory builds a view whose data context joins four
 * controllers. All four get the same scene, and they share the app's services rather than calling
 * each other.
 */
using Ovra.Foundation.Navigation;

namespace Ovra.Invite;

/// <summary>Inviting friends.</summary>
static class InviteScenes
{
    public static void Register(OvraApp app) =>
        app.Scenes.Add(
            SceneNames.Referal,
            scene => new ReferalView
            {
                DataContext = new ReferalScene(
                    new RefferalController(scene, app.Texts),
                    new referalNavCtn(scene, app.Navigation),
                    new RefferalInviteFriend(scene, app.Requests, app.Texts, app.Store, app.Device, app.Share),
                    new progressBar(scene, app.Requests, app.Texts)
                ),
            }
        );
}
