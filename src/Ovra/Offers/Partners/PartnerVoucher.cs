/*
 * Wraps a backend record and reads its fields by path whenever a property is asked for, keeping no
 * values of its own. ListOf turns a reply into such wrappers, one for each element and in the same
 * order.
 */
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Values;

namespace Ovra.Offers.Partners;

/// <summary>The one record in which deals, partners, categories and coupon types come.</summary>
public sealed class PartnerVoucher(Json record)
{
    /// <summary>
    /// The wrapped record itself, not a copy: whoever wants to change it for a request must copy it
    /// first, as ZonkiCtrl does.
    /// </summary>
    public Json Record => record;
    public string Id => record["id"][0]["value"];
    public string Name => record["name"];
    public string Description => record["desc"];
    public string Type => record["type"];
    /// <summary>
    /// Any status other than exactly "favorite" counts as not liked.
    /// </summary>
    public bool IsFavorite => record["status"] == "favorite";

    /// <summary>A partner's key to its coupon types.</summary>
    public string Category => record["category"][0]["value"];
    public string Picture => GeneralFunctions.getStringFromCharacteristicsValueForObject(record, "imageURL");
    public string Icon => GeneralFunctions.getStringFromCharacteristicsValueForObject(record, "iconURL");
    /// <summary>
    /// The name alone is not enough; the characteristic must also carry a value.
    /// </summary>
    public bool HasRibbon =>
        record["parts"]["specification"]["characteristicsValue"].Any(c => c["characteristicName"] == "ribbon" && c["value"].Exists);

    Json Offers => record["parts"]["productOffering"];
    public int OfferCount => Offers.Count;
    public string FirstOffer => Offers[0]["desc"];
    public string LastOffer => Offers[Offers.Count - 1]["desc"];

    /// <summary>The last day of each offer.</summary>
    public IReadOnlyList<string> Validities => [.. Offers.Select(o => Days.Shown(o["toDate"]["date"]))];

    public static IReadOnlyList<PartnerVoucher> ListOf(Json reply) => [.. reply.Select(v => new PartnerVoucher(v))];
}
