using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Texts;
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

/// <summary>A value with its unit: a price, an allowance, a validity.</summary>
public sealed record Amount(string Value, string Unit)
{
    /// <summary>Of data, minutes or days. Numbers read in their shortest form: 500.0 is 500.</summary>
    public static Amount Of(Json value, Json unit) =>
        new(value.Kind == JsonKind.Number && Figures.ReadMeasure(value) is { } figure ? Figures.Written(figure) : value.Text, unit);

    /// <summary>Of money, read as the order for it reads it.</summary>
    public static Amount OfMoney(Json value, Json unit) => new(TextHelperTools.getPriceInCommaSeparated(value), unit);

    public override string ToString() => $"{Value} {Unit}".Trim();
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
    public abstract Amount Validity { get; }
    public abstract Amount Price { get; }

    /// <summary>What it costs on loan, and the fee in that; null without a loan price.</summary>
    public abstract (Amount Price, Amount Fee)? Loan { get; }
    public abstract IEnumerable<(string Name, Amount Amount)> Allowances { get; }
    public abstract IEnumerable<string> PaymentMethods { get; }

    /// <summary>The list of values of each characteristic with this name.</summary>
    protected abstract IEnumerable<Json> Characteristics(string name);

    /// <summary>The first value of each characteristic with this name.</summary>
    public IEnumerable<string> Values(string name) => Characteristics(name).Select(values => values[0]["value"].Text);

    public IReadOnlyList<ReceiptLine> Lines => [.. Allowances.Select(a => new ReceiptLine(a.Name, a.Amount.ToString()))];

    protected static Json Last(Json list, string member, string kind) => list.LastOrDefault(entry => entry[member] == kind) ?? Json.Missing;

    protected static IEnumerable<string> Texts(Json? values) => (values ?? Json.Missing).Select(v => v["value"].Text);
}

public sealed class CatalogueOffer(Json record) : PortfolioOffer(record)
{
    public override PackageType Type => PackageType.standard;
    public override IEnumerable<string> Categories =>
        Record["category"].Where(c => c["categoryType"] == "category").Select(c => c["id"].Text);
    public override string Description => Record["description"];
    public override Amount Validity => Amount.Of(Duration["amount"], Duration["unit"]);
    public override Amount Price => Money(Priced("final")["price"]);
    public override (Amount, Amount)? Loan =>
        Priced("loan") is { Exists: true } loan ? (Money(loan["price"]), Money(loan["tax"][0]["taxAmount"])) : null;
    public override IEnumerable<string> PaymentMethods => Texts(Characteristics("payment_methods").FirstOrDefault());

    public override IEnumerable<(string, Amount)> Allowances =>
        from relation in Record["digitalProductOfferingRelationship"]
        let part = relation["digitalProductOffering"]
        select (part["description"].Text, Amount.Of(LastValue(part, "amount"), LastValue(part, "unit")));

    protected override IEnumerable<Json> Characteristics(string name) => Named(Record, name);

    Json Duration => Record["digitalTerm"][0]["duration"];

    Json Priced(string type) => Last(Record["digitalProductOfferingPrice"], "priceType", type);

    static Amount Money(Json price) => Amount.OfMoney(price["value"], price["unit"]);

    static Json LastValue(Json offer, string name) => Named(offer, name).LastOrDefault()?[0]["value"] ?? Json.Missing;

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
    public override Amount Validity => Amount.Of(Duration["amount"], Duration["units"]);
    public override Amount Price => Money(Priced("final"));
    public override (Amount, Amount)? Loan =>
        Priced("loan") is { Exists: true } loan ? (Money(loan), Amount.OfMoney(loan["taxRate"], loan["taxIncludedAmount"]["unit"])) : null;
    public override IEnumerable<string> PaymentMethods => Texts(Characteristics("payment_methods").LastOrDefault());

    public override IEnumerable<(string, Amount)> Allowances =>
        from product in Offering["product"]
        let values = product["productCharacteristic"]
        select (product["name"].Text, Amount.Of(Last(values, "name", "amount")["value"], Last(values, "name", "unit")["value"]));

    protected override IEnumerable<Json> Characteristics(string name) =>
        Offering["productSpecification"]
            ["productSpecCharacteristic"]
            .Where(c => c["name"] == name)
            .Select(c => c["productSpecCharacteristicValue"]);

    Json Offering => Record["item"][0]["offering"];
    Json Duration => Offering["productTerm"][0]["duration"];

    Json Priced(string type) => Last(Offering["productPrice"], "priceType", type)["price"];

    static Amount Money(Json price) => Amount.OfMoney(price["taxIncludedAmount"]["value"], price["taxIncludedAmount"]["unit"]);
}
