using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.DataMarket;

/// <summary>How a screen treats failures: the generations differ in that.</summary>
/// <param name="Stays">When no answer comes, trying again reads only what is missing; the others read the whole screen again.</param>
/// <param name="BlamesNetwork">When no answer comes, it says that the phone is offline, also while that is not so.</param>
public sealed record Generation(Handling Handling, bool Stays = false, bool BlamesNetwork = false);

/// <summary>An area of the data market or of one of its relatives. It reads what it shows when it is first opened.</summary>
public abstract partial class MarketTab(Scene scene, DataMarketServices market, Generation generation) : Screen(scene, market.Requests)
{
    public PageTexts Texts { get; } = market.Texts.Page("videdEvizor");

    /// <summary>Something that the area cannot do without has not come.</summary>
    [ObservableProperty]
    public partial bool HasFailed { get; protected set; }

    protected sealed override bool OpensWithScene => false;

    protected Handling Blocking =>
        generation switch
        {
            { Stays: true } => generation.Handling with { TryAgain = ReadAgain, AfterRefusal = Reload },
            { BlamesNetwork: true } => generation.Handling with { Unanswered = () => Requests.NoConnection.Show() },
            _ => generation.Handling,
        };

    protected Handling Beside => Blocking with { Blocks = false };

    protected override void OnOpen() => Read();

    protected abstract void Read();

    [RelayCommand]
    public void ReadAgain()
    {
        HasFailed = false;
        Read();
    }

    void Reload() => Scene.Stage.Reload();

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

    /// <summary>
    /// The answer to an order that went through, even if that cannot be read: it must not be offered again. Null after a
    /// refusal, which leaves the confirmation open, and when the answer got lost: then the screen is read again.
    /// </summary>
    /// <param name="afterRefusal">What the error panel's button does besides closing it.</param>
    protected async Task<Json?> Order(WebRequest request, string what, Action? afterRefusal = null)
    {
        var handling = generation.Handling with { Order = what, AfterRefusal = afterRefusal ?? Handling.OnlyClose };
        return (await Succeed(request, handling))?.Body;
    }

    /// <summary>Tells what is wrong with what the customer has entered, which stays as it is.</summary>
    protected void Complain(string key) => Requests.ErrorPanel.Complain(Texts[key]);

    /// <exception cref="FormatException">The reply that the text came in counts as unreadable.</exception>
    internal static int Whole(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
