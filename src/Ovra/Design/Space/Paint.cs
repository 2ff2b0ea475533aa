using Avalonia.Media;

namespace Ovra.Design.Space;

/// <summary>The app's palette as plain colours, for what is painted in every frame.</summary>
public static class Paint
{
    public static readonly Color Ink950 = Rgb(0x0F0A3C),
        Ink900 = Rgb(0x17115A),
        Ink800 = Rgb(0x251D7D),
        Ink700 = Rgb(0x3A30A8),
        Haze = Rgb(0x2B2288),
        Lilac300 = Rgb(0xB8B1FF),
        Lilac100 = Rgb(0xE6E3FF),
        Lime = Rgb(0xCFFF3D),
        LimeShade = Rgb(0xA3DB17),
        Mango = Rgb(0xFF9F45),
        MangoShade = Rgb(0xE87C1C),
        Cream = Rgb(0xFFE3BF);

    public static Color Rgb(uint value) => Color.FromUInt32(0xFF000000 | value);

    public static Color Mix(this Color from, Color to, float share)
    {
        share = Math.Clamp(share, 0, 1);
        return new(from.A, Between(from.R, to.R), Between(from.G, to.G), Between(from.B, to.B));

        byte Between(byte one, byte other) => (byte)(one + (other - one) * share + 0.5f);
    }

    public static Color Faint(this Color colour, float opacity) =>
        new((byte)(colour.A * Math.Clamp(opacity, 0, 1)), colour.R, colour.G, colour.B);
}
