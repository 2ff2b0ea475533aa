namespace Ovra.Events;

/// <summary>Opens the events on the video contest.</summary>
public sealed record ContestOpening;
