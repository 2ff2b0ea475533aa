using System.Globalization;
using System.Net;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Ovra.Operator.Home;

namespace Ovra.Operator;

/// <summary>
/// The Configuration document in both languages, and the pictures and pages it points to. Texts lie in one file a page,
/// both languages together.
/// </summary>
sealed class Documents(LocalOperator local)
{
    static readonly Assembly Files = typeof(Documents).Assembly;
    readonly Dictionary<string, JsonObject> documents = [];

    /// <summary>The document for a language and a kind of customer; empty when the app holds it already.</summary>
    public JsonObject Get(string language, bool subscriber, string hash)
    {
        var kind = $"{language}-{(subscriber ? "youth" : "guest")}-{Menus.Concert(local.Time):MMdd}";
        if (!documents.TryGetValue(kind, out var document))
            documents[kind] = document = Make(language, subscriber, kind);
        return document["config"]!["hash"]!.GetValue<string>() == hash ? [] : (JsonObject)document.DeepClone();
    }

    JsonObject Make(string language, bool subscriber, string kind)
    {
        var pages = new JsonArray();
        var document = new JsonObject();
        foreach (var name in Files.GetManifestResourceNames().Where(n => n.Contains(".Configuration.")).Order())
        {
            using var reader = new StreamReader(Files.GetManifestResourceStream(name)!);
            var source = JsonNode.Parse(reader.ReadToEnd())!.AsObject();
            if (source["for"]?.GetValue<string>() is { } audience && audience != (subscriber ? "youth" : "guest"))
                continue;
            source.Remove("for");
            var texts = In(language, source)!.AsObject();
            if (texts["page"]?.GetValue<string>() is not { } page)
                Merge(document, texts);
            else if (pages.FirstOrDefault(p => p!["page"]!.GetValue<string>() == page) is JsonObject begun)
                Merge(begun, texts);
            else
                pages.Add((JsonNode)texts);
        }
        document["pages"] = pages;
        Menus.Spread(document, subscriber);
        // Pictures lie at an address with a port, so the port belongs to the version too.
        document["config"]!["hash"] =
            $"{kind}-{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(document.ToJsonString())))[..12]}";
        return document;
    }

    /// <summary>Several files may add to one page, to the settings, the faults or the menus: lists grow, objects are joined.</summary>
    static void Merge(JsonObject into, JsonObject more)
    {
        foreach (var (member, value) in more)
            switch (into[member], value)
            {
                case (JsonObject known, JsonObject further):
                    Merge(known, further);
                    break;
                case (JsonArray known, JsonArray further):
                    foreach (var item in further)
                        known.Add(item?.DeepClone());
                    break;
                default:
                    into[member] = value?.DeepClone();
                    break;
            }
    }

    /// <summary>
    /// {"al": .., "en": ..} becomes the text in one language, a long text may be a list of its lines; {pictures} and {pages}
    /// become addresses.
    /// </summary>
    JsonNode? In(string language, JsonNode? source) =>
        source switch
        {
            JsonObject o when o.ContainsKey("al") && o.ContainsKey("en") && !o.ContainsKey("key") => In(language, o[language]),
            JsonObject o => new JsonObject(
                o.Where(m => m.Key is not ("al" or "en"))
                    .Select(m => KeyValuePair.Create(m.Key, In(language, m.Value)))
                    .Concat(
                        o.ContainsKey("al")
                            ?
                            [
                                KeyValuePair.Create(
                                    "value",
                                    In(language, o[language] is JsonArray lines ? string.Join('\n', lines) : o[language])
                                ),
                            ]
                            : []
                    )
            ),
            JsonArray a => new JsonArray([.. a.Select(i => In(language, i))]),
            JsonValue v when v.TryGetValue<string>(out var text) => text.Replace("{pictures}", local.Address + "pictures")
                .Replace("{pages}", local.Address + "pages")
                .Replace("{concert}", Menus.Concert(local.Time).ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture)),
            _ => source?.DeepClone(),
        };

    /// <summary>A page with its gaps filled: {name} by a text, whatever it holds.</summary>
    public Answer Page(string name, params ReadOnlySpan<(string Gap, string Text)> gaps)
    {
        using var reader = new StreamReader(Files.GetManifestResourceStream("Ovra.Operator.Pages." + name)!);
        var page = reader.ReadToEnd();
        foreach (var (gap, text) in gaps)
            page = page.Replace('{' + gap + '}', WebUtility.HtmlEncode(text));
        return Answer.Page(page);
    }

    /// <summary>A picture or page by its name.</summary>
    public Answer File(Call call)
    {
        if (call.Host == "pictures" && local.Uploads.Find(call.Path) is { } sent)
            return new Answer(200, sent, TypeOf(call.Path));
        var name = $"Ovra.Operator.{(call.Host == "pictures" ? "Pictures" : "Pages")}.{call.Path.Replace('/', '.')}";
        using var stream = Files.GetManifestResourceStream(name);
        if (stream == null)
            return Answer.Refused("There is no such file.", "", 404);
        var file = new MemoryStream();
        stream.CopyTo(file);
        return new Answer(200, file.ToArray(), TypeOf(call.Path));
    }

    static string TypeOf(string path) =>
        Path.GetExtension(path) switch
        {
            ".css" => "text/css",
            ".png" => "image/png",
            ".jpg" => "image/jpeg",
            ".gif" => "image/gif",
            ".mp4" => "video/mp4",
            ".webm" => "video/webm",
            _ => "text/html; charset=utf-8",
        };
}
