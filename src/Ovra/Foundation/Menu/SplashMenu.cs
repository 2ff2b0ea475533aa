using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Foundation.Menu;

/// <summary>
/// The remote menu that tiles, bars and buttons are made of: the document has one for each kind of customer.
/// </summary>
public sealed class SplashMenu(SplashReader reader, PreferenceStore store)
{
    Json Records =>
        reader.ramSplash[
            store.Line switch
            {
                { ChoosesHowToPay: true } => "menu_hybrid",
                { HasBill: true } => "menu_postpaid",
                _ => "menu",
            }
        ];

    /// <summary>All records for this customer, as they stand in the document; none when it has no such menu.</summary>
    public IEnumerable<SplashMenuItem> Items => SplashMenuItem.From(Records);

    /// <summary>The menu as one text: two that are equal look the same.</summary>
    public string Written => Records.Write();
}

/// <summary>One record of the menu. What its texts mean depends on its type.</summary>
public sealed class SplashMenuItem(Json record)
{
    readonly Json written = record["order"];

    public string type => record["type"];
    public string key => record["key"];
    public string value => record["value"];
    public string name => record["name"];
    public string text => record["text"];
    public long order => written.Place;

    /// <summary>The order as it is written, by which some decorations find their tile.</summary>
    public string OrderText => written;
    public IEnumerable<SplashMenuItem> subItems => From(record["subItems"]);

    internal static IEnumerable<SplashMenuItem> From(Json list) =>
        list.Kind == JsonKind.Array ? list.Select(r => new SplashMenuItem(r)) : [];

    /// <summary>A countdown belongs to the tiles with the same order, where the number 2 and the text "2" differ.</summary>
    public bool HasOrderOf(SplashMenuItem other) =>
        written.Kind == other.written.Kind
        && (written.Kind == JsonKind.Number ? written.Number == other.written.Number : written.Text == other.written.Text);
}

public static class SplashMenuItems
{
    /// <summary>The records of these types in ascending order; those with the same one stay as the document has them.</summary>
    public static IReadOnlyList<SplashMenuItem> InOrder(this IEnumerable<SplashMenuItem> items, params string[] types) =>
        [.. items.Where(i => types.Contains(i.type)).OrderBy(i => i.order)];
}
