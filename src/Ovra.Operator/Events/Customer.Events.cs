namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>
    /// What the customer's "Ovra Pass" says, on every screen that shows it: "BORA-0002", short enough to be typed where there is
    /// no camera.
    /// </summary>
    internal string OvraPass => $"{PassName}-{Number[^4..]}";
    string PassName =>
        string.Concat(FirstName.ToUpperInvariant().Where(char.IsAsciiLetter).Take(6)) is { Length: > 0 } name ? name : "OVRA";

    /// <summary>The events, by id, that the customer has booked, bought a ticket for or entered.</summary>
    public HashSet<string> EventEntries { get; set; } = [];

    /// <summary>"contest/participant" for each vote given.</summary>
    public HashSet<string> Votes { get; set; } = [];
    public HashSet<string> UsedPartnerCodes { get; set; } = [];

    /// <summary>Everybody starts with a few.</summary>
    public int Hearts { get; set; } = 7;

    /// <summary>The day of the last match with a friend's pass.</summary>
    public DateOnly Matched { get; set; }

    /// <summary>The box that a match brings has not been opened yet.</summary>
    public bool HasMatchBox { get; set; }

    /// <summary>The language in which the last box was opened: the box screen itself asks in Albanian only.</summary>
    public string BoxLanguage { get; set; } = "al";

    public DrawEntry? Draw { get; set; }
}

/// <summary>What a customer has collected in one round of the ticket draw.</summary>
public sealed record DrawEntry(DateOnly FirstDay)
{
    public int Tickets { get; set; }
    public bool IsDoubled { get; set; }

    /// <summary>The days, counted from 1, whose gift has been taken.</summary>
    public List<int> GiftDays { get; set; } = [];
}
