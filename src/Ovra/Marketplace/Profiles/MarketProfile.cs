using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Marketplace.Profiles;

/// <summary>Somebody's profile on the marketplace.</summary>
/// <param name="Contact">The number that buyers may call, beginning with 3556.</param>
/// <param name="IsContactPublic">The privacy indicator: false keeps the number private.</param>
public sealed record MarketProfile(
    string Id,
    string Name,
    string BirthDate,
    string Town,
    string Contact,
    bool IsContactPublic,
    string Picture
)
{
    public static MarketProfile None { get; } = new("", "", "", "", "", false, "");

    public Rating Rating { get; init; } = Rating.None;
    public string Initial => GeneralFunctions.Initial(Name);

    /// <summary>The indicator as requests and the store spell it.</summary>
    public string Privacy => IsContactPublic ? "true" : "false";

    public static MarketProfile From(Json record)
    {
        var holder = record["roles"]["holder"][0];
        var contact = holder["contactPoint"][0];
        Json Trait(string name) => GeneralFunctions.CharacteristicV2(record, name);
        return new(
            record["id"][0]["value"],
            holder["name"],
            holder["birthDate"]["date"],
            contact["postal"]["town"],
            holder["id"][0]["value"],
            contact["preferred"]["indicator"].Truth,
            holder["_links"][0]["self"]["href"]
        )
        {
            Rating = new(Figures.ReadMeasure(Trait("rating_score")) ?? 0, Figures.ReadWhole(Trait("rating_count")) ?? 0),
        };
    }

    /// <summary>The customer's own, as it was last read or saved; without a rating.</summary>
    public static MarketProfile Stored(PreferenceStore store) =>
        new(
            store.Text(Cons.MarketPlaceUserProfileID),
            store.Text(Cons.MarketPlaceUserName),
            store.Text(Cons.MarketPlaceUserBirthdate),
            store.Text(Cons.MarketPlaceUserLocation),
            store.Text(Cons.MarketPlaceUserMsisdn),
            ((Json)store.Text(Cons.MarketPlaceUserContactPrivacy)).Truth,
            store.Text(Cons.MarketPlaceUserImgUrl)
        );
}

/// <param name="Score">0 to 5.</param>
public sealed record Rating(decimal Score, int Count)
{
    public static Rating None { get; } = new(0, 0);

    /// <summary>How much of a row of stars is filled.</summary>
    public double Share => (double)Score / 5;
    public string ScoreText => Figures.Written(decimal.Round(Score, 1, MidpointRounding.AwayFromZero));
}
