using Avalonia.Media;
using static Ovra.Design.Space.Paint;

namespace Ovra.Games.Stairs.Look;

/// <summary>The shape of a stair below its top.</summary>
/// <param name="Drop">How far it reaches down.</param>
/// <param name="Foot">How wide it is there, as a share of the top.</param>
public readonly record struct StairMesh(float Drop, float Foot);

public sealed record StairMaterial(Color Top, Color Front, Color Side)
{
    public static readonly StairMaterial Lilac = new(Colors.White, Rgb(0x8E84F0), Rgb(0x5A4FD0));
    public static readonly StairMaterial Limes = new(Lime, LimeShade, Rgb(0x7FB000));
    public static readonly StairMaterial Mangoes = new(Mango, MangoShade, Rgb(0xB95C0C));
}

/// <summary>Ovi in one of his outfits, and the stairs that go with it.</summary>
/// <param name="Body">The keys of two drawings: the face turns on the body.</param>
public sealed record Character(string Body, string Face, Color Colour, StairMesh stairMesh, StairMaterial material, bool isFree = false)
{
    public static IReadOnlyList<Character> All { get; } =
    [
        new("Ovi.Body", "Ovi.Face", Lime, new(6, 1), StairMaterial.Lilac, isFree: true),
        new("Ovi.Plazh", "Ovi.Shades", Mango, new(1.1f, 1), new(Rgb(0xFFF3E0), Rgb(0x4FC3D9), Rgb(0x2A8FA8))),
        new("Ovi.Dj", "Ovi.Face", Lilac300, new(6, 0.55f), new(Rgb(0xFBEFFF), Rgb(0xC77DEB), Rgb(0x8B3FC4))),
        new("Ovi.Astro", "Ovi.Visor", Lilac100, new(2.6f, 0.1f), new(Rgb(0xEAF4FF), Rgb(0x6C9BF0), Rgb(0x3A62C4))),
        new("Ovi.Mbret", "Ovi.Face", Rgb(0xFFD84A), new(6, 1), new(Rgb(0xFFF6D6), Rgb(0xE8B52C), Rgb(0xB08010))),
    ];
}
