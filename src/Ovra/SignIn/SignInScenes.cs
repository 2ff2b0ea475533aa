namespace Ovra.SignIn;

/// <summary>The way in: number, PIN, registration.</summary>
static class SignInScenes
{
    public static void Register(OvraApp app)
    {
        app.Scenes.Add("SignIn", scene => new SignInView { DataContext = new SignIn(scene, app.Requests, app.Store, app.Texts, app.Navigation) });
        app.Scenes.Add("PINverification", scene => new ValidatePinView
        {
            DataContext = new ValidatePin(scene, app.Requests, app.Store, app.Session, app.Texts, app.General, app.Navigation, app.Device, app.Settings),
        });
        app.Scenes.Add("Tutorial", scene => new TutorialView { DataContext = new generalTutorial(scene, app.Texts, app.Navigation) });
    }
}
