using System.Net;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Ovra.Operator;

/// <summary>A request as it arrived.</summary>
/// <param name="Host">Which of the hosts it was sent to: "national", "group", "sandbox", "processor" ...</param>
/// <param name="Path">The rest of the address before the query, still encoded.</param>
public sealed record Call(string Verb, string Host, string Path, string Query, IReadOnlyDictionary<string, string> Headers, byte[] Body)
{
    /// <summary>The values inserted into the address and the body, by the name of the builder's argument.</summary>
    public IReadOnlyDictionary<string, string> Arguments { get; init; } = new Dictionary<string, string>();

    /// <summary>Whose token it carries; null where none is asked for.</summary>
    public Customer? Customer { get; init; }

    public string Header(string name) => Headers.GetValueOrDefault(name, "");

    public string this[string argument] => Arguments.GetValueOrDefault(argument, "");
    public string Text => Encoding.UTF8.GetString(Body);

    /// <summary>The body as JSON; null when it is none.</summary>
    public JsonNode? Json
    {
        get
        {
            try
            {
                return Body.Length == 0 ? null : JsonNode.Parse(Body);
            }
            catch (JsonException)
            {
                return null;
            }
        }
    }
    public string Language => Header("Accept-Language") == "en" ? "en" : "al";

    /// <summary>The text in the caller's language.</summary>
    public string Say(string albanian, string english) => Language == "en" ? english : albanian;

    public string Say(Words words) => Say(words.Al, words.En);

    /// <summary>A value of the query, decoded.</summary>
    public string Asked(string name) =>
        WebUtility.UrlDecode(
            Query.Split('&').FirstOrDefault(p => p.StartsWith(name + "=", StringComparison.Ordinal))?[(name.Length + 1)..] ?? ""
        );

    /// <summary>A field of a form body, decoded.</summary>
    public string Field(string name) =>
        WebUtility.UrlDecode(
            Text.Split('&').FirstOrDefault(p => p.StartsWith(name + "=", StringComparison.Ordinal))?[(name.Length + 1)..] ?? ""
        );

    /// <summary>A field of an upload.</summary>
    public string Part(string name)
    {
        var at = Text.IndexOf($"name=\"{name}\"\r\n\r\n", StringComparison.Ordinal);
        return at < 0 ? "" : Text[(at + name.Length + 11)..].Split("\r\n", 2)[0];
    }

    /// <summary>The files of an upload.</summary>
    public IReadOnlyList<byte[]> Files
    {
        get
        {
            var files = new List<byte[]>();
            var type = Header("Content-Type");
            if (type.IndexOf("boundary=", StringComparison.Ordinal) is not (> 0 and var at))
                return files;
            ReadOnlySpan<byte> edge = Encoding.ASCII.GetBytes("\r\n--" + type[(at + 9)..].Trim('"')),
                gap = "\r\n\r\n"u8,
                rest = Body;
            while (rest.IndexOf(gap) is >= 0 and var head)
            {
                var isFile = Encoding.ASCII.GetString(rest[..head]).Contains("filename=", StringComparison.Ordinal);
                rest = rest[(head + gap.Length)..];
                if (rest.IndexOf(edge) is not (>= 0 and var end))
                    break;
                if (isFile)
                    files.Add(rest[..end].ToArray());
                rest = rest[(end + edge.Length)..];
            }
            return files;
        }
    }
}

/// <summary>A text in both languages.</summary>
public sealed record Words(string Al, string En);

/// <summary>What goes back.</summary>
public sealed record Answer(int Status, byte[] Body, string Type = "application/json")
{
    public Dictionary<string, string> Headers { get; init; } = [];

    public static Answer Ok(JsonNode body) => new(200, Encoding.UTF8.GetBytes(body.ToJsonString()));

    public static Answer Ok() => Ok(new JsonObject());

    public static Answer With(int status, JsonNode body) => Ok(body) with { Status = status };

    public static Answer Picture(byte[] file) => new(200, file, "image/png");

    public static Answer Page(string html) => new(200, Encoding.UTF8.GetBytes(html), "text/html; charset=utf-8");

    /// <summary>After a form: reloading the page that follows does not send the form again.</summary>
    public static Answer SeeOther(string address) => new(303, []) { Headers = { ["Location"] = address } };

    /// <summary>A refusal that the customer reads.</summary>
    public static Answer Refused(string message, string code = "", int status = 400) =>
        With(status, new JsonObject { ["message"] = message, ["errorCode"] = new JsonArray(new JsonObject { ["value"] = code }) });

    /// <summary>Its code says that a top-up would help, which it does only on a line of the operator's.</summary>
    public static Answer NoCredit(Call call, decimal price) =>
        Refused(
            call.Say($"Të duhen {price} ALL kredi për këtë ofertë.", $"You need {price} ALL of credit for this offer."),
            call.Customer is { IsSubscriber: true } ? "211" : ""
        );

    public static Answer NoCoins(Call call, int price) =>
        Refused(call.Say($"Të duhen {price} KCoins për këtë.", $"You need {price} KCoins for this."));

    public static Answer Expired => With(401, new JsonObject { ["error"] = "invalid_token", ["message"] = "The token has expired." });
}
