using System.Globalization;

namespace Ovra.Backend;

/// <summary>What buyers say about a seller on the marketplace, and what the seller answers.</summary>
public sealed partial class HttpCollections
{
    /// <param name="limit">The page, counted from 0.</param>
    /// <param name="count">Reviews on a page.</param>
    public WebRequest prepareGetReviews(string sellerId, int limit, int count) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"tmf-api/partyInteractionAPI/v4/partyInteraction?relatedParty.id={sellerId}&direction={msisdn}&limit={limit}&count={count}",
            X("youth", "videdevizor", selectedLanguage)
        );

    /// <summary>Stars without a comment go straight to the archive.</summary>
    public WebRequest prepareRateUser(string comment, int ratingStarAmount, string sellersId, string buyersId, string statusType) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"tmf-api/partyInteractionAPI/v4/partyInteraction",
            X("youth", "videdevizor", selectedLanguage),
            Tree(
                ("direction", msisdn),
                ("status", comment == "" ? "archived" : "created"),
                ("interactionItem[0].creationDate", "2021-05-13T07:31:42.890Z"),
                ("interactionItem[0].attachment[0].size.amount", ratingStarAmount.ToString(CultureInfo.InvariantCulture)),
                ("interactionItem[0].note[0].author", "{buyers msisdn}"),
                ("interactionItem[0].note[0].text", comment),
                ("interactionItem[0].relatedParty[0].id", buyersId),
                ("relatedParty[0].id", sellersId)
            )
        );

    public WebRequest prepareEditComment(
        string reviewId,
        string commentId,
        string editedComment,
        string commentAuthorId,
        string commentAuthorName,
        string authorRole
    ) => ChangeReview(reviewId, "posted", ("id", commentId), "comment", editedComment, commentAuthorId, commentAuthorName, authorRole);

    public WebRequest prepareDeleteComment(
        string reviewId,
        string commentId,
        string commentAuthorId,
        string authorName,
        string authorRole
    ) => ChangeReview(reviewId, "archived", ("id", commentId), "comment", "", commentAuthorId, authorName, authorRole);

    public WebRequest prepareCreateReply(string reviewId, string reply, string authorId, string authorName, string authorRole) =>
        ChangeReview(reviewId, "posted", ("creationDate", "10-06-2021 16:01"), "reply", reply, authorId, authorName, authorRole);

    public WebRequest prepareEditReply(
        string reviewId,
        string replyId,
        string editedReply,
        string replyAuthorId,
        string replyAuthorName,
        string replyAuthorRole
    ) => ChangeReview(reviewId, "posted", ("id", replyId), "reply", editedReply, replyAuthorId, replyAuthorName, replyAuthorRole);

    public WebRequest prepareDeleteReply(
        string reviewId,
        string replyId,
        string replyAuthorId,
        string replyAuthorName,
        string replyAuthorRole
    ) => ChangeReview(reviewId, "posted", ("id", replyId), "reply", "", replyAuthorId, replyAuthorName, replyAuthorRole);

    /// <param name="item">What names the comment or reply: its id, or for a new one its date.</param>
    WebRequest ChangeReview(
        string reviewId,
        string status,
        (string Member, string Value) item,
        string reason,
        string text,
        string authorId,
        string authorName,
        string authorRole
    ) =>
        Patch(
            ApiKNZTWorkingEnviroment,
            $"tmf-api/partyInteractionAPI/v4/partyInteraction/{reviewId}",
            X("youth", "videdevizor", selectedLanguage),
            Tree(
                ("status", status),
                ("interactionItem[0]." + item.Member, item.Value),
                ("interactionItem[0].reason", reason),
                ("interactionItem[0].note[0].text", text),
                ("relatedParty[0].id", authorId),
                ("relatedParty[0].name", authorName),
                ("relatedParty[0].role", authorRole)
            )
        );
}
