namespace Ovra.SignIn;

/// <summary>The way in: number, PIN, registration.</summary>
static class SignInScenes
{
    public static void Register(OvraApp app)
    {
    }
}
