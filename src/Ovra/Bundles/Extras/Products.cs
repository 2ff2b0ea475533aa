/*
 * Gives catalogue records readable properties and groups them into tiles. ExtraProduct looks its
 * values up in the Json record at each access, and ExtraCategory hands itself to the open callback
 * when its tile is pressed.
 */
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Records;

namespace Ovra.Bundles.Extras;

/// <summary>A bundle of the self-care catalogue.</summary>
public abstract record ExtraProduct(Json Record)
{
    /// <summary>
    /// Only the first category counts. Static, so that records can be sorted out before a product
    /// is made of them.
    /// </summary>
    public static string CategoryOf(Json record) => record["categories"][0]["$"];

    public string Id => Record["ids"][0]["$"];
    public string CategoryId => CategoryOf(Record);
    public string Title => Record["name"]["$"];
    public string Description => Record["desc"]["$"];
    public Quantity Price => Quantity.Price(Record["parts"]["price"]["final-price"]["$"], Record["parts"]["price"]["unit-of-measure"]["$"]);

    /// <summary>The backend's word on whether this customer can pay for it.</summary>
    public string Eligibility => Record["type"]["$"].Text.ToLowerInvariant();

    /// <summary>
    /// Evaluated anew by each enumeration; copy it where a fixed list is needed.
    /// </summary>
    public IEnumerable<Allowance> Details =>
        Record["parts"]
            ["product-offering-catalogues"]
            .Select(line => Allowance.Of(kind: line["type"]["$"], amount: line["desc"]["$"], name: line["name"]["$"]));
}

/// <summary>Roaming or add-ons, as a tile.</summary>
/// <param name="word">Stands behind the number of its products.</param>
public sealed partial class ExtraCategory(
    string name,
    bool isRoaming,
    IReadOnlyList<ExtraProduct> products,
    string word,
    Action<ExtraCategory> open
)
{
    public string Name => name;
    public bool IsRoaming => isRoaming;
    public IReadOnlyList<ExtraProduct> Products => products;
    public string CountLine => $"{products.Count} {word}";
    public string Id => isRoaming ? "RoamingTile" : "AddOnTile";

    /// <summary>
    /// An empty tile must stay shut, because the detail page reads the first product at once and
    /// would throw.
    /// </summary>
    bool HasProducts => products.Count > 0;

    [RelayCommand(CanExecute = nameof(HasProducts))]
    void Open() => open(this);
}
