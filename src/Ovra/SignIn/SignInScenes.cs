/*
 * Registers the scenes for signing in, PIN, welcome, settings and tutorial, each with a factory
 * that builds the view and its view model. The factories draw on the services of one OvraApp, so
 * scenes share things such as the store and the session, while each factory call makes new view
 * models. Objects that must work together within a scene are made first and handed to the others.
 */
using Avalonia.Controls;
using Ovra.Foundation.Navigation;
using Ovra.SignIn.SettingsScreen;
using Ovra.SignIn.Shared;

namespace Ovra.SignIn;

/// <summary>The way in: number, PIN, registration; and the customer's own settings.</summary>
static class SignInScenes
{
    public static void Register(OvraApp app)
    {
        // Made once, outside the factory, so each identity login built for this scene gets the
        // same object. Made inside, it would be new at every opening.
        var pending = new PendingIdentity();
        app.Scenes.Add(
            SceneNames.SignIn,
            scene =>
            {
                var identity = new IDAASWebLogin(
                    scene,
                    app.Requests,
                    app.Session,
                    app.WebPages,
                    app.General,
                    app.Navigation,
                    app.Settings,
                    pending
                );
                // The view model is needed even for a signed-in customer, since its OnOpen goes on
                // to the main menu or the friend's question. Only the view is replaced by an empty
                // panel.
                var signIn = new SignIn(scene, app.Requests, app.Store, app.Texts, app.Navigation, app.Contacts, identity);
                // A customer mostly only passes through here.
                return signIn.IsSignedIn ? new Panel() : new SignInView { DataContext = signIn };
            }
        );
        // Both forms get the same scene as the PIN screen that owns them; PrepareForms connects
        // their callbacks to it.
        app.Scenes.Add(
            SceneNames.PINverification,
            scene => new ValidatePinView
            {
                DataContext = new ValidatePin(
                    scene,
                    app.Requests,
                    app.Store,
                    app.Session,
                    app.Texts,
                    app.General,
                    app.Navigation,
                    app.Device,
                    app.Settings,
                    new StudentCardForm(scene, app.Requests, app.Texts),
                    new IdCardForm(scene, app.Requests, app.Store, app.Texts, app.Photos, app.Device.Permissions, app.Navigation)
                ),
            }
        );
        app.Scenes.Add(
            SceneNames.welcomeScreen,
            scene => new WelcomeView
            {
                DataContext = new welcomeMng(
                    scene,
                    app.Requests,
                    app.Store,
                    app.Texts,
                    app.Navigation,
                    new generalTutorial(scene, app.Texts, app.Navigation)
                ),
            }
        );
        app.Scenes.Add(
            SceneNames.Settings,
            scene =>
            {
                // One account object goes to the navigation, the scene and the editor, so that all
                // three work on the same state.
                var account = new MyAccountController(scene, app.Requests, app.Store, app.Texts, app.Analytics);
                return new SettingsView
                {
                    DataContext = new SettingsScene(
                        new navManager(scene, app.Requests, app.Store, app.Session, app.Texts, app.Navigation, app.Analytics, account),
                        account,
                        new EditAccountController(scene, app.Requests, app.Store, app.Texts, app.Photos, account),
                        new AppUpdateChecker(app.Texts, app.Store, app.General, app.Device)
                    ),
                };
            }
        );
        // The tutorial is the whole scene here, whereas the welcome screen holds one as a part.
        app.Scenes.Add(
            SceneNames.Tutorial,
            scene => new TutorialView { DataContext = new generalTutorial(scene, app.Texts, app.Navigation) }
        );
    }
}
