namespace Ovra.Games.Quiz;

/// <summary>The timed quiz on the goals for a better world.</summary>
static class QuizScenes
{
    public static void Register(OvraApp app) =>
        app.Scenes.Add(
            "UNGame",
            scene => new QuizView
            {
                DataContext = new UNQuizGameController(scene, app.Requests, app.Texts, app.General, app.Navigation, app.Sounds, app.Log),
            }
        );
}
