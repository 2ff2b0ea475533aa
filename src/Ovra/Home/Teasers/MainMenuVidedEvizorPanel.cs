/*
 * Offers the market bubble at once and fills in the rates when they arrive. The bound properties
 * announce their changes, so a panel already open catches up. The same reply decides whether the
 * customer is eligible for coins; that answer goes into the shared store, and a positive one
 * offers the panel again.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Loyalty;
using Ovra.Platform;

namespace Ovra.Home.Teasers;

/// <summary>Advertises the data market with what a coin is worth there today.</summary>
public sealed partial class MainMenuVidedEvizorPanel(Scene scene, HomeServices home)
    : HomeTeaser(scene, home, HomeBubble.videdevizor, "dashboard_tarvo_market", SceneNames.VidedEvizor)
{
    [ObservableProperty]
    public partial string dailyRateTV { get; private set; } = "";

    [ObservableProperty]
    public partial string minDailyRateTV { get; private set; } = "";

    [ObservableProperty]
    public partial string maxDailyRateTV { get; private set; } = "";

    [ObservableProperty]
    public partial string kcoinsTV { get; private set; } = "";

    public PageTexts Texts { get; } = home.Texts.Page("dashboard");

    protected override void Start()
    {
        activateVidedEvizorButton();
        if (Home.General.isNumberKorvanet())
            _ = Run(getDailyRate);
    }

    /// <summary>
    /// Runs up to twice in a visit. A panel accepted earlier is used again; if the first offer was
    /// turned down, Panel is still null and a new one is made.
    /// </summary>
    void activateVidedEvizorButton() =>
        Offer(Panel ?? new BubblePanel(Texts["market_teaser_title"], () => new VidedEvizorView { DataContext = this }));

    async Task getDailyRate()
    {
        var request = Http.prepareGetDailyRate();
        if (await Try(request, Handling.Quiet) is not { } reply)
            return;
        if (!reply.IsSuccess || !reply.Body.Exists)
        {
            // Failed or empty replies are reported, except for status 401, which ends here
            // silently.
            if (reply.Status != 401)
                Requests.Report(Scene, request, reply);
            return;
        }
        var account = reply.Body[0];
        var isEligible = CoinEligibility.Of(Home.Store.Line, account);
        // Stored before the panel is offered again, so whoever handles Offered finds the new
        // value.
        Home.Store.Set(Cons.isUserEligibleForKcoins, isEligible);
        if (isEligible)
            activateVidedEvizorButton();

        var rate = account["parts"]["specification"]["characteristicsValue"][1];
        // Value and type are joined without a space: "5" and "MB" give "5MB".
        dailyRateTV = rate["value"].Text + rate["type"].Text;
        kcoinsTV = TextHelperTools.getPriceInCommaSeparated(account["details"]["loyaltyAccountBalance"]["value"]);
        // The limits are found by type, so their order is free; a missing one leaves its text
        // unchanged.
        foreach (var limit in account["details"]["balance"])
            if (limit["type"] == "daily_rate_min_value")
                minDailyRateTV = limit["amount"]["value"];
            else if (limit["type"] == "daily_rate_max_value")
                maxDailyRateTV = limit["amount"]["value"];
    }

    [RelayCommand]
    void OpenMarket() => Open();
}
