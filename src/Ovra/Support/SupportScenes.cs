using Ovra.Foundation.Navigation;

namespace Ovra.Support;

/// <summary>Help with the app and the line.</summary>
static class SupportScenes
{
    public static void Register(OvraApp app) =>
        app.Scenes.Add(
            SceneNames.ContactUs,
            scene => new ContactUsView
            {
                DataContext = new ContactUs(scene, app.Texts, app.General, new ContactForm(scene, app.Requests, app.Texts, app.Menu)),
            }
        );
}
