namespace Ovra.Foundation.Requesting;

/// <summary>Which refusals with 401 renew the sign-in.</summary>
public enum Renewal
{
    OnInvalidToken,
    OnEvery401,
    Never,
}

/// <summary>What a screen does otherwise than usual when it asks a backend.</summary>
public sealed record Handling
{
    /// <summary>For an error panel whose button does no more than put it away.</summary>
    public static Action OnlyClose { get; } = static () => { };

    public static Handling Usual { get; } = new();

    /// <summary>A read that the customer does not wait for: nothing is shown, failures are only reported.</summary>
    public static Handling Quiet { get; } = new() { Blocks = false, Explains = false };

    /// <summary>For gateways that mean an expired sign-in with every 401, whatever else the refusal says.</summary>
    public static Handling Renewing { get; } = new() { Renews = Renewal.OnEvery401 };

    /// <summary>The same where a failure is an everyday thing that nobody has to look into.</summary>
    public static Handling RenewingUnreported { get; } = Renewing with { Reports = false };

    /// <summary>A question on the way to an order: after a renewal of the sign-in it goes out again, and the way goes on.</summary>
    public static Handling BeforeOrder { get; } = Renewing with { Resends = true };

    public static Handling QuietRenewing { get; } = Quiet with { Renews = Renewal.OnEvery401 };

    /// <summary>For forms: the panel's button only closes it, and what was typed stays, also when the sign-in has to be renewed.</summary>
    public static Handling Stay { get; } = new() { TryAgain = OnlyClose, Resends = true };

    public static Handling StayRenewing { get; } = Stay with { Renews = Renewal.OnEvery401 };

    /// <summary>For forms that need no sign-in: a 401 says nothing about it.</summary>
    public static Handling StaySignedOut { get; } = Stay with { Renews = Renewal.Never };

    /// <summary>A report of what the customer does: nobody sees how it ends, and the screen stays as it is.</summary>
    public static Handling Unseen { get; } =
        new()
        {
            Blocks = false,
            Explains = false,
            Reports = false,
            Renews = Renewal.OnEvery401,
            Resends = true,
        };

    /// <summary>The screen is blocked while the request runs.</summary>
    public bool Blocks { get; init; } = true;

    /// <summary>What the blocking panel says.</summary>
    public string Waiting { get; init; } = "";

    /// <summary>A failure shows a panel.</summary>
    public bool Explains { get; init; } = true;
    public bool Reports { get; init; } = true;
    public Renewal Renews { get; init; } = Renewal.OnInvalidToken;

    /// <summary>
    /// A request that was refused because the sign-in had expired goes out again once that is renewed, and the screen stays.
    /// Otherwise the screen is read again.
    /// </summary>
    public bool Resends { get; init; }

    /// <summary>The button of the error panel; without it the screen is read again.</summary>
    public Action? TryAgain { get; init; }

    /// <summary>The same button after a refusal only.</summary>
    public Action? AfterRefusal { get; init; }

    /// <summary>
    /// The same button after a refusal that may pass. After a final one it only closes the panel.
    /// </summary>
    public Action? Repeat { get; init; }

    /// <summary>False: a refusal shows no panel, a failure of the network still does.</summary>
    public bool ExplainsRefusal { get; init; } = true;

    /// <summary>False: a refusal is not reported, a reply that cannot be read still is.</summary>
    public bool ReportsRefusal { get; init; } = true;

    /// <summary>Runs when the customer goes on while an upload is still under way. The screen stays as it is.</summary>
    public Action? Left { get; init; }

    /// <summary>Runs when an upload has arrived after its screen has closed.</summary>
    public Action? ArrivedLater { get; init; }

    /// <summary>What the error panel says when no answer comes; without it the general words.</summary>
    public string NoAnswer { get; init; } = "";
}
