using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.DataMarket;

/// <summary>How a screen treats failures: the generations differ in that.</summary>
/// <param name="Stays">When no answer comes, trying again reads only what is missing; the others read the whole screen again.</param>
public sealed record Generation(Handling Handling, bool Stays = false);

/// <summary>An area of the data market or of one of its relatives. It reads what it shows when it is first opened.</summary>
public abstract class MarketTab(Scene scene, DataMarketServices market, Generation generation) : Screen(scene, market.Requests)
{
    public PageTexts Texts { get; } = market.Texts.Page("videdEvizor");

    protected sealed override bool OpensWithScene => false;

    protected Handling Blocking =>
        generation.Stays ? generation.Handling with { TryAgain = ReadAgain, AfterRefusal = base.ReadAgain } : generation.Handling;

    protected Handling Beside => Blocking with { Blocks = false };

    /// <summary>Behind the news of an order, which neither an error nor a new sign-in may take away.</summary>
    protected Handling Behind => Beside with { Explains = false, Resends = true };

    protected override void OnOpen() => Read();

    protected abstract void Read();

    public override void ReadAgain()
    {
        HasFailed = false;
        Read();
    }

    /// <summary>Asks for something that the area cannot do without.</summary>
    protected async Task Need(WebRequest request, Handling handling, Action<Json> show)
    {
        var isShown = false;
        try
        {
            if (await Ask(request, handling) is not { } reply)
                return;
            show(reply);
            isShown = true;
        }
        finally
        {
            HasFailed |= !isShown;
        }
    }

    /// <summary>Where the customer's own data on sale is.</summary>
    protected static Whereabouts Sales { get; } = new(Whereabouts.Here.Label, SceneNames.VidedEvizor, new DataMarketOpening(AtSales: true));

    /// <summary>An order whose refusal leaves the confirmation open.</summary>
    protected Order Ordering(string what) => new(what) { AfterRefusal = Handling.OnlyClose, IsRefusalUsual = !generation.Handling.Reports };

    /// <summary>Tells what is wrong with what the customer has entered, which stays as it is.</summary>
    /// <param name="then">Leads to what has to be put right.</param>
    protected void Complain(string key, Action? then = null) => Requests.ErrorPanel.Complain(Texts[key], then);
}
