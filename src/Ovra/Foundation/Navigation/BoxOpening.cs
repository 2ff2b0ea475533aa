using Ovra.Engine;

namespace Ovra.Foundation.Navigation;

/// <summary>Opens the heart box or the flower box with the box as the balances told it; without one the screen reads it itself.</summary>
public sealed record BoxOpening(Json Box);
