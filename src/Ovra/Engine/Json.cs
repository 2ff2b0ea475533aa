using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Ovra.Engine;

public enum JsonKind
{
    Missing,
    Null,
    Object,
    Array,
    Text,
    Number,
    Truth,
}

/// <summary>
/// A JSON tree that reads what is there: anything missing is "", 0 or false and never throws.
/// Members keep their order and numbers their written form, so that a tree can be sent back as it came.
/// </summary>
public sealed class Json : IEnumerable<Json>
{
    static readonly JsonWriterOptions Compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, SkipValidation = true };

    readonly List<KeyValuePair<string, Json>>? members;
    readonly List<Json>? items;
    readonly string text;

    Json(JsonKind kind, string text = "")
    {
        Kind = kind;
        this.text = text;
        if (kind == JsonKind.Object)
            members = [];
        if (kind == JsonKind.Array)
            items = [];
    }

    public static Json Missing { get; } = new(JsonKind.Missing);
    public static Json Null { get; } = new(JsonKind.Null);

    public JsonKind Kind { get; }
    public bool Exists => Kind is not (JsonKind.Missing or JsonKind.Null);
    public int Count => members?.Count ?? items?.Count ?? 0;
    public IReadOnlyList<KeyValuePair<string, Json>> Members => members ?? [];

    // ---- reading

    public Json this[string name]
    {
        get
        {
            if (members != null)
                foreach (var member in members)
                    if (member.Key == name)
                        return member.Value;
            return Missing;
        }
        set
        {
            if (members == null)
                throw new InvalidOperationException($"\"{name}\" cannot be set on {Kind}.");
            var at = members.FindIndex(m => m.Key == name);
            if (at < 0)
                members.Add(new(name, value));
            else
                members[at] = new(name, value);
        }
    }

    public Json this[int index]
    {
        get => items != null && index >= 0 && index < items.Count ? items[index] : Missing;
        set => items![index] = value;
    }

    /// <summary>A text as it is, a number as it was written, "true" or "false"; otherwise "".</summary>
    public string Text => text;

    public decimal Number => decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>The whole part of a number or of a numeric text.</summary>
    public long Whole
    {
        get
        {
            var number = decimal.Truncate(Number);
            return number is >= long.MinValue and <= long.MaxValue ? (long)number : 0;
        }
    }

    /// <summary>The same as a place among others, for sorting: whatever has no number comes last.</summary>
    public long Place => decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out _) ? Whole : long.MaxValue;

    public bool Truth => text.Equals("true", StringComparison.OrdinalIgnoreCase);

    public override string ToString() => text;

    public static implicit operator string(Json json) => json.text;

    public IEnumerator<Json> GetEnumerator() => (items ?? members?.Select(m => m.Value) ?? []).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    // ---- writing

    public static implicit operator Json(string? value) => new(JsonKind.Text, value ?? "");

    public static implicit operator Json(int value) => new(JsonKind.Number, value.ToString(CultureInfo.InvariantCulture));

    public static implicit operator Json(long value) => new(JsonKind.Number, value.ToString(CultureInfo.InvariantCulture));

    public static implicit operator Json(decimal value) => new(JsonKind.Number, value.ToString(CultureInfo.InvariantCulture));

    public static implicit operator Json(bool value) => new(JsonKind.Truth, value ? "true" : "false");

    public static Json Object(params ReadOnlySpan<(string Name, Json Value)> members)
    {
        var json = new Json(JsonKind.Object);
        foreach (var (name, value) in members)
            json[name] = value;
        return json;
    }

    public static Json Array(params IEnumerable<Json> items)
    {
        var json = new Json(JsonKind.Array);
        json.items!.AddRange(items);
        return json;
    }

    /// <summary>A list of one: without this, a single tree would be taken for the list itself.</summary>
    public static Json Array(Json item)
    {
        var json = new Json(JsonKind.Array);
        json.items!.Add(item);
        return json;
    }

    public void Add(Json item) => items!.Add(item);

    public void Remove(string name) => members!.RemoveAll(m => m.Key == name);

    public Json Copy()
    {
        if (members == null && items == null)
            return this;
        var copy = new Json(Kind);
        if (members != null)
            copy.members!.AddRange(members.Select(m => KeyValuePair.Create(m.Key, m.Value.Copy())));
        if (items != null)
            copy.items!.AddRange(items.Select(i => i.Copy()));
        return copy;
    }

    public string Write()
    {
        var buffer = new ArrayBufferWriter<byte>(256);
        using (var writer = new Utf8JsonWriter(buffer, Compact))
            Write(writer);
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    void Write(Utf8JsonWriter writer)
    {
        switch (Kind)
        {
            case JsonKind.Object:
                writer.WriteStartObject();
                foreach (var (name, value) in members!)
                {
                    if (value.Kind == JsonKind.Missing)
                        continue;
                    writer.WritePropertyName(name);
                    value.Write(writer);
                }
                writer.WriteEndObject();
                break;
            case JsonKind.Array:
                writer.WriteStartArray();
                foreach (var item in items!)
                    item.Write(writer);
                writer.WriteEndArray();
                break;
            case JsonKind.Text:
                writer.WriteStringValue(text);
                break;
            case JsonKind.Number:
                writer.WriteRawValue(text, skipInputValidation: true);
                break;
            case JsonKind.Truth:
                writer.WriteBooleanValue(text == "true");
                break;
            default:
                writer.WriteNullValue();
                break;
        }
    }

    // ---- parsing

    /// <summary>The tree, or <see cref="Missing"/> when the text is no JSON.</summary>
    public static Json Read(string text) => Read(Encoding.UTF8.GetBytes(text));

    public static Json Read(ReadOnlySpan<byte> utf8)
    {
        if (utf8.StartsWith("\uFEFF"u8))
            utf8 = utf8[3..];
        var reader = new Utf8JsonReader(
            utf8,
            new JsonReaderOptions { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip }
        );
        try
        {
            if (!reader.Read())
                return Missing;
            var json = Value(ref reader);
            return reader.Read() ? Missing : json;
        }
        catch (JsonException)
        {
            return Missing;
        }
    }

    static Json Value(ref Utf8JsonReader reader)
    {
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var map = new Json(JsonKind.Object);
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    var name = Words(ref reader);
                    reader.Read();
                    map[name] = Value(ref reader);
                }
                return map;
            case JsonTokenType.StartArray:
                var list = new Json(JsonKind.Array);
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                    list.items!.Add(Value(ref reader));
                return list;
            case JsonTokenType.String:
                return Words(ref reader);
            case JsonTokenType.Number:
                return new Json(JsonKind.Number, Encoding.UTF8.GetString(reader.ValueSpan));
            case JsonTokenType.True:
                return true;
            case JsonTokenType.False:
                return false;
            default:
                return Null;
        }
    }

    /// <summary>
    /// A backend that cuts a name at a fixed length may leave half a letter at its end. A replacement sign takes its place: one broken
    /// name must not cost the whole reply.
    /// </summary>
    static string Words(ref Utf8JsonReader reader)
    {
        try
        {
            return reader.GetString()!;
        }
        catch (InvalidOperationException)
        {
            var words = Regex.Unescape(Encoding.UTF8.GetString(reader.ValueSpan));
            return Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(words));
        }
    }
}
