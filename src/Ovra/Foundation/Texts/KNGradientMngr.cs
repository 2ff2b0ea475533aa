/*
 * Paints a Border with a gradient kept as a text of the page: Base64 around JSON with colours,
 * alphas and an angle. On attaching, the text is looked up, decoded and turned into a brush.
 * LoadGradientFromJSON merges the two lists of stops into one, with Between working out the values
 * that a list lacks at a position.
 */
using System.Text;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Ovra.Engine;

namespace Ovra.Foundation.Texts;

/// <summary>An area with a gradient that the document describes.</summary>
public class KNGradientMngr : Border
{
    protected override Type StyleKeyOverride => typeof(Border);

    /// <summary>The page.</summary>
    public string key { get; set; } = "";
    public string subkey { get; set; } = "";

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        // Read only on attaching, so both names must be set before. A text without a gradient
        // leaves the background as it was.
        if (key != "" && subkey != "")
            Background = LoadGradientFromBase64(Splash.Text(this, key, subkey)) ?? Background;
    }

    /// <summary>Null for a text that describes no gradient.</summary>
    public static LinearGradientBrush? LoadGradientFromBase64(string value)
    {
        // Base64 decodes to fewer bytes than it has characters, so this is always large enough.
        var bytes = new byte[value.Length];
        return
            Convert.TryFromBase64String(value, bytes, out var length)
            && Json.Read(Encoding.UTF8.GetString(bytes, 0, length)) is { Exists: true } gradient
            ? LoadGradientFromJSON(gradient)
            : null;
    }

    /// <summary>
    /// Colours and transparency run separately, so there is a stop wherever either has one. At 0 degrees it runs to the right,
    /// at 90 upwards.
    /// </summary>
    public static LinearGradientBrush LoadGradientFromJSON(Json gradient)
    {
        // Between relies on ascending positions, hence the sorting of both lists.
        var colours = gradient["colors"]
            .Select(c => (At: (double)c["position"].Number, Value: Parse(c["color"])))
            .OrderBy(c => c.At)
            .ToList();
        var alphas = gradient["alphas"]
            .Select(a => (At: (double)a["position"].Number, Value: (double)a["alpha"].Number))
            .OrderBy(a => a.At)
            .ToList();

        var angle = (double)gradient["angle"].Number * Math.PI / 180;
        // The vertical part is negated because relative points count downwards. Reach stretches
        // the line to the edges: 90 degrees runs from (0.5, 1) to (0.5, 0), 45 degrees from corner
        // (0, 1) to corner (1, 0).
        var (x, y) = (Math.Cos(angle), -Math.Sin(angle));
        var reach = (Math.Abs(x) + Math.Abs(y)) / 2;
        var brush = new LinearGradientBrush
        {
            StartPoint = new(0.5 - x * reach, 0.5 - y * reach, RelativeUnit.Relative),
            EndPoint = new(0.5 + x * reach, 0.5 + y * reach, RelativeUnit.Relative),
        };
        foreach (var at in colours.Select(c => c.At).Concat(alphas.Select(a => a.At)).Distinct().Order())
        {
            double Part(Func<Color, byte> part) => Between(colours.ConvertAll(c => (c.At, (double)part(c.Value))), at, 0);
            // The colour's own transparency counts too: 255 with an alpha of 0.5 gives 127.
            // Without alphas the factor is 1.
            var alpha = Part(c => c.A) * Between(alphas, at, 1);
            brush.GradientStops.Add(new(Color.FromArgb((byte)alpha, (byte)Part(c => c.R), (byte)Part(c => c.G), (byte)Part(c => c.B)), at));
        }
        return brush;
    }

    /// <summary>
    /// Before the first key and after the last, their values hold; in between it runs straight, so
    /// 0 at 0 and 200 at 1 give 50 at 0.25. An exact hit returns early, which also keeps the
    /// divisor above zero.
    /// </summary>
    static double Between(List<(double At, double Value)> keys, double at, double otherwise)
    {
        if (keys.Count == 0)
            return otherwise;
        var next = keys.FindIndex(k => k.At >= at);
        if (next < 0)
            return keys[^1].Value;
        if (next == 0 || keys[next].At == at)
            return keys[next].Value;
        var (from, to) = (keys[next - 1], keys[next]);
        return from.Value + (to.Value - from.Value) * (at - from.At) / (to.At - from.At);
    }

    /// <summary>A colour as web pages write it, with the transparency last; transparent black when it is none.</summary>
    static Color Parse(string colour)
    {
        // The parser wants transparency first, so it is moved: #1234 becomes #4123, and #11223344
        // becomes #44112233.
        if (colour is ['#', var r, var g, var b, var a])
            colour = $"#{a}{r}{g}{b}";
        else if (colour is ['#', _, _, _, _, _, _, _, _])
            colour = $"#{colour[7..]}{colour[1..7]}";
        return Color.TryParse(colour, out var parsed) ? parsed : default;
    }
}
