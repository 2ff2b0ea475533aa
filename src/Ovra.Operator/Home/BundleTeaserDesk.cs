/*
 * Answers two home screen requests with a JSON list that holds one bundle offer or none. Both
 * handlers are registered in the constructor and build their offer from Part and Offer on each
 * request. An empty list is still an answer: null would make the operator try other desks and in
 * the end refuse the request.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Home;

/// <summary>What the home screen advertises of the bundle shop: a personal offer for lines that run low, else the most sold pair.</summary>
sealed class BundleTeaserDesk
{
    /// <summary>
    /// The bound is exclusive: a line with exactly 5120 left gets an empty list.
    /// </summary>
    const int LowMb = 5120;

    public BundleTeaserDesk(LocalOperator local)
    {
        local.On("prepareGetKUVOSpecialOffer", call => Answer.Ok(call.Customer!.DataLeft < LowMb ? new JsonArray(Special(call)) : []));
        // The pair is matched in this order only; the same two packages swapped give an empty
        // list.
        local.On("prepareGetKUVOProductsRequest", call => Answer.Ok(call["package1"] == "KUVO-MIN-500-W" && call["package2"] == "KUVO-GB-10-W" ? new JsonArray(MostSold(call)) : []));
    }

    static JsonObject Special(Call call) => Offer("KUVO-SPECIAL-10", original: 800, final: 600,
        Part("vmDec", "internet", "10", "GB"),
        Part("tmDec", "minutes", "500", call.Say("minuta", "minutes")),
        Part("i", "sms", "200", "SMS"),
        Part("bonus", "internetbonus", "2", "GB"));

    static JsonObject MostSold(Call call) => Offer("KUVO-500-10-W", original: 700, final: 700,
        Part("tmDec", "minutes", "500", call.Say("minuta", "minutes")),
        Part("i", "sms", "200", "SMS"),
        // The first entry of this kind names the package, the second what is in it.
        Part("vmDeck", "package", "10 GB", ""),
        Part("vmDeck", "internet", "10", "GB"));

    static JsonObject Part(string type, string id, string desc, string name) => new() { ["type"] = type, ["id"] = Records.Id(id), ["desc"] = desc, ["name"] = name };

    /// <summary>
    /// Builds new nodes each time, because a JsonNode can have only one parent. The discount is
    /// derived from the two prices: 800 and 600 give 200, while 700 and 700 give 0.
    /// </summary>
    static JsonObject Offer(string id, int original, int final, params JsonNode[] parts) => new()
    {
        ["id"] = Records.Id(id),
        ["parts"] = new JsonObject
        {
            ["productOfferingCatalogue"] = new JsonArray(parts),
            ["price"] = new JsonArray(new JsonObject
            {
                ["originalPrice"] = new JsonObject { ["value"] = original, ["currencyId"] = "ALL" },
                ["finalPrice"] = new JsonObject { ["value"] = final, ["currencyId"] = "ALL" },
                ["unitOfMeasure"] = "ALL",
                ["priceValue"] = new JsonObject { ["discountPrice"] = new JsonObject { ["value"] = original - final } },
            }),
        },
    };
}
