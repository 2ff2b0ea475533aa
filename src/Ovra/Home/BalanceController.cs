/*
 * Reads credit, coins and data for the balance tile and keeps the state in which the tile is
 * shown. Opening and ReadAgain both lead to reloadBalance, which resets the state and, for the
 * operator's own numbers, has getAvailableBalanceToSell ask the backend and fill the three
 * quantities. That method ends the loading state and decides on failure in its finally block,
 * however the reading went. The two click commands share Leave, which lets one tap through at a
 * time.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Home;

/// <summary>The balance tile: credit, coins and data side by side.</summary>
public sealed partial class BalanceController(
    Scene scene,
    Requests requests,
    SplashReader reader,
    PreferenceStore store,
    GeneralFunctions general,
    SceneTransitioner navigation,
    Analytics analytics
) : Screen(scene, requests)
{
    /// <summary>
    /// FigureSize is worked out from all three quantities, so each of them announces it too. The
    /// longest decides: amounts of 2, 4 and 6 characters, counted with their grouping, give 30 for
    /// all.
    /// </summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(FigureSize))]
    public partial Quantity BalanceContainer { get; private set; } = Quantity.None;

    [ObservableProperty, NotifyPropertyChangedFor(nameof(FigureSize))]
    public partial Quantity KcoinsContainer { get; private set; } = Quantity.None;

    [ObservableProperty, NotifyPropertyChangedFor(nameof(FigureSize))]
    public partial Quantity DataContainer { get; private set; } = Quantity.None;

    /// <summary>False for customers who are not the operator's: they have no figures.</summary>
    [ObservableProperty]
    public partial bool balancesAnimContainer { get; private set; } = true;

    /// <summary>
    /// True from the start, because opening the screen leads straight to a reading.
    /// </summary>
    [ObservableProperty]
    public partial bool loadingAnimContainer { get; private set; } = true;

    /// <summary>Postpaid customers have no coins and no balance screen.</summary>
    [ObservableProperty]
    public partial bool HasCoins { get; private set; } = true;

    [ObservableProperty]
    public partial bool clickAnimContainer { get; private set; }

    public string FailureText => reader.Page("balance")["balance_failed"];
    public string AgainText => reader.getFaultFromSplash("error_panel_try_again_button");

    /// <summary>The three figures share one size, in which the longest fits.</summary>
    public double FigureSize =>
        new[] { BalanceContainer, KcoinsContainer, DataContainer }.Max(f => (Amounts.Grouped(f.Amount) ?? f.Amount).Length) switch
        {
            <= 3 => 50,
            4 => 41,
            5 => 36,
            6 => 30,
            7 or 8 => 24,
            _ => 20,
        };

    protected override void OnOpen() => _ = reloadBalance();

    /// <param name="loadFinishedCallback">Called once the tile reloads, and again when the answer has come.</param>
    /// <returns>Ends when the tile shows the answer.</returns>
    public Task reloadBalance(Action? loadFinishedCallback = null) =>
        Run(async () =>
        {
            await Wait(0.1);
            loadingAnimContainer = true;
            HasFailed = false;
            // HasCoins is only ever switched off here; a later reload does not bring it back.
            if (!store.Line.HasCredit)
                HasCoins = false;
            balancesAnimContainer = general.isNumberKorvanet();
            // The reading is started before the callback and awaited after it, so the callback can
            // report the reload while the answer is still on its way. For a number that is not the
            // operator's nothing is asked, and the callback comes once only.
            var reading = balancesAnimContainer ? getAvailableBalanceToSell(loadFinishedCallback) : Task.CompletedTask;
            loadFinishedCallback?.Invoke();
            await reading;
        });

    public override void ReadAgain() => _ = reloadBalance();

    /// <summary>
    /// Fills the quantities item by item; a type without a case leaves them as they are. HasFailed
    /// needs both a missing answer and three empty quantities: a first reading that fails sets it,
    /// while one that fails after credit was shown keeps the old credit and does not.
    /// </summary>
    async Task getAvailableBalanceToSell(Action? loadFinishedCallback)
    {
        var hasCome = false;
        try
        {
            if (await Ask(Http.prepareGetAvailableBalanceToSell("balance"), Handling.QuietRenewing) is not { } balances)
                return;
            // Set before the items are read, so an answer with an empty list counts as come and
            // not as a failure.
            hasCome = true;
            foreach (var item in balances)
            {
                var allowance = item["details"]["balanceAllowance"][0]["allowance"];
                var amount = item["details"]["balanceAmount"][0]["amount"];
                switch (item["type"].Text)
                {
                    case "balance":
                        BalanceContainer = Quantity.Measured(allowance["value"], allowance["unitCode"]).Grouped();
                        break;
                    case "kcoins":
                        KcoinsContainer = Quantity.Price(allowance["value"], allowance["unitCode"]);
                        break;
                    case "data":
                        DataContainer = new(amount["value"], amount["currencyID"]);
                        break;
                }
            }
        }
        finally
        {
            // Figures of an earlier reading stay instead.
            var isEmpty = BalanceContainer == Quantity.None && KcoinsContainer == Quantity.None && DataContainer == Quantity.None;
            HasFailed = !hasCome && isEmpty;
            loadingAnimContainer = false;
            loadFinishedCallback?.Invoke();
        }
    }

    [RelayCommand]
    public void BalanceClicked() => Leave(navigation.openBalanceCheck, "Balance/Data Button");

    [RelayCommand]
    public void KCoinsClicked() => Leave(navigation.openReward, "KCoins Button");

    /// <summary>
    /// The flag rejects further taps for the 0.35 seconds until the page opens, so a double tap
    /// opens it once. It is cleared before open runs, which leaves the tile ready for use when the
    /// customer comes back.
    /// </summary>
    void Leave(Action open, string button)
    {
        if (clickAnimContainer)
            return;
        clickAnimContainer = true;
        RunTaskAfterDelay(
            0.35,
            () =>
            {
                clickAnimContainer = false;
                open();
                analytics.Track("Dashboard", "Other", button);
            }
        );
    }
}
