/*
 * Builds the requests for the configuration, the profile, the power-up offer and the stories. The
 * configuration is asked of the live environment, while the profile, the offer and the stories use
 * the working ones. Each story action picks a StoryEvents value and a description and passes them
 * to StoryEvent, which adds the customer and the time and posts one event.
 */
using System.Globalization;
using Ovra.Platform;

namespace Ovra.Backend;

/// <summary>The Configuration document, the profile, the power-up offer and the stories.</summary>
public sealed partial class HttpCollections
{
    /// <summary>What a story player reports; the names are sent.</summary>
    public enum StoryEvents
    {
        /// <summary>
        /// StoryEvent sends the member's name through ToString, so openEvent arrives as
        /// "openEvent". Renaming a member, or changing its case, changes what the backend receives;
        /// the order of the members does not matter.
        /// </summary>
        openEvent,
        closeEvent,
        skippedEvent,
        CTAEvent,
        likeEvent,
        holdEvent,
        shareEvent,
    }

    /// <summary>Asked before the sign-in too, so it never carries a token.</summary>
    public WebRequest prepareGetSplash(string version, string hash)
    {
        // A stored "0" chooses youth_nkn; any other text counts as youth. The choice is used for
        // both arguments of X.
        var audience = from.Store.Text(Cons.KorOrNot) == "0" ? "youth_nkn" : "youth";
        return Quietly(
            Get(
                ApiKNZTLiveEnviroment,
                $"enterprise-resources/public/technical/configurations?version={version}&msisdn={msisdn}&hash={hash}",
                X(audience, audience).With("Authorization", "Bearer ")
            )
        );
    }

    public WebRequest prepareGetYouthProfile() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/customerSystemUserAccountAPI/v2/customerSystemUserAccount?msisdn={msisdn}&type=youth",
            X("youth", "youth")
        );

    public WebRequest preparePowerUpPromo() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?categoryId=power_up&type&status&limit=0&count=10&relatedPartyId={msisdn}",
            X("power_up", "davuzezed_v2")
        );

    /// <summary>
    /// Just the product id is filled in; the other five arguments of Offering stay empty, and the
    /// order holds this one offering.
    /// </summary>
    public WebRequest prepareActivateSummerDayPromo(string productID) =>
        SalesOrder(X("power_up", "power_up"), [Offering(productID, "", "", "", "", "")]);

    // ---- stories

    public WebRequest prepareGetDashboardStories() =>
        Get(
            Eu2WorkingEnviroment,
            $"tmf-api/recommendation/v4/queryProductRecommendation?type=story&name=youth",
            Kn("youth", "story").With("Accept", "application/json").With("kn-project", "digitalcontent"),
            Tail.Standard & ~Tail.ContentType
        );

    /// <summary>
    /// Nothing has played yet when a story opens, so the description is empty where the later
    /// events give the elapsed time.
    /// </summary>
    public WebRequest prepareOpenStory(string topicId) => StoryEvent(StoryEvents.openEvent, topicId, "");

    public WebRequest prepareCTAStory(string topicId, float currentStoryElapsedTime) =>
        StoryEvent(StoryEvents.CTAEvent, topicId, Seconds(currentStoryElapsedTime));

    public WebRequest prepareCloseStory(string topicId, float currentStoryElapsedTime) =>
        StoryEvent(StoryEvents.closeEvent, topicId, Seconds(currentStoryElapsedTime));

    public WebRequest prepareSkippedStory(string topicId, float currentStoryElapsedTime) =>
        StoryEvent(StoryEvents.skippedEvent, topicId, Seconds(currentStoryElapsedTime));

    public WebRequest prepareLikeStory(string topicId, float currentStoryElapsedTime) =>
        StoryEvent(StoryEvents.likeEvent, topicId, Seconds(currentStoryElapsedTime));

    public WebRequest prepareSharedStoryEvent(string topicId, float currentStoryElapsedTime) =>
        StoryEvent(StoryEvents.shareEvent, topicId, Seconds(currentStoryElapsedTime));

    /// <summary>A hold is told with the moment it began.</summary>
    public WebRequest prepareHoldStory(string topicId, DateTimeOffset eventStarted, string holdSecAmount) =>
        StoryEvent(StoryEvents.holdEvent, topicId, holdSecAmount, eventStarted);

    /// <summary>
    /// Written in the format of the current culture: 2.5 becomes "2.5" or "2,5", depending on its
    /// decimal sign.
    /// </summary>
    static string Seconds(float elapsed) => elapsed.ToString(CultureInfo.CurrentCulture);

    /// <summary>
    /// The time is that of the hold's start if given, otherwise the clock's present time. It is
    /// turned into UTC before formatting, which is what makes the literal Z true: 14:00 at +02:00
    /// is sent as 12:00:00.000Z. The moment of the event is carried by eventTime alone, as
    /// timeOcurred is a fixed text.
    /// </summary>
    WebRequest StoryEvent(StoryEvents type, string topicId, string description, DateTimeOffset? at = null) =>
        Post(
            Eu2WorkingEnviroment,
            $"tmf-api/eventManagement/v4/topic/story/event",
            Kn("youth", "story").With("Accept", "application/json"),
            Tree(
                ("correlationId", topicId),
                ("description", description),
                ("eventId", "string"),
                (
                    "eventTime",
                    (at ?? from.Time.GetUtcNow()).UtcDateTime.ToString("yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture)
                ),
                ("eventType", type.ToString()),
                ("priority", "string"),
                ("timeOcurred", "2022-09-30T07:49:07.107Z"),
                ("title", "string"),
                ("event", "string"),
                ("relatedParty[0].id", msisdn),
                ("source.id", "youth")
            )
        );
}
