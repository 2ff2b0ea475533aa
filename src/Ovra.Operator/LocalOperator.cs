using System.Collections.Concurrent;
using System.Text.Json.Nodes;

namespace Ovra.Operator;

/// <summary>
/// Plays every backend of the app: gateways, identity service, card processor, pictures and pages, with real state for each
/// phone number. What it has no state for yet it answers with 501 and the request's name.
/// </summary>
public sealed class LocalOperator
{
    readonly Dictionary<string, List<Func<Call, Answer?>>> requests = [];
    readonly Dictionary<string, Func<Call, Answer>> pages = [];
    readonly HashSet<string> open = [];
    readonly Lazy<Contract> contract = new(() => new Contract());
    readonly Lock gate = new();
    readonly string? file;

    /// <param name="file">Where the state is kept; without one it ends with the process.</param>
    /// <param name="address">Where the app reaches it: pictures and pages lie there.</param>
    public LocalOperator(string? file, TimeProvider time, Uri? address = null)
    {
        this.file = file;
        Time = time;
        State = Remember();
        Address = address ?? new Uri("http://127.0.0.1:1/");
        Documents = new Documents(this);
        Uploads = new Uploads(file);

        Desks.Open(this);
    }

    /// <summary>Its customers, for an address book that is still empty.</summary>
    public IReadOnlyList<(string Name, string Number)> People
    {
        get
        {
            lock (gate)
                return
                [
                    .. State.Customers.Values.Where(c => c.FirstName != "").Select(c => ($"{c.FirstName} {c.LastName}", "+" + c.Number)),
                ];
        }
    }

    public TimeProvider Time { get; }
    internal DateOnly Today => DateOnly.FromDateTime(Time.GetLocalNow().Date);
    public State State { get; private set; }
    public Uri Address { get; internal set; }
    public Switches Switches { get; } = new();
    internal Documents Documents { get; }
    internal Uploads Uploads { get; }

    /// <summary>What each desk has to say in the list of a line's service balances: credit, units, boxes, promotions.</summary>
    internal List<Func<Call, IEnumerable<JsonNode>>> ServiceBalances { get; } = [];

    /// <summary>An SMS leaves for a number: number, sender, text.</summary>
    public event Action<string, string, string>? SmsSent;

    /// <summary>What has been asked, newest last, for tests and curious engineers.</summary>
    public ConcurrentQueue<(string Name, Call Call, Answer Answer)> Received { get; } = new();

    /// <summary>
    /// Answers the request that the app's factory makes under this name. Several desks may share a name, and some requests look
    /// alike on the wire: a desk answers null to what is another one's, an order for a product it does not sell for instance.
    /// </summary>
    /// <param name="withoutToken">Also for somebody who has not signed in: <see cref="Call.Customer"/> is null then.</param>
    internal void On(string name, Func<Call, Answer?> answer, bool withoutToken = false)
    {
        if (!requests.TryAdd(name, [answer]))
            requests[name].Add(answer);
        if (withoutToken)
            open.Add(name);
    }

    /// <summary>Answers everything under the first folder of an address: web pages that a customer works with.</summary>
    internal void Serve(string folder, Func<Call, Answer> answer) => pages.Add(folder, answer);

    /// <summary>Does something later by itself, if the operator still runs then.</summary>
    internal void After(TimeSpan time, Action work) =>
        Task.Delay(time, Time)
            .ContinueWith(
                _ =>
                {
                    lock (gate)
                    {
                        Do(() =>
                        {
                            work();
                            Keep();
                        });
                    }
                },
                TaskScheduler.Default
            );

    /// <summary>Saves the state. A desk calls it when a GET has changed something; after any other verb it happens by itself.</summary>
    internal void Keep()
    {
        if (file != null)
            State.Save(file);
    }

    /// <summary>The file tells people where it is served, from the start.</summary>
    internal void MovesTo(int port)
    {
        if (State.Port == port)
            return;
        State.Port = port;
        Do(Keep);
    }

    State Remember()
    {
        var state = State.Load(file);
        ReadyMadeCustomers.AddTo(state, Time.GetUtcNow());
        return state;
    }

    /// <summary>What the disk does not take has not happened: everything is as it was last saved.</summary>
    void Do(Action work)
    {
        try
        {
            work();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The local operator cannot save: {e.Message}");
            var port = State.Port;
            State = Remember();
            State.Port = port;
        }
    }

    internal void SendSms(string number, string text) => SmsSent?.Invoke(number, "Ovra", text);

