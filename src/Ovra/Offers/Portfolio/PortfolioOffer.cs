/*
 * Reads offers out of the backend's JSON and gives cards and panels one set of properties,
 * whichever kind of record lies beneath. The abstract base keeps the record and the shared
 * helpers, while two sealed classes know where each shape keeps its prices, terms and
 * characteristics. Nothing is parsed at construction: a property walks the record again whenever
 * it is read. A lookup without a match yields Json.Missing rather than null, so further lookups
 * chain without checks. The controller groups the offers by Categories, and Record goes back to
 * the backend with an order.
 */
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Values;

namespace Ovra.Offers.Portfolio;

/// <summary>An offer of the catalogue, or one picked for this customer.</summary>
public enum PackageType
{
    standard,
    recommendation,
}

/// <summary>Which list the tapped card stood in: the congratulations differ.</summary>
public enum PackageVisualTypeType
{
    extra,
    cvmBundle,
    bundle,
    ovraBite,
    unlimited,
}

/// <summary>An offer of the portfolio. The backend writes its two kinds in two shapes; cards and panels see one.</summary>
public abstract class PortfolioOffer(Json record)
{
    public Json Record => record;
    public string Id => record["id"];
    public string Name => record["name"];

    public abstract PackageType Type { get; }

    /// <summary>The ids that say on which panels it stands.</summary>
    public abstract IEnumerable<string> Categories { get; }
    public abstract string Description { get; }
    public abstract Quantity Validity { get; }
    public abstract Quantity Price { get; }

    /// <summary>What it costs on loan, and the fee in that; null without a loan price.</summary>
    public abstract (Quantity Price, Quantity Fee)? Loan { get; }
    public abstract IEnumerable<(string Name, Quantity Amount)> Allowances { get; }
    public abstract IEnumerable<string> PaymentMethods { get; }

    /// <summary>The list of values of each characteristic with this name.</summary>
    protected abstract IEnumerable<Json> Characteristics(string name);

    /// <summary>The first value of each characteristic with this name.</summary>
    public IEnumerable<string> Values(string name) => Characteristics(name).Select(values => values[0]["value"].Text);

    /// <summary>
    /// Builds a new list at each read, one line for each allowance in the order of the record.
    /// </summary>
    public IReadOnlyList<ReceiptLine> Lines => [.. Allowances.Select(a => new ReceiptLine(a.Name, a.Amount.ToString()))];

    /// <summary>Data, minutes or days. Numbers read in their shortest form: 500.0 is 500.</summary>
    protected static Quantity Measured(Json value, Json unit)
    {
        var measure = Quantity.Measured(value, unit);
        // Only a JSON number is rewritten from its Figure. A value sent as text keeps its own
        // spelling, and so does one without a Figure.
        return value.Kind == JsonKind.Number && measure.Figure is { } figure ? measure with { Amount = Figures.Written(figure) } : measure;
    }

    /// <summary>
    /// The last match wins: of two entries with the kind "final", the later one counts.
    /// </summary>
    protected static Json Last(Json list, string member, string kind) => list.LastOrDefault(entry => entry[member] == kind) ?? Json.Missing;

    /// <summary>
    /// Takes the value list of one characteristic, so a list holding "airtime" and "loan" gives
    /// those two texts. Null, when the characteristic is absent, is read as Json.Missing.
    /// </summary>
    protected static IEnumerable<string> Texts(Json? values) => (values ?? Json.Missing).Select(v => v["value"].Text);
}

public sealed class CatalogueOffer(Json record) : PortfolioOffer(record)
{
    public override PackageType Type => PackageType.standard;
    public override IEnumerable<string> Categories =>
        Record["category"].Where(c => c["categoryType"] == "category").Select(c => c["id"].Text);
    public override string Description => Record["description"];
    public override Quantity Validity => Measured(Duration["amount"], Duration["unit"]);
    public override Quantity Price => Money(Priced("final")["price"]);
    /// <summary>
    /// The fee is the taxAmount of the first tax entry. Exists tells an offer without a loan entry,
    /// which gives null, from one that has it.
    /// </summary>
    public override (Quantity, Quantity)? Loan =>
        Priced("loan") is { Exists: true } loan ? (Money(loan["price"]), Money(loan["tax"][0]["taxAmount"])) : null;
    public override IEnumerable<string> PaymentMethods => Texts(Characteristics("payment_methods").FirstOrDefault());

