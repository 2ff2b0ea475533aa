/*
 * Asks for the interests once the screen opens and uses the answer only to find out whether the
 * request worked. GetPreferences sorts the outcomes itself, and GoBack returns to the main menu.
 */
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Loyalty.Gift;

/// <summary>The older introduction to the programme. It asks for the interests, and only tells when that fails.</summary>
public sealed partial class knMoreMainController(Scene scene, Requests requests, SplashReader reader, SceneTransitioner navigation)
    : Screen(scene, requests)
{
    public PageTexts Texts { get; } = reader.Page("more");

    protected override void OnOpen() => Run(GetPreferences);

    async Task GetPreferences()
    {
        var request = Http.prepareRewardGetPreferences();
        var handling = new Handling
        {
            Renews = Renewal.OnEvery401,
            TryAgain = Handling.OnlyClose,
            AfterRefusal = ReadAgain,
        };
        // No reply at all ends here. A reply without success goes to Refused, one with success but
        // no body counts as unreadable, and a good one needs nothing more.
        if (await Try(request, handling) is not { } reply)
            return;
        if (!reply.IsSuccess)
            Refused(request, reply, handling);
        else if (!reply.Body.Exists)
            Requests.Unreadable(Scene, request, reply, handling with { Reports = false });
    }

    [RelayCommand]
    public void GoBack() => navigation.openMainMenu();
}
