namespace Ovra.Operator;

public sealed partial class Customer
{
    public HashSet<string> LikedStories { get; set; } = [];

    /// <summary>What the customer did with stories, newest last.</summary>
    public List<StoryEvent> StoryEvents { get; set; } = [];
}

public sealed record StoryEvent(string Story, string Kind, string Description, string Time);