    /// <summary>
    /// Each related offering is one allowance: its description is the label, and amount and unit
    /// come from two separate characteristics of that part.
    /// </summary>
    public override IEnumerable<(string, Quantity)> Allowances =>
        from relation in Record["digitalProductOfferingRelationship"]
        let part = relation["digitalProductOffering"]
        select (part["description"].Text, Measured(LastValue(part, "amount"), LastValue(part, "unit")));

    protected override IEnumerable<Json> Characteristics(string name) => Named(Record, name);

    Json Duration => Record["digitalTerm"][0]["duration"];

    /// <summary>
    /// Returns the whole entry and not just its price, because Loan also needs the tax that stands
    /// beside it.
    /// </summary>
    Json Priced(string type) => Last(Record["digitalProductOfferingPrice"], "priceType", type);

    static Quantity Money(Json price) => Quantity.Price(price["value"], price["unit"]);

    /// <summary>
    /// Takes the last characteristic with this name and the first value in it. If there is none,
    /// the null-conditional lookup ends early and gives Json.Missing.
    /// </summary>
    static Json LastValue(Json offer, string name) => Named(offer, name).LastOrDefault()?[0]["value"] ?? Json.Missing;

    /// <summary>
    /// Serves the offer itself and its related parts, since both are read along the same path.
    /// </summary>
    static IEnumerable<Json> Named(Json offer, string name) =>
        offer["digitalProductOfferingSpecification"]
            ["digitalCharacteristic"]
            .Where(c => c["name"] == name)
            .Select(c => c["digitalCharacteristicValue"]);
}

public sealed class PersonalOffer(Json record) : PortfolioOffer(record)
{
    public override PackageType Type => PackageType.recommendation;
    public override IEnumerable<string> Categories =>
        Record["item"][0]["category"].Where(c => c["@referredType"] == "category").Select(c => c["id"].Text);
    public override string Description => Offering["productSpecification"]["description"];
    public override Quantity Validity => Measured(Duration["amount"], Duration["units"]);
    public override Quantity Price => Money(Priced("final"));
    /// <summary>
    /// Here Priced has already stepped into the price, so Exists tests that inner object. The fee
    /// pairs taxRate with the unit of the loan price.
    /// </summary>
    public override (Quantity, Quantity)? Loan =>
        Priced("loan") is { Exists: true } loan ? (Money(loan), Quantity.Price(loan["taxRate"], loan["taxIncludedAmount"]["unit"])) : null;
    public override IEnumerable<string> PaymentMethods => Texts(Characteristics("payment_methods").LastOrDefault());

    /// <summary>
    /// Each product is one allowance; its amount and unit are found by name in a single list, where
    /// the last entry of a name counts.
    /// </summary>
    public override IEnumerable<(string, Quantity)> Allowances =>
        from product in Offering["product"]
        let values = product["productCharacteristic"]
        select (product["name"].Text, Measured(Last(values, "name", "amount")["value"], Last(values, "name", "unit")["value"]));

    protected override IEnumerable<Json> Characteristics(string name) =>
        Offering["productSpecification"]
            ["productSpecCharacteristic"]
            .Where(c => c["name"] == name)
            .Select(c => c["productSpecCharacteristicValue"]);

    /// <summary>
    /// Only the first item of the recommendation is read, here as in Categories.
    /// </summary>
    Json Offering => Record["item"][0]["offering"];
    Json Duration => Offering["productTerm"][0]["duration"];

    Json Priced(string type) => Last(Offering["productPrice"], "priceType", type)["price"];

    static Quantity Money(Json price) => Quantity.Price(price["taxIncludedAmount"]["value"], price["taxIncludedAmount"]["unit"]);
}
