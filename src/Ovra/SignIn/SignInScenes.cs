namespace Ovra.SignIn;

/// <summary>The way in: number, PIN, registration; and the customer's own settings.</summary>
static class SignInScenes
{
    public static void Register(OvraApp app)
    {
        app.Scenes.Add("SignIn", scene => new SignInView { DataContext = new SignIn(scene, app.Requests, app.Store, app.Texts, app.Navigation) });
        app.Scenes.Add("PINverification", scene => new ValidatePinView
        {
            DataContext = new ValidatePin(scene, app.Requests, app.Store, app.Session, app.Texts, app.General, app.Navigation, app.Device, app.Settings),
        });
        app.Scenes.Add("Settings", scene =>
        {
            var account = new MyAccountController(scene, app.Requests, app.Store, app.Texts, app.Analytics);
            return new SettingsView
            {
                DataContext = new SettingsScene(
                    new navManager(scene, app.Requests, app.Store, app.Session, app.Texts, app.Navigation, app.Analytics, app.Device, account),
                    account,
                    new EditAccountController(scene, app.Requests, app.Store, app.Texts, app.Photos, account),
                    new AppUpdateChecker(app.Texts, app.Store, app.General, app.Settings, app.Device)),
            };
        });
    }
}
