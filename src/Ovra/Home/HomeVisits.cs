using Ovra.Backend;

namespace Ovra.Home;

/// <summary>What a home screen remembers between its openings, until the customer signs out.</summary>
public sealed class HomeVisits
{
    public HomeVisits(Session session) =>
        session.SignedOut += () =>
        {
            accessCounter = 0;
            greetingMessagePattern = null;
            shouldOpenRateAppPanel = false;
            numberOfTimesHasRequestedUserNameAndProfilePicture = 0;
            lastTilesHSSPosIndex = lastOpenedPopupMenuIndex = -1;
            HasAskedForDocument = IsDocumentRead = IsEligibilityRead = false;
        };

    /// <summary>Openings of this run. The first one reads everything from the backends.</summary>
    public int accessCounter { get; set; }

    /// <summary>"{0}" stands for the first name.</summary>
    public string? greetingMessagePattern { get; set; }

    /// <summary>The next opening asks for a rating.</summary>
    public bool shouldOpenRateAppPanel { get; set; }
    public int numberOfTimesHasRequestedUserNameAndProfilePicture { get; set; }

    /// <summary>The page of tiles to come back to; -1 for none.</summary>
    public int lastTilesHSSPosIndex { get; set; } = -1;

    /// <summary>The pop-up of the second generation's tiles to come back to; -1 for none.</summary>
    public int lastOpenedPopupMenuIndex { get; set; } = -1;

    /// <summary>The customer has waited for it once in this run. Whatever came of it, home asks unseen from then on.</summary>
    public bool HasAskedForDocument { get; set; }
    public bool IsDocumentRead { get; set; }
    public bool IsEligibilityRead { get; set; }

    // A visit whose reads got no answer, or met an expired sign-in, has not been the first one yet.
    public void Begin() => accessCounter = IsDocumentRead && IsEligibilityRead ? accessCounter + 1 : 1;
}
