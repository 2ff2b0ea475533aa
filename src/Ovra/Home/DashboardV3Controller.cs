using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Platform;

namespace Ovra.Home;

/// <summary>The home screen: reads what is new on the first visit of a run, and greets the customer.</summary>
public sealed partial class DashboardV3Controller(
    Scene scene, Requests requests, HomeVisits visits, PreferenceStore store, SplashReader reader, GeneralFunctions general, SceneTransitioner navigation, Device device)
    : Screen(scene, requests)
{
    [ObservableProperty] public partial string Greeting { get; private set; } = "";
    [ObservableProperty] public partial string Initial { get; private set; } = "";

    protected override void OnOpen()
    {
        visits.accessCounter++;
        coreLogic();
    }

    void coreLogic()
    {
        if (visits.accessCounter == 1)
            Run(() => getSplashData(Cons.splashVersionNumber, general.isNumberKorvanet() ? store.Text(Cons.splashCurrentHashKey) : ""));
        handleDashboardShowing();
        showNameAndProfilePicture();
    }

    /// <summary>The fixed parts of the screen, as the last "dashboard" page says.</summary>
    void handleDashboardShowing()
    {
        var page = reader.ramSplash["pages"].LastOrDefault(p => p["page"] == "dashboard");
        foreach (var item in page?["items"] ?? Json.Missing)
            if (item["key"] == "dashboard_greeting_message") visits.greetingMessagePattern = item["value"];
    }

    void showNameAndProfilePicture()
    {
        var name = store.Text(Cons.localProfileFirstName);
        if (name == "" && visits.numberOfTimesHasRequestedUserNameAndProfilePicture <= 2)
        {
            Run(getYouthProfile);
            return;
        }
        Greeting = (visits.greetingMessagePattern ?? "{0}").Replace("{0}", name);
        Initial = GeneralFunctions.Get_N_Characters_From_String(name, 1);
    }

    // Home is usable with what is stored, so nothing blocks it.
    async Task getSplashData(string splashVersion, string splashHash)
    {
        var request = Http.prepareGetSplash(splashVersion, splashHash);
        if (await Try(request, Handling.Quiet) is not { } reply) return;
        if (reply.Status != 200) Requests.Report(Scene, request, reply);
        else if (reader.Take(reply)) handleDashboardShowing();
        showNameAndProfilePicture();
    }

    async Task getYouthProfile()
    {
        visits.numberOfTimesHasRequestedUserNameAndProfilePicture++;
        if (await Ask(Http.prepareGetYouthProfile(), Handling.Quiet with { Renews = Renewal.OnEvery401 }) is not { } profile) return;
        var customer = new YouthProfile(profile[0]);
        store.Change(keys =>
        {
            customer.Store(keys);
            keys[Cons.KorOrNot] = customer["customer_type"]["value"];
        });
        showNameAndProfilePicture();
    }

    [RelayCommand] void openSettings() => navigation.openSettings();

    protected override bool OnBack()
    {
        device.Quit();
        return true;
    }
}
