/*
 * Holds the app's source text and its list of packages to rules that the compiler does not check.
 * Sources reads the .cs and .axaml files from disk, and the regular expressions at the end pick
 * references and text keys out of them; two tests look at the app's type and at the built program
 * instead. Every test gathers the offenders and asserts that there are none, so a failure names
 * them.
 */
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Xunit;

namespace Ovra.Tests;

/// <summary>The layers of the app. Without them a change in one feature would soon be felt in all.</summary>
public partial class StructureTests
{
    /// <summary>
    /// The layer of every folder that is not listed below. A new feature is therefore bound by the
    /// rules without being entered anywhere.
    /// </summary>
    const int Feature = 5;

    /// <summary>
    /// A folder may use only those with a lower number. Equal numbers shut each other out, as with
    /// Backend and Design, and Home stands above the features and may use them.
    /// </summary>
    static readonly Dictionary<string, int> Layers = new()
    {
        ["Engine"] = 0,
        ["Values"] = 1,
        ["Platform"] = 2,
        ["Backend"] = 3,
        ["Design"] = 3,
        ["Foundation"] = 4,
        ["Home"] = 6,
    };

    /// <summary>
    /// The compiler fills in the path of this source file, so callers must pass nothing, and the
    /// sources must still lie where they were built.
    /// </summary>
    static string Root([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../../src/Ovra"));

    /// <summary>The app's source files below its root, with the folder that each belongs to.</summary>
    static IEnumerable<(string Folder, string File, string Text)> Sources() =>
        from folder in Directory.GetDirectories(Root())
        let name = Path.GetFileName(folder)
        where name is not ("bin" or "obj")
        from file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        where file.EndsWith(".cs", StringComparison.Ordinal) || file.EndsWith(".axaml", StringComparison.Ordinal)
        select (name, Path.GetRelativePath(Root(), file), File.ReadAllText(file));

    static int LayerOf(string folder) => Layers.GetValueOrDefault(folder, Feature);

    [Fact]
    public void References_point_one_way_and_no_feature_uses_another()
    {
        // Design naming Ovra.Backend is wrong because 3 >= 3, while Home naming a feature is fine
        // because 5 < 6. Names without a folder under the root, such as Ovra.Tests, are passed
        // over.
        var wrong =
            from source in Sources()
            from used in Reference().Matches(source.Text).Select(reference => reference.Groups[1].Value).Distinct()
            where used != source.Folder && Directory.Exists(Path.Combine(Root(), used)) && LayerOf(used) >= LayerOf(source.Folder)
            select $"{source.File} uses {used}";

        Assert.Empty(wrong);
    }

    [Fact]
    public void Only_the_lists_of_scenes_know_the_whole_app()
    {
        var wrong =
            from source in Sources()
            where !ListOfScenes().IsMatch(source.File) && WholeApp().IsMatch(source.Text)
            select source.File;

        Assert.Empty(wrong);
    }

    /// <summary>The lists of scenes get their services from the app without a reference that the first rule would see.</summary>
    [Fact]
    public void What_the_whole_app_shares_belongs_to_no_feature()
    {
        // Looks at the second part of the namespace of each public property's type; types outside
        // Ovra, or directly in it, do not match the pattern.
        var wrong =
            from service in typeof(OvraApp).GetProperties()
            where service.PropertyType.Namespace!.Split('.') is ["Ovra", var folder, ..] && LayerOf(folder) >= Feature
            select service.Name;

        Assert.Empty(wrong);
    }

    [Fact]
    public void Every_package_in_the_program_stands_in_its_notices()
    {
        // Cut into words, so a package counts only if its full name stands there and not as a
        // piece of a longer one.
        var named = File.ReadAllText(Path.Combine(Root(), "../Ovra.Desktop/THIRD-PARTY-NOTICES.txt")).Split([' ', ',', '\n']).ToHashSet();
        var program = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Ovra.Desktop.deps.json")))!;
        // Keeps what brings files to run, for any system or for linux-x64, and of that only
        // packages, not the solution's own projects. A key has the form name/version, and the part
        // before the slash is compared.
        var missing =
            from part in program["targets"]!.AsObject().Single().Value!.AsObject()
            where part.Value!["runtime"] != null || part.Value["runtimeTargets"]?.ToJsonString().Contains("/linux-x64/") == true
            where program["libraries"]![part.Key]!["type"]!.GetValue<string>() == "package"
            let name = part.Key.Split('/')[0]
            where !named.Contains(name)
            select name;

        Assert.Empty(missing);
    }

    /// <summary>A misspelt key shows nothing, and nothing else would notice.</summary>
    [Fact]
    public void Every_text_that_is_looked_up_exists()
    {
        var written = string.Concat(
            new[] { "Texts", "../Ovra.Operator/Configuration" }
                .SelectMany(folder => Directory.EnumerateFiles(Path.Combine(Root(), folder), "*.json", SearchOption.AllDirectories))
                .Select(File.ReadAllText)
        );
        bool Exists(string key) => written.Contains($"\"{key}\"");
        // One look-up can name several keys: Texts[isOpen ? "one" : "other"] yields both, and each
        // must exist. A key such as "title" also passes if there is a "lovebox_title".
        var missing =
            from source in Sources()
            from lookUp in (source.File.EndsWith(".cs", StringComparison.Ordinal) ? KeyInCode() : KeyInView()).Matches(source.Text)
            from key in lookUp.Groups["key"].Captures.Select(capture => capture.Value)
            // The boxes share their screens and name a text without its box.
            where !PartOfKey().IsMatch(key) && !Exists(key) && !Exists("lovebox_" + key)
            select $"{source.File}: {key}";

        Assert.Empty(missing);
    }

    // "using Ovra.Money.Cards;", "using static ...", "xmlns:m="using:Ovra.Money.Cards"", or a name written out in full.
    [GeneratedRegex(@"\bOvra\.([A-Z]\w*)")]
    private static partial Regex Reference();

    // "HomeScenes.cs", "HomeScenes.Earlier.cs".
    [GeneratedRegex(@"Scenes(\.\w+)?\.cs$")]
    private static partial Regex ListOfScenes();

    /// <summary>
    /// Matches the whole word only, so a longer name that begins with OvraApp does not count.
    /// </summary>
    [GeneratedRegex(@"\bOvraApp\b")]
    private static partial Regex WholeApp();

    // Texts["kuvo_title"], Texts[isOpen ? "one" : "other"], Texts.Fill("kuvo_price", ...), getStringFromSplash("kuvo", "kuvo_title").
    [GeneratedRegex(
        """
            (?:(?:[Tt]exts?|Words|Contest)\[|(?:Fill|Counted|getFaultFromSplash)\(|getStringFromSplash\(\s*"[^"]+",)(?:[^],)"]*"(?<key>[^"]+)")+
            """
    )]
    private static partial Regex KeyInCode();

    // {Binding Texts[kuvo_title]}, subkey="kuvo_title".
    [GeneratedRegex("""(?:(?:Texts|Words|Contest)\[|\bsubkey=")(?<key>[^]"]+)""")]
    private static partial Regex KeyInView();

    // Texts["kuvo_kind_" + kind], Texts[$"events_{what}_title"].
    [GeneratedRegex("^_|_$|[{}]")]
    private static partial Regex PartOfKey();
}
