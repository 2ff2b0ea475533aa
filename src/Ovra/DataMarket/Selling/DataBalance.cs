using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Values;

namespace Ovra.DataMarket.Selling;

/// <summary>The data on the customer's line that can be put on sale.</summary>
public sealed partial class DataBalance(Scene scene, DataMarketServices market, Generation generation)
    : MarketTab(scene, market, generation)
{
    [ObservableProperty]
    public partial string bundleName { get; private set; } = "";

    [ObservableProperty]
    public partial string sellAvailableTransfer { get; private set; } = "";

    [ObservableProperty]
    public partial string amountInCircle { get; private set; } = "";

    [ObservableProperty]
    public partial string unitTypeInCircle { get; private set; } = "";

    public string FailureText { get; } = market.Texts.Page("balance")["balance_failed"];
    public string AgainText { get; } = market.Texts.getFaultFromSplash("error_panel_try_again_button");

    protected override void Read() => Run(() => getAvailableBalanceToSell(Blocking));

    /// <summary>Reads it again when an order has changed it.</summary>
    public void Refresh() => Run(() => getAvailableBalanceToSell(Behind));

    Task getAvailableBalanceToSell(Handling handling) =>
        Need(
            Http.prepareGetAvailableBalanceToSell("data"),
            handling,
            balances =>
            {
                var allowance = balances[0]["details"]["balanceAllowance"][0]["allowance"];
                bundleName = balances[0]["name"];
                amountInCircle = WithoutEndlessDecimals(allowance["value"]);
                unitTypeInCircle = allowance["unitCode"];
                sellAvailableTransfer = Texts.Fill("videdevizor_sell_available_balance", amountInCircle + unitTypeInCircle);
                HasFailed = false;
            }
        );

    /// <summary>In the sentence its unit follows without a blank, so that the common rule for texts does not find it there.</summary>
    static string WithoutEndlessDecimals(Json amount) =>
        Figures.ReadMeasure(amount) is { Scale: > 3 } exact ? Figures.Written(Figures.Rounded(exact)) : amount;
}
