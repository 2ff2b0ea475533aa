using System.Diagnostics.CodeAnalysis;
using Avalonia.Fonts.Inter;
using Avalonia.Media;
using Avalonia.Media.Fonts;
using Avalonia.Platform;

namespace Ovra.Desktop;

/// <summary>
/// The faces that the app writes in, read beside the UI thread. Left to itself, the toolkit reads every file of a font's
/// folder when the first text is laid out.
/// </summary>
sealed class AppFonts : FontCollectionBase
{
    const string Address = "fonts:Ovra",
        Inter = "avares://Avalonia.Fonts.Inter/Assets/Inter-",
        Gabarito = "avares://Ovra/Design/Fonts/Gabarito-";

    static readonly Dictionary<string, string[]> Families = new()
    {
        ["Inter"] = [Inter + "Regular.ttf", Inter + "Medium.ttf", Inter + "SemiBold.ttf", Inter + "Bold.ttf"],
        ["Gabarito"] = [Gabarito + "600.ttf", Gabarito + "800.ttf", Gabarito + "900.ttf"],
        ["Seagull Fluent Icons"] = ["avares://FluentIcons.Resources.Avalonia/Assets/SeagullFluentIcons.otf"],
    };

    // Known by its address only, this assembly would be left out of the program.
    [DynamicDependency(DynamicallyAccessedMemberTypes.PublicConstructors, typeof(InterFontCollection))]
    public AppFonts()
    {
        // The asset loader is for one thread.
        var files = Families.Values.SelectMany(files => files).Select(file => AssetLoader.Open(new Uri(file))).ToList();
        Reading = Task.Run(() => files.ForEach(file => TryAddGlyphTypeface(file, out _)));
    }

    /// <summary>Sends whoever asks for one of these families here.</summary>
    public static FontManagerOptions Options =>
        new()
        {
            DefaultFamilyName = Address + "#Inter",
            FontFamilyMappings = Families.Keys.ToDictionary(name => name, name => new FontFamily($"{Address}#{name}")),
        };

    public Task Reading { get; }

    public override Uri Key { get; } = new(Address);

    public override bool TryGetGlyphTypeface(
        string familyName,
        FontStyle style,
        FontWeight weight,
        FontStretch stretch,
        [NotNullWhen(true)] out GlyphTypeface? glyphTypeface
    )
    {
        Reading.Wait();
        return base.TryGetGlyphTypeface(familyName, style, weight, stretch, out glyphTypeface);
    }
}
