using Ovra.Foundation;
using Ovra.Foundation.Texts;

namespace Ovra.Events.Shared;

/// <summary>A countdown in days, hours and minutes, with the words for them.</summary>
public sealed record TimeLeft(Countdown Clock, PageTexts Words, bool HasSeconds);
