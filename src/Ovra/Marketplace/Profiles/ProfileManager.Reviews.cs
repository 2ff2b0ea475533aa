/*
 * Gives the customer's own page its side of the reviews: the buttons a row gets and the requests
 * behind them. TraderPage calls AddCommentAndReplyClone for a listed review while it builds the
 * row. The listeners set there end in ChangeReview, which sends the request and, once it succeeds,
 * reads the reviews again.
 */
using Ovra.Backend;
using Ovra.Foundation.Requesting;
using Ovra.Marketplace.Reviews;

namespace Ovra.Marketplace.Profiles;

// What buyers have written about the customer, who may answer each of them once.
partial class ProfileManager
{
    protected override string Role => "seller";
    protected override Handling ReadingReviews => Handling.Quiet;

    protected override void ReviewWasSkipped(WebRequest request, WebReply reply) =>
        Market.Log.Write(nameof(ProfileManager), "Incorrect Comment Type");

    protected override void AddCommentAndReplyClone(reviewElementMngr row)
    {
        var review = row.Review;
        if (review.Comment.IsWritable)
            row.setDeleteCommentButtonListener(() => AskToDelete(() => deleteCommentOperation(review)));
        // A review without a reply offers to create one. An existing reply gets its buttons only
        // if the backend marks it as writable.
        if (!row.hasReply)
            row.setCreateReplyButtonListener(text => replyToComment(review, text));
        else if (review.Reply.IsWritable)
        {
            row.setSaveEditedReplyButtonListener(text => editReply(review, text));
            row.setDeleteReplyButtonListener(() => AskToDelete(() => deleteReply(review)));
        }
    }

    Task replyToComment(Review review, string reply) => ChangeReview(Http.prepareCreateReply(review.Id, reply, Own.Id, Own.Name, Role));

    /// <summary>
    /// The reply's own AuthorId goes along here, while a new reply is sent under Own.Id.
    /// </summary>
    Task editReply(Review review, string editedReply) =>
        ChangeReview(Http.prepareEditReply(review.Id, review.FirstReply.Id, editedReply, review.FirstReply.AuthorId, Own.Name, Role));

    Task deleteReply(Review review) =>
        ChangeReview(Http.prepareDeleteReply(review.Id, review.FirstReply.Id, review.FirstReply.AuthorId, Own.Name, Role));
}
