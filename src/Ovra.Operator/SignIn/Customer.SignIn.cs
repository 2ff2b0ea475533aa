namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>The code that the last SMS carried; "" once used.</summary>
    public string Pin { get; set; } = "";
    public DateTimeOffset PinUntil { get; set; }

    /// <summary>When the number was last proved to be the customer's own, by the code in an SMS.</summary>
    public DateTimeOffset ProvedAt { get; set; }

    /// <summary>The code of the refusal that this line meets on its way in, to see how the app takes it; "" for none.</summary>
    public string RefusedWith { get; set; } = "";

    /// <summary>"" for none, else "waiting", "unreadable" or "declined".</summary>
    public string IdCard { get; set; } = "";

    /// <summary>When somebody looks at the ID card; nobody ever does without it.</summary>
    public DateTimeOffset? IdCardSeenAt { get; set; }

    /// <summary>Where the photo of the ID card lies on this server; "" while none has come.</summary>
    public string IdCardPhoto { get; set; } = "";
}
