/*
 * Checks the requests that HttpCollections builds against the blocks of Contract, and checks
 * LocalOperator and Contract.Find with the same requests. Build picks a prepare method by
 * reflection, fills its arguments from a block's examples and invokes it on a new factory. The
 * result goes to Compare, which looks at verb, address, headers and body, or through AsCall to the
 * operator or to Find. The tests that loop over blocks set the shared circumstances field before
 * Build, because the factory's page lookup reads it. They gather faults in a list and assert at
 * the end, so one run can report several blocks.
 */
using System.Reflection;
using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Avalonia;
using Avalonia.Headless.XUnit;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Microsoft.Extensions.Time.Testing;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Operator;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Backend;

/// <summary>
/// Every request that the app can make against its description in the operator's contract: verb, address, headers and body,
/// sign by sign.
/// </summary>
public sealed partial class WireFormatTests : IDisposable
{
    /// <summary>
    /// Overloads stay in as separate entries, so a name can occur more than once; Build chooses
    /// among them and the coverage check compares distinct names.
    /// </summary>
    static readonly List<MethodInfo> Builders = [.. typeof(HttpCollections).GetMethods().Where(m => m.Name.StartsWith("prepare"))];

    readonly string folder = Directory.CreateTempSubdirectory("ovra-wire-").FullName;
    /// <summary>
    /// The clock stands still at this instant, so a time written into a request can be compared
    /// with fixed text in the contract.
    /// </summary>
    readonly FakeTimeProvider time = new(new DateTimeOffset(2026, 5, 4, 3, 2, 1, TimeSpan.Zero));
    /// <summary>
    /// Compare and AsCall cut this same address off the front of a request's address as literal
    /// text, so the three must change together.
    /// </summary>
    readonly Settings settings = new(Json.Missing, new Uri("http://127.0.0.1:1/"));
    readonly PreferenceStore store;
    readonly List<string> log = [];
    /// <summary>
    /// Replaced for each block. The lookup in Factory reads the field when it is called, not when
    /// the factory is made.
    /// </summary>
    IReadOnlyDictionary<string, string> circumstances = new Dictionary<string, string>();

    /// <summary>
    /// xUnit makes a new instance for each test, so each one starts from these preferences in a
    /// folder of its own. The four short token values are also what the log is searched for in the
    /// hostile test.
    /// </summary>
    public WireFormatTests()
    {
        store = new PreferenceStore(folder, "preferences");
        store.Change(keys =>
        {
            keys[Cons.loggedInUserKorAccessToken] = "NAT";
            keys[Cons.loggedInUserKorRefreshAccessToken] = "NATR";
            keys[Cons.loggedInUserEu2Token] = "GRP";
            keys[Cons.loggedInUserEu2RefreshToken] = "GRPR";
            keys[Cons.authUserMsisdn] = "355601234567";
            keys[Cons.selectedLanguage] = "en";
            keys[Cons.KorOrNot] = "1";
            keys[Cons.urbanAirshipChannelId] = "CHANNEL";
            keys[Cons.authUserPIN] = "40718";
        });
    }

