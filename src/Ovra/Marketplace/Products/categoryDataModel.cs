using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Texts;

namespace Ovra.Marketplace.Products;

/// <summary>A category of the market with its sub-categories.</summary>
/// <param name="SubCatInfo">Ids with their names, in the order in which a picker shows them.</param>
public sealed record categoryDataModel(string CategoryName, string CategoryId, IReadOnlyList<KeyValuePair<string, string>> SubCatInfo)
{
    /// <summary>The address of its tile's picture.</summary>
    public string Icon { get; init; } = "";

    /// <summary>The whole market, then each category that is open.</summary>
    public static IReadOnlyList<categoryDataModel> From(Json categories, SplashReader reader)
    {
        var texts = reader.Page("videdEvizor");
        return
        [
            new(texts["videdevizor_category"], "all", []),
            .. from category in categories
            where category["status"].Text.Equals("active", StringComparison.OrdinalIgnoreCase)
            let id = category["id"][0]["value"].Text
            // The first choice is the category as a whole.
            select new categoryDataModel(
                category["name"],
                id,
                [
                    new(id, texts["videdevizor_subcategory"]),
                    .. category["parts"]["lineItem"].Select(s => KeyValuePair.Create(s["id"][0]["value"].Text, s["name"].Text)),
                ]
            )
            {
                Icon = GeneralFunctions.getStringFromCharacteristicsValueForObject(category, "iconUrl"),
            },
        ];
    }
}