    /// <summary>Null when it stays silent.</summary>
    public async Task<Answer?> Ask(Call call, CancellationToken cancel = default)
    {
        if (call.Host == "control")
        {
            if (call.Path == "received")
                return Answer.Ok(new JsonArray([.. Received.Select(r => (JsonNode)$"{r.Name} {r.Answer.Status}")]));
            if (call.Path == "expire")
                ExpireTokens();
            else
                Switches.Set(call);
            return Answer.Ok();
        }
        if (Switches.Delay > TimeSpan.Zero)
            await Task.Delay(Switches.Delay, Time, cancel);
        if (Switches.Silent)
            return null;
        lock (gate)
        {
            var name = call.Path;
            var answer = Answer.Refused("", "", 500);
            Do(() =>
            {
                (name, var decided) = Decide(call);
                if (call.Verb != "GET")
                    Keep();
                answer = decided;
            });
            // What is typed into a page may be a card's number.
            Received.Enqueue((name, pages.ContainsKey(call.Host) ? call with { Body = [] } : call, answer));
            if (Received.Count > 1000)
                Received.TryDequeue(out _);
            return Switches.Break(name + " " + call.Path, answer);
        }
    }

    (string Name, Answer) Decide(Call call)
    {
        if (call.Host is "pictures" or "pages")
            return (call.Path, Switches.Refuse(call.Path) ?? Documents.File(call));
        if (pages.TryGetValue(call.Host, out var page))
            return (call.Path, Switches.Refuse(call.Path) ?? page(call));

        var (found, wrong) = contract.Value.Find(call);
        if (found.Count == 0)
            return ("", Answer.Refused($"This request does not fit its description. {wrong}", "", 400));

        var (name, _, needsToken) = found.FirstOrDefault(f => requests.ContainsKey(f.Name), found[0]);
        var customer = Owner(call);
        if (needsToken && customer == null && !(open.Contains(name) && call.Header("Authorization").Trim() == "Bearer"))
            return (name, Answer.Expired);
        if (Switches.Refuse($"{string.Join(' ', found.Select(f => f.Name))} {call.Path}") is { } refusal)
            return (name, refusal);
        if (!requests.ContainsKey(name))
            return (name, Answer.Refused($"{name} is not served here yet.", "", 501));

        customer?.EndBundles(Time.GetUtcNow());
        foreach (var (candidate, arguments, _) in found)
        foreach (var desk in requests.GetValueOrDefault(candidate, []))
            if (desk(call with { Arguments = arguments, Customer = customer }) is { } answer)
                return (candidate, answer);
        return (name, Answer.Refused(call.Say("Kjo nuk ofrohet më.", "This is no longer on offer.")));
    }

    // ---- tokens

    static readonly TimeSpan AccessLife = TimeSpan.FromHours(1),
        RefreshLife = TimeSpan.FromDays(90);

    Customer? Owner(Call call) =>
        call.Header("Authorization") is ['B', 'e', 'a', 'r', 'e', 'r', ' ', .. var text]
        && State.Tokens.TryGetValue(text, out var token)
        && token.Use == "access"
        && token.Until > Time.GetUtcNow()
            ? State.Customers.GetValueOrDefault(token.Number)
            : null;

    internal (string Access, string Refresh) GiveTokens(string number)
    {
        foreach (var old in State.Tokens.Where(t => t.Value.Until < Time.GetUtcNow()).Select(t => t.Key).ToList())
            State.Tokens.Remove(old);
        string Give(string use, TimeSpan life)
        {
            var text = Convert.ToHexStringLower(System.Security.Cryptography.RandomNumberGenerator.GetBytes(24));
            State.Tokens[text] = new Token
            {
                Number = number,
                Use = use,
                Until = Time.GetUtcNow() + life,
            };
            return text;
        }
        return (Give("access", AccessLife), Give("refresh", RefreshLife));
    }

    /// <summary>The number behind a refresh token, which is used up by this.</summary>
    internal string? UseRefreshToken(string text) =>
        State.Tokens.TryGetValue(text, out var token)
        && token.Use == "refresh"
        && State.Tokens.Remove(text)
        && token.Until > Time.GetUtcNow()
            ? token.Number
            : null;

    /// <summary>Signs a number out everywhere.</summary>
    internal void TakeTokens(string number)
    {
        foreach (var token in State.Tokens.Where(t => t.Value.Number == number).Select(t => t.Key).ToList())
            State.Tokens.Remove(token);
    }

    /// <summary>Every access token runs out now.</summary>
    public void ExpireTokens()
    {
        lock (gate)
            foreach (var token in State.Tokens.Values.Where(t => t.Use == "access"))
                token.Until = Time.GetUtcNow();
    }
}
