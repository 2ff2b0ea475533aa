/*
 * Lets marketplace traders rate each other, and lists, changes and answers those ratings. The
 * constructor registers the handlers, and all of them work on the review list of the shared
 * market. Rate adds a review, Change alters or removes one, and Record writes one out as a comment
 * with its reply, if there is one. Who may do what follows from Caller, the trader id of the
 * customer who calls.
 */
using System.Text.Json.Nodes;
using static Ovra.Operator.Marketplace.MarketRecords;

namespace Ovra.Operator.Marketplace;

/// <summary>Reviews of sellers. A comment is its author's to change, a reply the seller's.</summary>
sealed class ReviewDesk
{
    readonly LocalOperator local;

    public ReviewDesk(LocalOperator local)
    {
        this.local = local;
        // Reviews without a comment are dropped before paging, so that they leave no gaps in a
        // page. Record also needs this, as it takes the comment for granted.
        local.On(
            "prepareGetReviews",
            call =>
                Answer.Ok(
                    ListOf(
                        local
                            .Market()
                            .Reviews.Where(r => r.Seller == call["sellerId"] && r.Comment != null)
                            .OrderByDescending(r => r.At)
                            .Page(call)
                            .Select(r => Record(call, r))
                    )
                )
        );
        local.On("prepareRateUser", Rate);
        // The five requests share one handler, which goes by the content of the request and not by
        // its name.
        foreach (
            var change in (string[])
                ["prepareEditComment", "prepareDeleteComment", "prepareCreateReply", "prepareEditReply", "prepareDeleteReply"]
        )
            local.On(change, Change);
    }

    /// <summary>
    /// Null for a customer without a profile, which matches no author or seller in Change.
    /// </summary>
    string? Caller(Call call) => local.Market().TraderOf(call.Customer!)?.Id;

    /// <summary>
    /// Blank text gives null, and that has a meaning: a rating without a comment, or a comment or
    /// reply taken away.
    /// </summary>
    static Words? Said(JsonNode item) => $"{item["note"]![0]!["text"]}".Trim() is { Length: > 0 } text ? new(text, text) : null;

    /// <summary>A buyer has one opinion of a seller: a new one replaces the last.</summary>
    Answer Rate(Call call)
    {
        var market = local.Market();
        var seller = call["sellersId"];
        var item = call.Json!["interactionItem"]![0]!;
        if (Caller(call) is not { } author)
            return NoProfile(call);
        // The seller must exist, as the review keeps only the id.
        if (seller == author || market.Trader(seller) == null)
            return Answer.Refused(call.Say("Mund të vlerësosh vetëm shitës të tjerë.", "You can only rate other sellers."));
        if (!int.TryParse($"{item["attachment"]![0]!["size"]!["amount"]}", out var stars) || stars is < 1 or > 5)
            return Answer.Refused(call.Say("Zgjidh nga një deri në pesë yje.", "Please choose one to five stars."));
        // Comes after all the checks, so that a refused rating does not cost the author the
        // earlier one. The seller's reply goes with the old review, and the new one gets a new id.
        market.Reviews.RemoveAll(r => r.Seller == seller && r.Author == author);
        market.Reviews.Add(new(market.NewId("MPR"), seller, author, stars, local.Time.GetUtcNow()) { Comment = Said(item) });
        return Answer.With(201, new JsonObject());
    }

    Answer Change(Call call)
    {
        var reviews = local.Market().Reviews;
        var sent = call.Json!;
        var item = sent["interactionItem"]![0]!;
        var isReply = $"{item["reason"]}" == "reply";
        // An unknown review gets the same refusal as somebody else's.
        if (reviews.Find(r => r.Id == call["reviewId"]) is not { } review || Caller(call) != (isReply ? review.Seller : review.Author))
            return Answer.Refused(call.Say("Këtë vlerësim nuk mund ta ndryshosh.", "This review is not yours to change."), status: 403);
        // "archived" is looked at only for a comment and removes the whole review, with its stars
        // and reply. A reply goes when its text is blank; a comment blanked that way leaves its
        // stars counting.
        if (isReply)
        {
            review.Reply = Said(item);
            review.RepliedAt = local.Time.GetUtcNow();
        }
        else if ($"{sent["status"]}" == "archived")
            reviews.Remove(review);
        else
            review.Comment = Said(item);
        return Answer.Ok();
    }

    /// <summary>
    /// Runs for the caller, because the language and the right to write depend on who asks.
    /// </summary>
    JsonObject Record(Call call, Review review)
    {
        // The reason makes the ids differ within one review, as in MPR-1001-comment and
        // MPR-1001-reply. "write" marks what the caller wrote and may change.
        JsonObject Item(string reason, string author, DateTimeOffset at, Words text) =>
            new()
            {
                ["id"] = $"{review.Id}-{reason}",
                ["reason"] = reason,
                ["creationDate"] = local.Stamp(at),
                ["attachment"] = new JsonArray(new JsonObject { ["description"] = author == Caller(call) ? "write" : "read" }),
                ["note"] = new JsonArray(new JsonObject { ["text"] = call.Say(text) }),
                ["relatedParty"] = new JsonArray(new JsonObject { ["id"] = author, ["name"] = local.Market().Trader(author)?.Name }),
            };
        var comment = Item("comment", review.Author, review.At, review.Comment!);
        // The stars belong to the comment, so the reply has no size.
        comment["attachment"]![0]!["size"] = new JsonObject { ["amount"] = $"{review.Stars}" };
        List<JsonNode> items = [comment];
        if (review.Reply is { } reply)
            items.Add(Item("reply", review.Seller, review.RepliedAt, reply));
        return new JsonObject
        {
            ["id"] = review.Id,
            ["status"] = "posted",
            ["interactionItem"] = ListOf(items),
        };
    }
}
