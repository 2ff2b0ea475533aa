namespace Ovra.Loyalty;

/// <summary>Opens the rewards on their tasks.</summary>
public sealed record ChallengesOpening;
