using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;

namespace Ovra.Backend;

/// <summary>
/// Path and query of a request, written as an interpolated text: what stands in it is sent as written, what is inserted
/// is percent-encoded. A plain text does not convert to it, so nothing gets in unencoded.
/// </summary>
[InterpolatedStringHandler]
public readonly struct Address(int literalLength, int formattedCount)
{
    readonly StringBuilder text = new(literalLength + 16 * formattedCount);

    public void AppendLiteral(string part) => text.Append(part);

    public void AppendFormatted(string? value) =>
        text.Append(value is "." or ".." ? value.Replace(".", "%2E") : Uri.EscapeDataString(value ?? ""));

    public void AppendFormatted(int value) => text.Append(value.ToString(CultureInfo.InvariantCulture));

    public override string ToString() => text.ToString();
}