    /// <summary>
    /// The store was made on this folder, so it is saved while the folder still exists.
    /// </summary>
    public void Dispose()
    {
        store.Save();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Each call gives a new factory over the same store, settings, clock and log. A page value
    /// comes from the circumstance "page/{page}/{key}" and is split at the bar: "a|b" gives ("a",
    /// "b"), "a" gives ("a", ""), and a missing entry gives two empty strings.
    /// </summary>
    HttpCollections Factory() =>
        new(
            new HttpSources(
                store,
                settings,
                time,
                new DebugLog(t =>
                {
                    log.Add(t);
                    return t;
                }),
                "android",
                "9.9.9",
                (page, key) =>
                    circumstances.TryGetValue($"page/{page}/{key}", out var item)
                        ? (item.Split('|')[0], item.Split('|').ElementAtOrDefault(1) ?? "")
                        : ("", "")
            )
        );

    [AvaloniaFact]
    public void Every_request_looks_as_described()
    {
        var faults = new List<string>();
        var contract = new Contract().Blocks.ToList();
        foreach (var block in contract)
        {
            circumstances = block.Circumstances;
            // Circumstances under "page/" are answered by the lookup in Factory; the others are
            // preferences and must be in the store before the request is built.
            foreach (var (key, value) in circumstances)
                if (!key.StartsWith("page/"))
                    store.Set(key, value);
            try
            {
                Compare(block, Build(block), fault => faults.Add($"{block.Name}: {fault}"));
            }
            catch (Exception e)
            {
                // Build invokes by reflection, which wraps a builder's exception, so the base
                // exception is the one worth reporting. Catching it here lets the remaining blocks
                // run.
                faults.Add($"{block.Name}: {e.GetBaseException().GetType().Name} {e.GetBaseException().Message}");
            }
            // Takes this block's preferences out of the way of the next one. KorOrNot goes back to
            // the constructor's "1"; any other key becomes empty, not what it held before.
            foreach (var key in circumstances.Keys)
                if (!key.StartsWith("page/"))
                    store.Set(key, key == Cons.KorOrNot ? "1" : "");
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
        // Fails in both directions: for a builder that the contract doesn't describe and for a
        // block that has no builder.
        Assert.Equal(Builders.Select(b => b.Name).Distinct().Order(), contract.Select(b => b.Name).Distinct().Order());
    }

    /// <summary>Whatever a customer types or a backend sends, a request keeps its shape.</summary>
    [AvaloniaFact]
    public void Hostile_values_change_no_request()
    {
        // Mixes JSON quoting, address separators, a path step upwards, a non-ASCII letter, a line
        // break that would start a new header, and braces. Build hands it only to string
        // parameters that have neither an example nor a circumstance.
        const string hostile = "a\"b\\c&d=e/../f?g#h ë\r\nX-Evil: 1{}";
        var faults = new List<string>();
        foreach (var block in new Contract().Blocks.DistinctBy(b => b.Name))
        {
            circumstances = block.Circumstances;
            // The same block with harmless values, in which such a string parameter holds its own
            // name, serves as the measure for the address.
            var plain = Build(block);
            WebRequest request;
            try
            {
                // A builder may refuse the text with an ArgumentException, which counts as a pass.
                // Any other exception ends the test.
                request = Build(block, hostile);
            }
            catch (Exception e) when (e.GetBaseException() is ArgumentException)
            {
                continue;
            } // refused before it exists
            // Counts the pieces between separators. The hostile text put in unescaped would add
            // five, for its &, its =, its two / and its ?, while an escaped one adds none.
            if (request.Address.Split('/', '?', '&', '=').Length != plain.Address.Split('/', '?', '&', '=').Length)
                faults.Add($"{block.Name}: address {request.Address}");
            // With canonicalisation off, the address is parsed as written instead of having its
            // path and query tidied first.
            if (!Uri.TryCreate(request.Address, new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true }, out _))
                faults.Add($"{block.Name}: no address");
            // Only printable ASCII may stand in a header value: CR and LF lie below the space, and
            // ë lies above the tilde.
            if (request.Headers.Any(h => h.Value.Any(c => c is < ' ' or > '~')))
                faults.Add($"{block.Name}: header");
            // Only a body without a type of its own that opens like JSON is parsed; empty bodies,
            // forms and uploads don't match the pattern.
            if (request.BodyType == null && request.Body is [(byte)'{' or (byte)'[', ..] && !Json.Read(request.Body).Exists)
                faults.Add($"{block.Name}: body {Encoding.UTF8.GetString(request.Body)}");
            if (request.TimeOut != TimeSpan.FromSeconds(60) || request.Certificate == null)
                faults.Add($"{block.Name}: time-out or certificate check");
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
        string[] secrets = [.. settings.Secrets, "NAT", "GRP", "NATR", "GRPR"];
        // The word boundaries keep NAT from matching inside NATR, which is why the refresh tokens
        // are listed separately.
        Assert.DoesNotContain(log, line => secrets.Any(s => Regex.IsMatch(line, $@"\b{Regex.Escape(s)}\b")));
    }

    /// <summary>The operator knows every request, whatever values it carries, and says so when it cannot serve one.</summary>
    [AvaloniaFact]
    public async Task The_operator_recognises_every_request_and_finds_faults()
    {
        var local = new LocalOperator(null, time);
        local.State.Customers["355601234567"] = new Customer { Number = "355601234567" };
        // The operator gets tokens that it issued itself, for the same number that the constructor
        // stored as authUserMsisdn; the constructor's "NAT" and "GRP" are unknown to it.
        store.Set(Cons.loggedInUserKorAccessToken, local.GiveTokens("355601234567").Access);
        store.Set(Cons.loggedInUserEu2Token, local.GiveTokens("355601234567").Access);
        var faults = new List<string>();
        foreach (var block in new Contract().Blocks)
        {
            circumstances = block.Circumstances;
            // In a block without any examples the free string parameters become "7"; otherwise
            // each gets its own name.
            var request = Build(block, block.Examples.Count == 0 ? "7" : null);
            var answer = await Ask(local, request);
            var text = Encoding.UTF8.GetString(answer.Body);
            // A 501 is a fault only if the operator logged the call under a name that isn't a
            // builder's. Under a prepare name it means that the request was recognised but can't
            // be served, which is accepted.
            if (text.Contains("does not fit") || answer.Status == 501 && !local.Received.Last().Name.StartsWith("prepare"))
                faults.Add($"{block.Name}: {answer.Status} {text}");

            if (request.Headers.Count < 3)
                continue;
            // This alters the request itself, so it has to follow the first call. The ending
            // "ystem" catches header names such as System or sourcesystem whatever their case,
            // while the other two names must match exactly.
            request.Headers.RemoveAll(h =>
                h.Key.EndsWith("ystem", StringComparison.OrdinalIgnoreCase) || h.Key == "kn-source" || h.Key == "Authorization"
            );
            // Here 501 counts as taken too, since it would mean that the request was still
            // recognised without these headers.
            if ((await Ask(local, request)).Status is 200 or 201 or 501)
                faults.Add($"{block.Name}: taken without its headers");
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    /// <summary>
    /// Each row names a builder, a text in its body, the replacement, and a part of the expected
    /// fault. An empty last value means that the changed body must still be found: img7Url passes
    /// as an image name, photo fails at characteristicsValue[1].
    /// </summary>
    [AvaloniaTheory]
    [InlineData("prepareSellPhysicalProducts", "img2Url", "img7Url", "")]
    [InlineData("prepareSellPhysicalProducts", "img2Url", "photo", "characteristicsValue[1]")]
    [InlineData("prepareSellPhysicalProducts", "1500", "\"1500\"", "price[1]")]
    [InlineData("prepareSellDigitalProducts", "originalPrice", "firstPrice", "price[0]")]
    [InlineData("prepareSellDigitalProducts", "coupon_serial", "serial", "lineItem[0]")]
    [InlineData("prepareUpdateMarketPlaceProduct", "bike|city bike", "guitar", "")]
    [InlineData("prepareUpdateMarketPlaceProduct", "\"tag\"", "\"tags\"", "characteristicsValue[0]")]
    [InlineData("prepareActivatePortofolioStandardOffer", "\"payment_methods\"", "\"payment\"", "productCharacteristic[0].name")]
    [InlineData("prepareOverWritePortofolioPegaOffer", "\"delete\"", "\"remove\"", "productOrderItem")]
    [InlineData("prepareSaveBundleCombination", "\"selected\"", "\"chosen\"", "status")]
    [InlineData("prepareRewardActivateProduct", "COUPON-7", "COUPON-8", "")]
    public void Bodies_are_checked_down_to_their_lists(string name, string part, string changed, string wrong)
    {
        var contract = new Contract();
        var request = Build(contract.Blocks.First(b => b.Name == name));
        // Only the body changes, at each place where the text occurs; verb, address and headers
        // stay valid, so a failure must come from the body.
        var (found, fault) = contract.Find(AsCall(request) with { Body = Encoding.UTF8.GetBytes(request.BodyText.Replace(part, changed)) });
        Assert.Equal(wrong == "", found.Count > 0);
        // For the rows with an empty last value this holds for any fault text, so the line above
        // alone decides them.
        Assert.Contains(wrong, fault);
    }

    static async Task<Answer> Ask(LocalOperator local, WebRequest request) => (await local.Ask(AsCall(request)))!;

    /// <summary>
    /// Cuts off scheme, host and port but keeps the leading slash, as a server would see the
    /// address. Two headers whose names differ only in case would make ToDictionary throw.
    /// </summary>
    static Call AsCall(WebRequest request)
    {
        var headers = request.Headers.ToDictionary(h => h.Key, h => h.Value, StringComparer.OrdinalIgnoreCase);
        return Server.From(request.Verb, request.Address["http://127.0.0.1:1".Length..], headers, request.Body);
    }

    /// <summary>
    /// Makes the request that a block describes. The parameter text stands in for string parameters
    /// for which the block gives no value; without it they receive their own names, which the
    /// contract can then spell out in its addresses and bodies.
    /// </summary>
    WebRequest Build(Contract.Block block, string? text = null)
    {
        // Among overloads, the first one whose parameters cover all the example names wins. The
        // example sendErrorToKor is allowed to have no parameter.
        var builder = Builders
            .Where(b => b.Name == block.Name)
            .First(b => block.Examples.Keys.All(k => k == "sendErrorToKor" || b.GetParameters().Any(p => p.Name == k)));
        // The order of the cases matters. A string parameter whose example opens with a brace gets
        // that JSON as raw text; any other example is converted by Value. Next comes a
        // circumstance of the same name, read as true or false, and then the free text. Anything
        // else throws, so a new parameter of another type needs an example in the contract.
        var arguments = builder
            .GetParameters()
            .Select(p =>
                block.Examples.TryGetValue(p.Name!, out var example) && example[0] == '{' && p.ParameterType == typeof(string) ? example
                : example != null ? Value(p.ParameterType, JsonNode.Parse(example), text)
                : block.Circumstances.TryGetValue(p.Name!, out var flag) ? flag == "true"
                : p.ParameterType == typeof(string) ? text ?? p.Name
                : throw new InvalidOperationException($"there is no example for {p.ParameterType.Name} {p.Name}")
            )
            .ToArray();
        return (WebRequest)builder.Invoke(Factory(), arguments)!;
    }

    /// <summary>An example as the type that the request's argument has.</summary>
    static object? Value(Type type, JsonNode? example, string? text)
    {
        if (type == typeof(string))
            return example!.ToString();
        if (type == typeof(Json))
            return Json.Read(example?.ToJsonString() ?? "null");
        if (type == typeof(int))
            return example!.GetValue<int>();
        if (type == typeof(float))
            return example!.GetValue<float>();
        if (type == typeof(bool))
            return example!.GetValue<bool>();
        // Parsed from the written JSON, not by way of a double, so 1.50 keeps its two decimals and
        // is sent with them.
        if (type == typeof(decimal))
            return decimal.Parse(example!.ToJsonString(), System.Globalization.CultureInfo.InvariantCulture);
        if (type == typeof(DateTimeOffset))
            return DateTimeOffset.Parse(example!.ToString(), System.Globalization.CultureInfo.InvariantCulture);
        if (type.IsEnum)
            return Enum.Parse(type, example!.ToString());
        // The example's content is ignored: a blank image of 2 by 3 pixels is enough, as Compare
        // only looks at how the JPEG begins.
        if (type == typeof(Bitmap))
            return new WriteableBitmap(new PixelSize(2, 3), new Vector(96, 96), PixelFormat.Rgba8888, AlphaFormat.Unpremul);
        // The first row sets the width, so [[1,2],[3,4]] becomes a 2 by 2 table. An empty table or
        // a shorter later row throws.
        if (type == typeof(Json[,]))
        {
            var rows = example!.AsArray();
            var table = new Json[rows.Count, rows[0]!.AsArray().Count];
            for (var i = 0; i < rows.Count; i++)
            for (var j = 0; j < table.GetLength(1); j++)
                table[i, j] = Json.Read(rows[i]![j]!.ToJsonString());
            return table;
        }
        if (example is JsonArray items)
        {
            // The element type comes from the array type or from the first generic argument, and
            // each entry is converted by the same method. The List serves directly for list
            // interfaces; an array parameter needs the copy below.
            var item = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
            var list = (System.Collections.IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(item))!;
            foreach (var entry in items)
                list.Add(Value(item, entry, text));
            if (!type.IsArray)
                return list;
            var array = Array.CreateInstance(item, list.Count);
            list.CopyTo(array, 0);
            return array;
        }
        // A record of the app's own: its constructor or its fields by name.
        var members = example!.AsObject();
        // The constructor with the most parameters is used, matched to members regardless of case.
        // A missing member arrives as null, which Json and Bitmap parameters accept and the other
        // types answer with an exception.
        var made = type.GetConstructors().OrderByDescending(c => c.GetParameters().Length).First();
        var given = made.GetParameters()
            .Select(p =>
                Value(p.ParameterType, members.FirstOrDefault(m => m.Key.Equals(p.Name, StringComparison.OrdinalIgnoreCase)).Value, text)
            )
            .ToArray();
        var record = made.Invoke(given);
        // Without constructor parameters the members are set one by one, and here the names must
        // match in case. An unknown name throws, so a misspelt example doesn't pass unnoticed.
        if (given.Length == 0)
            foreach (var (name, value) in members)
            {
                if (type.GetProperty(name) is { } property)
                    property.SetValue(record, Value(property.PropertyType, value, text));
                else if (type.GetField(name) is { } field)
                    field.SetValue(record, Value(field.FieldType, value, text));
                else
                    throw new InvalidOperationException($"{type.Name} has no {name}");
            }
        return record;
    }

    void Compare(Contract.Block block, WebRequest request, Action<string> fault)
    {
        var address = request.Address.StartsWith("http://127.0.0.1:1/") ? request.Address["http://127.0.0.1:1/".Length..] : request.Address;
        if (request.Verb != block.Verb)
            fault($"{request.Verb} instead of {block.Verb}");
        if (address != block.Address)
            fault($"address\n  {address}\n  {block.Address}");

        // Two passes are needed: this one finds missing or wrong headers, the next finds those
        // that the contract doesn't list.
        foreach (var (name, value) in block.Headers)
            if (!request.Headers.Exists(h => h.Key == name && Same(value, h.Value)))
                fault($"header \"{name}: {Filled(value)}\" is \"{(request.Headers.Has(name) ? request.Headers[name] : "absent")}\"");
        foreach (var (name, _) in request.Headers)
            if (!block.Headers.ContainsKey(name))
                fault($"header {name} is too much");

        var sent = Encoding.UTF8.GetString(request.Body);
        // The first line of the described body says how to compare it; for forms and uploads the
        // lines after it list the fields in the order they must be sent.
        var lines = block.Body.Split('\n');
        switch (lines[0])
        {
            case "":
                if (sent != "")
                    fault("a body where none belongs");
                break;
            case "jpeg":
                if (request.Body is not [0xFF, 0xD8, ..])
                    fault("no JPEG");
                break;
            case "form":
                // Each line is split at its first = only, so a value may contain more of them. The
                // value is escaped after its placeholders are filled: "a=b c" must be sent as
                // "a=b%20c".
                var form = string.Join(
                    '&',
                    lines[1..].Select(l => l.Split('=', 2)).Select(f => $"{f[0]}={Uri.EscapeDataString(Filled(f[1]))}")
                );
                if (form != sent)
                    fault($"form\n  {sent}\n  {form}");
                break;
            case "multipart":
                // Each part is reduced to one line, so the boundary and the bytes of a file don't
                // count, but names, types, values and order do.
                var parts = Part()
                    .Matches(sent)
                    .Select(m =>
                        m.Groups["file"].Success
                            ? $"file {m.Groups["name"]} {m.Groups["file"]} {m.Groups["type"]}"
                            : $"field {m.Groups["name"]}={m.Groups["value"]}"
                    );
                if (!parts.SequenceEqual(lines[1..].Select(Filled)))
                    fault($"upload\n  {string.Join("\n  ", parts)}");
                break;
            // What follows "exact " is a JSON string on the same line, whose escapes can express
            // line breaks. The body must equal it character for character, spacing included.
            case ['e', 'x', 'a', 'c', 't', ' ', .. var literal]:
                var exact = Filled(JsonNode.Parse(literal)!.GetValue<string>());
                if (exact != sent)
                    fault($"body\n  {sent}\n  {exact}");
                break;
            default:
                if (Difference(Json.Read(block.Body), Json.Read(sent), "$") is { } difference)
                    fault(difference);
                break;
        }
    }

    /// <summary>Where two trees part: member order, kinds and the written form of numbers count.</summary>
    string? Difference(Json expected, Json sent, string at)
    {
        // This comes before the check of kinds, so "{any}" accepts an object, a list or null as
        // well as text.
        if (expected.Kind == JsonKind.Text && expected.Text == "{any}")
            return null;
        if (expected.Kind != sent.Kind)
            return $"{at} is {sent.Kind} {sent.Write()} instead of {expected.Kind} {expected.Write()}";
        if (expected.Kind == JsonKind.Object)
        {
            var names = expected.Members.Select(m => m.Key).ToList();
            var given = sent.Members.Select(m => m.Key).ToList();
            if (!names.SequenceEqual(given))
                return $"{at} has {string.Join(", ", given)}\n  instead of {string.Join(", ", names)}";
            // Evaluated lazily, so the search stops at the first difference and reports its path,
            // such as $.items[1].price.
            return names.Select(n => Difference(expected[n], sent[n], $"{at}.{n}")).FirstOrDefault(d => d != null);
        }
        if (expected.Kind == JsonKind.Array)
        {
            if (expected.Count != sent.Count)
                return $"{at} has {sent.Count} entries instead of {expected.Count}";
            return Enumerable
                .Range(0, expected.Count)
                .Select(i => Difference(expected[i], sent[i], $"{at}[{i}]"))
                .FirstOrDefault(d => d != null);
        }
        return Same(expected.Text, sent.Text) ? null : $"{at} is \"{sent.Text}\" instead of \"{Filled(expected.Text)}\"";
    }

    /// <summary>
    /// Compares one value after filling its placeholders. Without "{any}" spaces at both ends are
    /// ignored. With it the text becomes a pattern: Regex.Escape escapes the opening brace but not
    /// the closing one, hence the odd search text, and "Bearer {any}" then accepts whatever follows
    /// "Bearer ", line breaks included.
    /// </summary>
    bool Same(string expected, string sent)
    {
        var filled = Filled(expected);
        return filled.Contains("{any}")
            ? Regex.IsMatch(sent, "^" + Regex.Escape(filled).Replace(@"\{any}", ".*") + "$", RegexOptions.Singleline)
            : filled.Trim() == sent.Trim();
    }

    /// <summary>Puts the settings and lower-cased arguments into a text that names them.</summary>
    string Filled(string text) =>
        Placeholder()
            .Replace(
                text,
                m =>
                    m.Groups["name"].Value switch
                    {
                        var argument when m.Groups["kind"].Value == "lower" => argument.ToLowerInvariant(),
                        "complaintMailboxDomain" => SettingOf("complaintMailbox").Split('@')[^1],
                        "processorHostName" => new Uri(SettingOf("processorHost")).Host,
                        var name => SettingOf(name),
                    }
            );

    /// <summary>
    /// Finds a property of Settings regardless of case. An unknown name and a null value both
    /// throw, so a misspelt placeholder shows up as an error and isn't compared as empty text.
    /// </summary>
    string SettingOf(string name) =>
        typeof(Settings)
            .GetProperties()
            .FirstOrDefault(p => p.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            ?.GetValue(settings)
            ?.ToString()
        ?? throw new InvalidOperationException($"there is no setting {name}");

    /// <summary>
    /// Needs a kind and a colon, so "{any}" is left alone for Same and Difference to interpret.
    /// </summary>
    [GeneratedRegex(@"\{(?<kind>setting|lower):(?<name>\w+)\}")]
    private static partial Regex Placeholder();

    /// <summary>
    /// Matches either a file, with its name and content type, or a plain field, whose value follows
    /// the blank line and ends at the next carriage return; a field value that spans lines would
    /// not match.
    /// </summary>
    [GeneratedRegex(
        "name=\"(?<name>[^\"]*)\"(?:; filename=\"(?<file>[^\"]*)\"\r\nContent-Type: (?<type>[^\r]*)\r\n|\r\n\r\n(?<value>[^\r]*)\r\n)"
    )]
    private static partial Regex Part();
}
