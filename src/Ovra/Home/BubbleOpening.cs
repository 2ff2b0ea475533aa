namespace Ovra.Home;

/// <summary>Opens a bubble of the home screen: the one that the link's last part names.</summary>
public sealed record BubbleOpening(string urlForPopupToOpenOnStartUp);
