using System.Globalization;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Platform;

namespace Ovra.Foundation.Texts;

/// <summary>
/// Every text that a customer reads, the menus and the remote settings. They come from the Configuration document, of which
/// one copy is parsed, and replaced whole when a new one arrives. Words that it leaves out are the app's own.
/// </summary>
public sealed class SplashReader
{
    readonly PreferenceStore store;
    readonly BuiltInTexts own = new();
    Json? document;

    public SplashReader(PreferenceStore store)
    {
        this.store = store;
        store.Emptied += Reload;
    }

    /// <summary>The document; nothing as long as none has ever arrived.</summary>
    public Json ramSplash => document ??= Json.Read(store.Text(Cons.splashSaveJsonResponse));

    /// <summary>False while there are only the app's own words.</summary>
    public bool HasDocument => store.Text(Cons.splashSaveJsonResponse) != "";

    public event Action? Changed;

    /// <summary>The value of the first item with this key on the page, else the app's own word for it; "" when there is neither.</summary>
    public string getStringFromSplash(string page, string key) => Own(Item(page, key)["value"], page, key);

    string Own(string written, string page, string key) => written != "" ? written : own.Get(page, key, Language);

    /// <summary>That of the document: another one that was chosen shows only when all its texts are there.</summary>
    string Language =>
        ramSplash.Exists && store.Text(Cons.splashLanguage) is { Length: > 0 } written ? written : store.Text(Cons.selectedLanguage);

    /// <summary>The same with the item's second text, which only the document has.</summary>
    public string getStringFromSplash(string page, string key, out string text)
    {
        var item = Item(page, key);
        text = item["text"];
        return Own(item["value"], page, key);
    }

    public string getStringFromSplashConfig(string key) => ramSplash["config"][key];

    public string getStringFromSplashConfigForScene(string scene, string key) => ramSplash["config"][scene][key];

    public string getFaultFromSplash(string key) =>
        Own(ramSplash["faults"].FirstOrDefault(f => f["key"] == key)?["value"] ?? "", "faults", key);

    /// <summary>A record of a top-level list with its value, address and place; nothing when there is none.</summary>
    public IReadOnlyDictionary<string, string> getMenuDataFromSplash(string key, string array) =>
        ramSplash[array].FirstOrDefault(i => i["key"] == key) is { } item
            ? new Dictionary<string, string>
            {
                ["emri"] = item["value"],
                ["URL"] = item["name"],
                ["rradha"] = item["order"],
            }
            : [];

    /// <summary>All texts of one page, for a view to bind to: Texts[sign_in_button].</summary>
    public PageTexts Page(string page) => new(this, page);

    public Json Item(string page, string key)
    {
        foreach (var items in ramSplash["pages"])
            if (items["page"] == page)
                foreach (var item in items["items"])
                    if (item["key"] == key)
                        return item;
        return Json.Missing;
    }

    /// <summary>The items of all pages of this name, in their order.</summary>
    public IEnumerable<Json> Items(string page) => ramSplash["pages"].Where(p => p["page"] == page).SelectMany(p => p["items"]);

    /// <summary>The same by their "order"; those with the same one stay as the document has them.</summary>
    public IReadOnlyList<Json> Numbered(string page, string? key = null) =>
        [.. Items(page).Where(i => key == null || i["key"] == key).OrderBy(i => i["order"].Place)];

    /// <summary>
    /// Stores a reply that carries a document. An empty object means that the stored one still holds, and anything else that
    /// is no document is not let in. True when the texts have changed.
    /// </summary>
    public bool Take(string reply) => Take(Json.Read(reply), reply);

    /// <summary>The same for a reply that has been read already.</summary>
    public bool Take(WebReply reply) => Take(reply.Body, reply.Text);

    bool Take(Json next, string reply)
    {
        if (!IsDocument(next))
            return false;
        store.Change(keys =>
        {
            keys[Cons.splashSaveJsonResponse] = reply;
            keys[Cons.splashCurrentHashKey] = next["config"]["hash"];
            keys[Cons.splashLanguage] = store.Text(Cons.selectedLanguage);
        });
        document = next;
        Changed?.Invoke();
        return true;
    }

    static bool IsDocument(Json json) =>
        json["pages"].Kind == JsonKind.Array
        || json["faults"].Kind == JsonKind.Array
        || json["config"].Kind == JsonKind.Object
        || json["menu"].Kind == JsonKind.Array
        || json["menu_postpaid"].Kind == JsonKind.Array
        || json["menu_hybrid"].Kind == JsonKind.Array;

    /// <summary>Reads the stored document afresh.</summary>
    public void Reload()
    {
        document = null;
        Changed?.Invoke();
    }
}

/// <summary>The texts of one page by key.</summary>
public sealed class PageTexts(SplashReader reader, string page)
{
    public string this[string key] => reader.getStringFromSplash(page, key);

    /// <summary>The text with {0}, {1} ... replaced; any other brace stays as it is.</summary>
    public string Fill(string key, params ReadOnlySpan<object> values)
    {
        var text = this[key];
        for (var i = 0; i < values.Length; i++)
            text = text.Replace($"{{{i}}}", Convert.ToString(values[i], CultureInfo.InvariantCulture));
        return text;
    }

    /// <summary>
    /// The words that go with a number: for exactly one those of the key with "_one" at its end, if there are any. The app's own never
    /// take the place of a sentence that the document brings, which may promise something else.
    /// </summary>
    public string Counted(string key, long count)
    {
        bool IsServed(string words) => reader.Item(page, words)["value"] != "";
        var hasOne = IsServed(key + "_one") || !IsServed(key);
        return count == 1 && hasOne && this[key + "_one"] is { Length: > 0 } one ? one : this[key];
    }
}
