using Ovra.Engine;
using Ovra.Values;

namespace Ovra.Marketplace.Reviews;

/// <summary>A buyer's comment on a seller, perhaps with the seller's reply. Of several of a kind the last one is shown, and the first one changed.</summary>
public sealed class Review(Json record)
{
    public string Id => record["id"];
    public bool IsPosted => record["status"] == "posted";

    /// <summary>Posted, and whole enough to be shown.</summary>
    public bool IsListed => IsPosted && Comment.Stars != null;

    public ReviewItem Comment => new(Items("comment").LastOrDefault(Json.Missing));
    public ReviewItem Reply => new(Items("reply").LastOrDefault(Json.Missing));
    public ReviewItem FirstComment => new(Items("comment").FirstOrDefault(Json.Missing));
    public ReviewItem FirstReply => new(Items("reply").FirstOrDefault(Json.Missing));

    IEnumerable<Json> Items(string reason) => record["interactionItem"].Where(item => item["reason"] == reason);
}

/// <summary>A comment or a reply.</summary>
public sealed class ReviewItem(Json item)
{
    public bool Exists => item.Exists;
    public string Id => item["id"];
    public string Date => item["creationDate"];
    public string Text => item["note"][0]["text"];
    public string Author => item["relatedParty"][0]["name"];
    public string AuthorId => item["relatedParty"][0]["id"];

    /// <summary>Null for what is no number.</summary>
    public double? Stars => (double?)Figures.ReadMeasure(item["attachment"][0]["size"]["amount"]);

    /// <summary>The backend lets the customer change it.</summary>
    public bool IsWritable => item["attachment"][0]["description"] == "write";
}
