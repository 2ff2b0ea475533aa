using System.Collections.Concurrent;
using Ovra.Engine;

namespace Ovra.Foundation.Texts;

/// <summary>The words that ship with the app, in both languages: one file a page, in the folder Texts.</summary>
sealed class BuiltInTexts
{
    readonly ConcurrentDictionary<string, Dictionary<string, Json>> pages = new();

    /// <summary>"" when the app has no word of its own for it.</summary>
    public string Get(string page, string key, string language)
    {
        if (!pages.GetOrAdd(page, Read).TryGetValue(key, out var text))
            return "";
        var words = text[language == "en" ? "en" : "al"];
        return words.Kind == JsonKind.Array ? string.Join('\n', words.Select(line => line.Text)) : words;
    }

    static Dictionary<string, Json> Read(string page)
    {
        using var file = typeof(BuiltInTexts).Assembly.GetManifestResourceStream($"Texts/{page}.json");
        if (file == null)
            return [];
        var content = new byte[file.Length];
        file.ReadExactly(content);
        return Json.Read(content).Members.ToDictionary(text => text.Key, text => text.Value);
    }
}
