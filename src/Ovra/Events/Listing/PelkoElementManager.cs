using System.Windows.Input;

namespace Ovra.Events.Listing;

/// <summary>A participant of a video contest.</summary>
public sealed record PelkoElementManager(string title, string date, string videoText, string votes, string headerImage, string videoImage)
{
    public required string VoteText { get; init; }
    public required ICommand voteButton { get; init; }

    /// <summary>Plays the video. Null while it has no address.</summary>
    public required ICommand? itemButton { get; init; }
    public ICommand? shareButton { get; init; }
}
