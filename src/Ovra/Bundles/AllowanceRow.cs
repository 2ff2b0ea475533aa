using FluentIcons.Common;

namespace Ovra.Bundles;

/// <summary>One thing that a bundle contains.</summary>
/// <param name="Kind">The catalogue's code for minutes, SMS or data.</param>
/// <param name="Tag">Stands out at the row's end: "unlimited".</param>
public sealed record AllowanceRow(string Kind, string Text, string Note = "", string Tag = "")
{
    public Symbol Icon =>
        Kind switch
        {
            "tmDec" => Symbol.Call,
            "i" => Symbol.Chat,
            "vmDeck" => Symbol.Globe,
            _ => Tag != "" ? Symbol.Heart : Symbol.CheckmarkCircle,
        };
}
