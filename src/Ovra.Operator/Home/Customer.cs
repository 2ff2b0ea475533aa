namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>Where the profile picture lies on this server, with a query; "" for none.</summary>
    public string Picture { get; set; } = "";
    public HashSet<string> LikedStories { get; init; } = [];
    /// <summary>What the customer did with stories, newest last.</summary>
    public List<StoryEvent> StoryEvents { get; init; } = [];
}

public sealed record StoryEvent(string Story, string Kind, string Description, string Time);
