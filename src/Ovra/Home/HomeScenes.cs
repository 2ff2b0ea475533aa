namespace Ovra.Home;

/// <summary>The hub that every other screen returns to.</summary>
static class HomeScenes
{
    public static void Register(OvraApp app)
    {
    }
}
