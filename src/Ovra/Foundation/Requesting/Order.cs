using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;

namespace Ovra.Foundation.Requesting;

/// <summary>
/// Something that a customer buys, books, claims, gives or wins. What its answer means is decided for all orders alike, in
/// <see cref="Requests.Place"/>; this says only what is being ordered and where to look for it.
/// </summary>
/// <param name="Name">
/// While an order is on its way, ordering the same again waits for the same answer, also on a screen that has been opened since.
/// </param>
public sealed record Order(string Name)
{
    /// <summary>The screen is blocked while the order is on its way.</summary>
    public bool Blocks { get; init; } = true;

    /// <summary>What the blocking panel says.</summary>
    public string Waiting { get; init; } = "";

    /// <summary>What a success has to hold for the order to be worth anything: a code, an id, a state that says accepted.</summary>
    public Predicate<Json> Brings { get; init; } = static _ => true;

    /// <summary>Where the customer can see whether it went through, when nobody can tell.</summary>
    public Whereabouts SeenAt { get; init; } = Whereabouts.Here;

    /// <summary>
    /// Only for what costs nothing and carries the id of its own flight or session, so that a second one counts as the first: after
    /// a lost answer the customer may ask again.
    /// </summary>
    public Action? AskAgain { get; init; }

    /// <summary>A second one would cost nothing: when nobody can tell what has become of the first, what was typed stays.</summary>
    public bool KeepsTyped { get; init; }

    /// <summary>
    /// Whoever closes the window meanwhile is told of it at the next start. Not of a game that has not begun: nothing is lost with it.
    /// It means nothing beside <see cref="Claim"/>, <see cref="AskAgain"/> or <see cref="IsByItself"/>: of those nobody is told anyway.
    /// </summary>
    public bool OutlivesWindow { get; init; } = true;

    /// <summary>What it claims has been won, and is kept until this has been answered for good.</summary>
    public Claim? Claim { get; init; }

    /// <summary>
    /// After a renewal of the sign-in it goes out again by itself, for what would otherwise be lost with the screen. Other orders
    /// are left to the customer, who reads that nothing has been ordered.
    /// </summary>
    public bool Resends { get; init; }

    /// <summary>The error panel's button after a refusal; without it the screen is read again.</summary>
    public Action? AfterRefusal { get; init; }

    /// <summary>The same button after a refusal that may pass: a refused order may be repeated. After a final one it only closes the panel.</summary>
    public Action? Repeat { get; init; }

    /// <summary>
    /// Nobody has tapped for it: words about an order would only puzzle. The screen says itself what is missing when it has not come.
    /// </summary>
    public bool IsByItself { get; init; }

    /// <summary>Not even a network that is missing is told of: the customer has long gone on to something else.</summary>
    public bool IsUnseen { get; private init; }

    /// <summary>Claims once more what was won earlier.</summary>
    public static Order Unseen(Claim claim) =>
        new(claim.Name)
        {
            Claim = claim,
            Blocks = false,
            Resends = true,
            IsByItself = true,
            IsUnseen = true,
            IsRefusalUsual = true,
        };

    /// <summary>Refusals are everyday things that nobody has to look into.</summary>
    public bool IsRefusalUsual { get; init; }

    /// <summary>Nothing of it goes into an error report, however it ends.</summary>
    public bool IsCardPayment { get; init; }

    /// <summary>How a refusal is explained and reported.</summary>
    internal Handling Refusal =>
        new()
        {
            Reports = !IsRefusalUsual && !IsCardPayment,
            AfterRefusal = AfterRefusal,
            Repeat = Repeat,
        };
}

/// <summary>Something won that waits for its claim. It carries the id of its own flight, level or run, so that it counts once.</summary>
public sealed record Claim(string Kind, string Id)
{
    /// <summary>As an order: whoever claims it, it is the same.</summary>
    public string Name => $"{Kind} {Id}";
}

/// <summary>The screen that shows what has become of an order.</summary>
/// <param name="Label">The key of the word on the button that leads there.</param>
/// <param name="Scene">"" for the screen on which it was ordered, read afresh.</param>
public sealed record Whereabouts(string Label, string Scene = "", object? Opening = null)
{
    public static Whereabouts Here { get; } = new("order_see_here");

    /// <summary>For what is paid for with credit or brings data: the balance, or the bill.</summary>
    public static Whereabouts Balance { get; } = new("order_see_balance", SceneNames.BalanceCheck);
}

public enum OrderEnd
{
    Done,

    /// <summary>The backend has said no, and nobody has told the customer yet.</summary>
    Refused,

    /// <summary>It may have gone through. The customer has been told, and the screen is read afresh.</summary>
    Unknown,

    /// <summary>It has not been carried out, and the customer has been told.</summary>
    NotPlaced,

    /// <summary>The same tap came twice: the first one tells how it ends.</summary>
    Repeated,
}

/// <summary>What has become of an order.</summary>
public sealed record OrderResult(OrderEnd End, WebReply Reply)
{
    public bool IsDone => End == OrderEnd.Done;

    /// <summary>Null unless the backend has said no.</summary>
    public WebReply? Refusal => End == OrderEnd.Refused ? Reply : null;

    public Json Body => Reply.Body;
}
