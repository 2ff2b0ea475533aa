namespace Ovra.Operator;

public sealed partial class Customer
{
    public HashSet<string> LikedStories { get; init; } = [];
    /// <summary>What the customer did with stories, newest last.</summary>
    public List<StoryEvent> StoryEvents { get; init; } = [];
}

public sealed record StoryEvent(string Story, string Kind, string Description, string Time);
