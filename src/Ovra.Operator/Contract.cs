/*
 * Recognises an incoming request by comparing it with descriptions embedded in the assembly as
 * text resources. The constructor parses each into a Block, grouped by verb and host. Find runs
 * Block.Check on the blocks of one group; it compares path, query, headers and body in that order
 * and stops at the first fault. Values are matched by Fits, which also collects the arguments.
 * When no block fits, the scores from Check pick the fault to report.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Ovra.Operator;

/// <summary>
/// What each request must look like on the wire: verb, address, headers and body. An incoming request is told by it which
/// one it is, and what is wrong with it.
/// </summary>
/// <remarks>
/// The descriptions lie in Contract/*.txt, one block a request, with an example of each argument: a text argument's example
/// is its own name. Here every example stands for any value of its kind. A line "each" names the lists that hold the caller's own
/// entries: any number of them in any order, each shaped like one of the described. {lower:name} is that argument in lower case.
/// </remarks>
public sealed partial class Contract
{
    /// <summary>
    /// Keyed by verb and host run together, such as "GETnational". An absent key gives an empty
    /// group, and Find then reports "unknown address".
    /// </summary>
    readonly ILookup<string, Block> blocks;

    public Contract()
    {
        // Sorted because order matters later: Find returns matches in this order, and among equal
        // scores the first block's fault is the one reported.
        var files = typeof(Contract).Assembly.GetManifestResourceNames().Where(n => n.Contains(".Contract.")).Order();
        blocks = files.SelectMany(Read).ToLookup(b => b.Verb + b.Host);
    }

    internal IEnumerable<Block> Blocks => blocks.SelectMany(b => b);

    static IEnumerable<Block> Read(string file)
    {
        using var reader = new StreamReader(typeof(Contract).Assembly.GetManifestResourceStream(file)!);
        // The separator needs bare line feeds around it, so a file with carriage returns would not
        // be split. Blocks are parsed at once, and one that cannot be parsed throws while the
        // Contract is being built.
        return [.. reader.ReadToEnd().Split("\n=====\n", StringSplitOptions.RemoveEmptyEntries).Select(b => new Block(b.Trim('\n')))];
    }

    /// <summary>The requests that this one can be, with its arguments; if none, what is wrong with the nearest.</summary>
    public (IReadOnlyList<(string Name, Dictionary<string, string> Arguments, bool NeedsToken)> Found, string Wrong) Find(Call call)
    {
        var found = new List<(string, Dictionary<string, string>, bool)>();
        var nearest = (Score: -1, Wrong: "unknown address");
        foreach (var block in blocks[call.Verb + call.Host])
        {
            // Fresh for each block, since a check that fails late may already have stored
            // arguments.
            var arguments = new Dictionary<string, string>();
            var (score, wrong) = block.Check(call, arguments);
            if (wrong == null)
                found.Add((block.Name, arguments, block.NeedsToken));
            else if (score > nearest.Score)
                nearest = (score, $"{block.Name}: {wrong}");
        }
        return (found, found.Count > 0 ? "" : nearest.Wrong);
    }

    /// <summary>One description.</summary>
    internal sealed partial class Block
    {
        /// <summary>
        /// Names of text arguments. Fits treats a described text equal to one of them as a slot and
        /// stores what was sent there.
        /// </summary>
        readonly HashSet<string> arguments = [];
        /// <summary>
        /// Texts taken from "arg" and "with" lines. Where one stands in the description, Fits
        /// accepts any text.
        /// </summary>
        readonly HashSet<string> examples = [];
        /// <summary>
        /// Paths in the form that Compare builds, such as "$.items"; they must match it exactly.
        /// </summary>
        readonly string[] ownLists = [];
        readonly List<string> records = [];
        readonly string path,
            query;
        readonly Dictionary<string, string> headers = new(StringComparer.OrdinalIgnoreCase);
        readonly string body = "";

        /// <summary>JSON examples of arguments that are no plain texts.</summary>
        public Dictionary<string, string> Examples { get; } = [];

        /// <summary>What is stored on the phone, where the request depends on it.</summary>
        public Dictionary<string, string> Circumstances { get; } = [];
        public string Address => $"{Host}/{path}{(query == "" ? "" : "?" + query)}";
        public IReadOnlyDictionary<string, string> Headers => headers;
        public string Body => body;

        /// <summary>
        /// Reads a block in order: the name, settings up to an empty line, the request line,
        /// headers up to the next empty line, then the body. The empty line before the request is
        /// required even without settings.
        /// </summary>
        public Block(string text)
        {
            var lines = text.Split('\n');
            var at = 1;
            Name = lines[0];
            for (; lines[at] != ""; at++)
            {
                if (lines[at].StartsWith("args "))
                    arguments = [.. lines[at][5..].Split(' ', StringSplitOptions.RemoveEmptyEntries)];
                if (lines[at].StartsWith("each "))
                    ownLists = lines[at][5..].Split(' ');
                if (!lines[at].StartsWith("arg ") && !lines[at].StartsWith("with "))
                    continue;
                var equals = lines[at].IndexOf(" = ", StringComparison.Ordinal);
                // From the line "arg tags = ["a","b"]" come the name tags and the JSON text after
                // the first equals sign; Collect then adds a, b and a|b to the examples.
                var (name, value) = (lines[at][(lines[at].IndexOf(' ') + 1)..equals], lines[at][(equals + 3)..]);
                if (lines[at].StartsWith("with "))
                {
                    Circumstances[name] = value;
                    // Stored settings may turn up in the request piece by piece: "x:1|y:2" adds x,
                    // 1, y and 2.
                    foreach (var part in value.Split('|', ':'))
                        examples.Add(part);
                    continue;
                }
                Examples[name] = value;
                var json = JsonNode.Parse(value);
                Collect(json);
                if (json is JsonObject record)
                    records.Add(MembersOf(record));
            }
            // Steps over the empty line. From "GET national/a/b?c=d" come the verb GET, the host
            // national, the path a/b and the query c=d.
            var request = lines[++at].Split(' ', 2);
            Verb = request[0];
            var slash = request[1].IndexOf('/');
            Host = request[1][..slash];
            var rest = request[1][(slash + 1)..];
            (path, query) = rest.IndexOf('?') is var mark and >= 0 ? (rest[..mark], rest[(mark + 1)..]) : (rest, "");
            for (at++; at < lines.Length && lines[at] != ""; at++)
                if (lines[at].IndexOf(':') is var colon and > 0)
                    headers[lines[at][..colon]] = lines[at][(colon + 1)..].TrimStart();
            // Without an empty line after the headers the body stays empty, and Check then wants
            // none in the request.
            if (at < lines.Length)
                body = string.Join('\n', lines[(at + 1)..]);
        }

        public string Name { get; }
        public string Verb { get; }
        public string Host { get; }
        public bool NeedsToken => headers.GetValueOrDefault("Authorization") is "Bearer NAT" or "Bearer GRP";

        void Collect(JsonNode? json)
        {
            switch (json)
            {
                case JsonObject o:
                    foreach (var (_, value) in o)
                        Collect(value);
                    break;
                case JsonArray a:
                    foreach (var value in a)
                        Collect(value);
                    // Tags travel as one text.
                    if (a.Count > 1)
                        examples.Add(string.Join('|', a));
                    break;
                case { } value:
                    examples.Add(value.ToString());
                    break;
            }
        }

        /// <summary>Null when the call fits; the score tells how far it got.</summary>
        public (int Score, string? Wrong) Check(Call call, Dictionary<string, string> found)
        {
            // Scores rise with each stage passed: 0 address, 1 query, 2 described headers, 3 extra
            // headers, 4 kind of body, 5 and more JSON, 9 a fit. CheckJson adds the number of dots
            // in the faulty path, so a fault at $.a.b scores 7.
            var (mine, theirs) = (path.Split('/'), call.Path.Split('/'));
            if (mine.Length != theirs.Length)
                return (0, "another address");
            // Split before decoding, so an escaped slash inside a segment stays part of it.
            for (var i = 0; i < mine.Length; i++)
                if (!Fits(Uri.UnescapeDataString(mine[i]), Uri.UnescapeDataString(theirs[i]), found))
                    return (0, "another address");
            // An empty query splits into one empty piece, so two empty queries agree here. The
            // order of the parameters counts.
            var asked = query.Split('&');
            var given = call.Query.Split('&');
            if (asked.Length != given.Length)
                return (1, "another query");
            for (var i = 0; i < asked.Length; i++)
            {
                var (a, b) = (asked[i].Split('=', 2), given[i].Split('=', 2));
                if (
                    a.Length != b.Length
                    || a[0] != b[0]
                    || a.Length > 1 && !Fits(Uri.UnescapeDataString(a[1]), Uri.UnescapeDataString(b[1]), found)
                )
                    return (1, $"query \"{given[i]}\" instead of \"{asked[i]}\"");
            }
            foreach (var (name, value) in headers)
            {
                if (!call.Headers.TryGetValue(name, out var sent))
                {
                    if (value == "")
                        continue;
                    return (2, $"header {name} is missing");
                }
                if (!Fits(value.Trim(), sent.Trim(), found))
                    return (2, $"header {name} is \"{(name == "Authorization" ? "..." : sent)}\"");
            }
            // A header beyond the description fails the call unless Transports lists it, so a new
            // one has to go there or into the block.
            foreach (var name in call.Headers.Keys)
                if (!headers.ContainsKey(name) && !Transports.Contains(name))
                    return (3, $"header {name} does not belong here");
            return body switch
            {
                "" => call.Body.Length == 0 ? (9, null) : (4, "a body where none belongs"),
                "jpeg" => call.Body.AsSpan().StartsWith((ReadOnlySpan<byte>)[0xFF, 0xD8]) ? (9, null) : (4, "no JPEG"),
                _ when body.StartsWith("form\n") => Form(call, found),
                _ when body.StartsWith("multipart\n") => Multipart(call),
                _ => CheckJson(call, found),
            };
        }

        // Set by the web client itself
        static readonly HashSet<string> Transports = new(
            ["Host", "Content-Length", "Content-Type", "Accept-Encoding", "Connection", "Transfer-Encoding"],
            StringComparer.OrdinalIgnoreCase
        );

        (int, string?) Form(Call call, Dictionary<string, string> found)
        {
            // Field decodes the sent value but the example is used as it stands, so descriptions
            // hold plain text.
            foreach (var line in body.Split('\n')[1..])
            {
                var (name, value) = (line[..line.IndexOf('=')], line[(line.IndexOf('=') + 1)..]);
                if (!Fits(value, call.Field(name), found))
                    return (4, $"form field {name}");
            }
            return (9, null);
        }

        (int, string?) Multipart(Call call)
        {
            // Only the presence of a field is tested: "field title=x" looks for name="title".
            // Values are neither compared nor stored as arguments.
            foreach (var line in body.Split('\n')[1..])
                if (line.StartsWith("field ") && !call.Text.Contains($"name=\"{line[6..line.IndexOf('=')]}\""))
                    return (4, $"upload without {line}");
            return (9, null);
        }

        (int, string?) CheckJson(Call call, Dictionary<string, string> found)
        {
            if (call.Json is not { } sent)
                return (4, "the body is no JSON");
            // After "exact " stands a JSON string whose content is JSON itself, hence the two
            // parses.
            var expected = body.StartsWith("exact ") ? JsonNode.Parse(JsonNode.Parse(body[6..])!.GetValue<string>()) : JsonNode.Parse(body);
            // A record that the app got from us goes back changed here and there: its members are whatever we sent.
            if (expected is JsonObject whole && records.Contains(MembersOf(whole)))
                return (9, null);
            // The deeper the fault lies, the nearer the description.
            return Compare(expected, sent, "$", found) is { } wrong ? (5 + wrong.Split(' ')[0].Count('.'), wrong) : (9, null);
        }

        /// <summary>
        /// The order of members counts: "a b" and "b a" are different records.
        /// </summary>
        static string MembersOf(JsonObject record) => string.Join(' ', record.Select(m => m.Key));

        /// <summary>
        /// Returns null for a fit, else a message that must begin with the path and a space:
        /// CheckJson counts the dots before the first space for its score.
        /// </summary>
        string? Compare(JsonNode? expected, JsonNode? sent, string at, Dictionary<string, string> found)
        {
            switch (expected)
            {
                case null:
                    return sent == null ? null : $"{at} is not null";
                case JsonObject mine:
                    if (sent is not JsonObject theirs)
                        return $"{at} is no object";
                    var names = mine.Select(m => m.Key).ToList();
                    var given = theirs.Select(m => m.Key).ToList();
                    if (!names.SequenceEqual(given))
                        return $"{at} has the members {string.Join(", ", given)} instead of {string.Join(", ", names)}";
                    // Evaluated lazily, so comparison stops at the first fault, but arguments
                    // found before it stay in the dictionary.
                    return names.Select(n => Compare(mine[n], theirs[n], $"{at}.{n}", found)).FirstOrDefault(w => w != null);
                case JsonArray mine:
                    if (sent is not JsonArray list)
                        return $"{at} is no list";
                    // Each entry may follow any of the described shapes, an empty list passes, and
                    // no arguments are taken from here.
                    if (ownLists.Contains(at))
                        return list.Select(
                                (entry, i) => mine.Any(m => HasShape(m, entry)) ? null : $"{at}[{i}] is like none of the described entries"
                            )
                            .FirstOrDefault(w => w != null);
                    // Lists made of the caller's own lists are as long as those: what goes on is like the last described entry.
                    if (mine.Count != list.Count && (examples.Count == 0 || mine.Count == 0))
                        return $"{at} has {list.Count} entries";
                    // With two described entries and four sent, the third and fourth are both
                    // compared with the second. A shorter list is compared only as far as it goes.
                    return list.Select((entry, i) => Compare(mine[Math.Min(i, mine.Count - 1)], entry, $"{at}[{i}]", found))
                        .FirstOrDefault(w => w != null);
                default:
                    // Here true and false are two different kinds. An example's text lifts the
                    // rule, so a described 5 that is also in an "arg" line may arrive as "5".
                    if (
                        sent is not JsonValue value
                        || value.GetValueKind() != expected.GetValueKind() && !examples.Contains(expected.ToString())
                    )
                        return $"{at} is of another kind";
                    return Fits(expected.ToString(), value.ToString(), found) ? null : $"{at} is \"{value}\" instead of \"{expected}\"";
            }
        }

        /// <summary>The same members in the same order and of the same kinds; of the values only a characteristic's name counts.</summary>
        static bool HasShape(JsonNode? expected, JsonNode? sent) =>
            (expected, sent) switch
            {
                (JsonObject mine, JsonObject theirs) => mine.Select(m => m.Key).SequenceEqual(theirs.Select(m => m.Key))
                    && NameOf(mine) == NameOf(theirs)
                    && mine.All(m => HasShape(m.Value, theirs[m.Key])),
                (JsonArray mine, JsonArray theirs) => mine.Count == theirs.Count && mine.Zip(theirs, HasShape).All(fits => fits),
                _ => expected?.GetValueKind() == sent?.GetValueKind(),
            };

        // Pictures are numbered: img1Url, img2Url.
        static string NameOf(JsonObject characteristic) =>
            string.Concat($"{characteristic["characteristicName"]}".Where(c => !char.IsAsciiDigit(c)));

        /// <summary>Whether a text may stand where the example stands.</summary>
        bool Fits(string example, string sent, Dictionary<string, string> found)
        {
            // Comes first so that the sent text is stored before a broader rule can accept it. An
            // argument that occurs twice keeps the later text.
            if (arguments.Contains(example))
            {
                found[example] = sent;
                return true;
            }
            // Only the case is checked; nothing is stored under the argument's name.
            if (example.StartsWith("{lower:", StringComparison.Ordinal))
                return sent != "" && !sent.Any(char.IsUpper);
            if (example == sent || examples.Contains(example))
                return true;
            // The pattern is not anchored: an example with {any} somewhere inside accepts any text
            // as a whole.
            if (Anything().IsMatch(example))
                return true;
            // Nobody has signed in yet.
            if (sent == "Bearer" && example.StartsWith("Bearer ", StringComparison.Ordinal))
                return true;
            // "$.id=productId", "3556...": the changing part stands behind the last sign
            var cut = example.LastIndexOfAny(['=', '>', ' ']);
            // With "$.id=productId" and "$.id=B7", the part up to the equals sign must be the
            // same; the rest goes round again as productId and B7, which stores B7. The remainder
            // holds none of the signs, so this recurses once.
            if (cut >= 0 && sent.StartsWith(example[..(cut + 1)], StringComparison.Ordinal))
                return Fits(example[(cut + 1)..], sent[(cut + 1)..], found);
            // Last resort for certain fixed examples: "en" also accepts "al" or an empty text,
            // "android" also "ios", and "9.9.9" whatever is not empty. Equal texts were accepted
            // further up.
            return example switch
            {
                "en" => sent is "al" or "",
                "android" => sent == "ios",
                "9.9.9" => sent != "",
                "355601234567" or "CHANNEL" or "40718" => true,
                "NAT" or "GRP" or "NATR" or "GRPR" => true,
                _ => false,
            };
        }

        [GeneratedRegex(@"\{(any|setting:\w+)\}|2026-05-04")]
        private static partial Regex Anything();
    }
}
