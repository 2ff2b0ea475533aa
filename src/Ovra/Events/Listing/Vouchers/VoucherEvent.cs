/*
 * Reads a voucher event out of its JSON record. Plain fields come straight from the record, while
 * Value and Entry look up characteristics by name. Apart from Facts, the values are read again on
 * each access.
 */
using Ovra.Engine;
using Ovra.Values;
using static Ovra.Foundation.GeneralFunctions;

namespace Ovra.Events.Listing.Vouchers;

/// <summary>An event as the voucher service tells it, with the customer's own coupon for it. Type and states are in lower case.</summary>
public sealed class VoucherEvent(Json record, TimeProvider time)
{
    public string Id => record["id"][0]["value"];
    public string Type => record["type"].Text.ToLowerInvariant();
    public string State => record["status"].Text.ToLowerInvariant();

    /// <summary>
    /// Built once and kept, so the shown date is not worked out again later.
    /// </summary>
    public EventFacts Facts =>
        field ??= new(record["name"], Days.Shown(record["lastActivityDate"]["value"], time), Value("imgUrl"))
        {
            Place = Value("location"),
            Text = record["parts"]["specification"]["desc"],
        };

    /// <summary>Null for a customer without a coupon.</summary>
    public string? CouponState => Coupons.Count > 0 ? Coupons[0]["status"].Text.ToLowerInvariant() : null;
    /// <summary>
    /// Reads the first coupon without checking for one; CouponState tells whether it exists.
    /// </summary>
    public string CouponCode => Coupons[0]["id"][0]["value"];

    public string StatusLabel => Value("clientStatus");
    public string WonOrLostText => Entry("clientStatus")["description"];
    public bool NeedsEmail => Value("emailRequired") == "1";
    public string Winners => Value("winners");
    public string Terms => Value("termsAndConditions");
    public IReadOnlyList<string> Photos => getListStringFromCharacteristicsValueForObject(record, "postEventImage");
    public Json Redirect => Entry("redirectEvent");

    Json Coupons => record["parts"]["productOffering"];

    string Value(string name) => getStringFromCharacteristicsValueForObject(record, name);

    /// <summary>
    /// The lookup takes an array and an index, so the single record is wrapped and read at 0.
    /// </summary>
    Json Entry(string name) => getObjectFromCharacteristicsWhereAtribute(0, Json.Array(record), "characteristicName", name);
}
