namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>The level of the quiz that was started last.</summary>
    public QuizRound? Quiz { get; set; }

    /// <summary>The day on which each level's bonus was last won.</summary>
    public Dictionary<string, DateOnly> QuizBonuses { get; set; } = [];
}

/// <param name="Seed">Settles which questions are asked, and the order of their options.</param>
public sealed record QuizRound(string Id, string Level, int Seed)
{
    /// <summary>"correct", "incorrect" or "timeover" for each question that is over.</summary>
    public List<string> Verdicts { get; set; } = [];

    /// <summary>When the open question was first asked.</summary>
    public DateTimeOffset? AskedAt { get; set; }
    public bool HasPaid { get; set; }
}
