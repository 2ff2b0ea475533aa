using Ovra.Backend;

namespace Ovra.Home;

/// <summary>What the home screen remembers between its openings, until the customer signs out.</summary>
public sealed class HomeVisits
{
    public HomeVisits(Session session) => session.SignedOut += () =>
    {
        accessCounter = 0;
        greetingMessagePattern = null;
        numberOfTimesHasRequestedUserNameAndProfilePicture = 0;
    };

    /// <summary>Openings of this run; the first one reads everything from the backends.</summary>
    public int accessCounter { get; set; }
    /// <summary>"{0}" stands for the first name.</summary>
    public string? greetingMessagePattern { get; set; }
    public int numberOfTimesHasRequestedUserNameAndProfilePicture { get; set; }
}
