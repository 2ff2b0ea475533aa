using System.Text.RegularExpressions;
using FluentIcons.Common;
using Ovra.Design.Controls;
using Ovra.Foundation.Records;
using Ovra.Values;

namespace Ovra.Bundles;

/// <summary>One thing that a bundle contains: "20 GB" of "Internet".</summary>
/// <param name="Kind">The catalogue's code for minutes, SMS or data.</param>
/// <param name="Amount">Without a limit, the word for that.</param>
public sealed partial record Allowance(string Kind, string Amount, string Name, bool IsUnlimited = false)
{
    /// <summary>Some catalogues write the number alone, and begin the name with its unit: "20" of "GB internet".</summary>
    public static Allowance Of(string kind, string amount, string name)
    {
        amount = RichText.Plain(amount);
        return IsNumber(amount) && UnitFirst().Match(RichText.Plain(name)) is { Success: true } split
            ? new(kind, $"{amount} {split.Groups[1].Value}", split.Groups[2].Value)
            : new(kind, amount, name);
    }

    /// <summary>The contents of a bundle. What has no limit and does not say what it is, is left out.</summary>
    public static IReadOnlyList<Allowance> In(OfferRecord bundle, ShopServices shop) =>
        [
            .. bundle
                .Components.Select(part =>
                    part.IsUnlimited
                        ? new(part.Type, shop.UnlimitedText, part.Name != "" ? part.Name : shop.ShopTexts["kuvo_kind_" + part.Type], true)
                        : Of(part.Type, part.Desc, part.Name)
                )
                .Where(allowance => allowance is { IsUnlimited: false } or { Name: not "" }),
        ];

    // As a row of a card. A number is read with what it counts.
    bool IsOneText => Amount == "" || IsNumber(Amount);
    public string Text =>
        IsUnlimited ? Name
        : IsOneText ? $"{Amount} {Name}".Trim()
        : Amount;
    public string Note => IsUnlimited || IsOneText ? "" : Name;
    public string Tag => IsUnlimited ? Amount : "";
    public Symbol Icon =>
        Kind switch
        {
            "tmDec" => Symbol.Call,
            "i" => Symbol.Chat,
            "vmDeck" => Symbol.Globe,
            _ when IsUnlimited => Symbol.Heart,
            _ => IsTime ? Symbol.Clock : Symbol.CheckmarkCircle,
        };

    /// <summary>How long the bundle lasts.</summary>
    public bool IsTime => Time().IsMatch(Amount);

    public ReceiptLine Line => new(Name, Amount);

    static bool IsNumber(string text) => Figures.ReadMeasure(text) != null;

    [GeneratedRegex(@"^(KB|MB|GB|TB|min|SMS)\s+(\S.*)$", RegexOptions.IgnoreCase)]
    private static partial Regex UnitFirst();

    [GeneratedRegex(@"^\d+ (ditë|javë|muaj|orë|days?|weeks?|months?|hours?)$", RegexOptions.IgnoreCase)]
    private static partial Regex Time();
}
