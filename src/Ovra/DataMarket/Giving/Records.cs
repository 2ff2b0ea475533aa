using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.DataMarket.Giving;

/// <summary>How many bundles have been given in a day or a month, of how many that may be.</summary>
public sealed class TransferLimit
{
    public TransferLimit(Json record)
    {
        Name = record["name"];
        Use = record["desc"];
        if (Use.Split('/') is not [var used, var limit, ..])
            return;
        if (Figures.ReadWhole(used) is { } given && Figures.ReadWhole(limit) is { } allowed)
            Fill = allowed > 0 ? Math.Clamp((double)given / allowed, 0, 1) : 1;
    }

    public string Name { get; }

    /// <summary>"1/3"</summary>
    public string Use { get; }

    /// <summary>From 0 to 1; full where nothing may be given. Null where the text does not tell.</summary>
    public double? Fill { get; }
}

/// <param name="sent">What stands before the time.</param>
public sealed class PastTransfer(Json entry, string sent, TimeProvider time)
{
    public string Bundle { get; } = entry["parts"]["productOffering"][0]["name"];
    public string Receiver { get; } = entry["roles"]["receiver"]["id"][0]["value"];
    public string Time { get; } = $"{sent} {Days.Shown(entry["created"]["value"], time)}";
    public string Description { get; } = entry["desc"];

    /// <summary>It left this line; the others came to it.</summary>
    public bool IsExit { get; } = entry["parts"]["triggeredBy"]["type"] == "exit";
}

/// <summary>Something bought or sold, with its amount of KCoins, or given, with its receiver.</summary>
public sealed class PastProduct(Json entry, string kind, TimeProvider time)
{
    public string Name { get; } = entry["name"];
    public string Date { get; } = Days.Shown(entry["lastActivityDate"]["value"], time);
    public bool WasGiven => kind == ProductHistory.Transferred;
    public string Receiver { get; } = entry["roles"]["receiver"]["id"][0]["value"];
    public string Coins { get; } = TextHelperTools.getPriceInCommaSeparated(entry["details"]["adjustmentAmount"]["value"]);
}
