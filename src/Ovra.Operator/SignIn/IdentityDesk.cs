/*
 * Runs a browser sign-in on Visit objects kept in memory, with the state value tying the calls
 * together. PreAuthorize opens a visit and gives its state to the app; the pages then lead through
 * TakeNumber, which texts a PIN, and TakeCode, which redirects to the callback with a code.
 * Exchange trades that code for tokens and removes the visit. RegistrationDesk lends the rule for
 * names and settles a waiting ID card before the number is judged.
 */
using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Ovra.Operator.SignIn;

/// <summary>The identity service: its login pages, and codes that are exchanged for tokens.</summary>
sealed class IdentityDesk
{
    /// <summary>One visit to the login page, from the app's question to the exchange.</summary>
    sealed class Visit
    {
        /// <summary>
        /// Key of the visit in the dictionary; it comes back with the pages' fields, in the
        /// redirect and in the exchange.
        /// </summary>
        public required string State { get; init; }
        public required string Language { get; init; }
        public required DateTimeOffset Until { get; init; }
        public string Number { get; set; } = "";

        /// <summary>The number as the customer wrote it: it stays in its field when it has to be put right.</summary>
        public string Typed { get; set; } = "";
        /// <summary>
        /// Stays "" until TakeNumber draws a PIN, which is how TakeCode knows that no SMS has gone
        /// out yet.
        /// </summary>
        public string Pin { get; set; } = "";
        public string FirstName { get; set; } = "";
        public string LastName { get; set; } = "";
        public int Tries { get; set; }

        /// <summary>What the app exchanges; "" until the customer has signed in here.</summary>
        public string Code { get; set; } = "";
    }

    /// <summary>
    /// Counted from PreAuthorize and not extended by later steps, so number, code and exchange must
    /// all fit into it.
    /// </summary>
    static readonly TimeSpan Life = TimeSpan.FromMinutes(10);

    readonly LocalOperator local;
    readonly RegistrationDesk registration;
    /// <summary>
    /// Keyed by State. Entries leave through Exchange or through the sweep in PreAuthorize.
    /// </summary>
    readonly Dictionary<string, Visit> visits = [];

    public IdentityDesk(LocalOperator local, RegistrationDesk registration)
    {
        this.local = local;
        this.registration = registration;
        local.On("prepareGETIDAASWebPreAuthorise", PreAuthorize);
        local.On("preparePOSTIDAASWebTokenExchange", Exchange);
        // The first three pages go through Find and show "over" when it yields nothing. "back"
        // reads the dictionary directly, because by then the visit has a Code and Find would turn
        // it away; for an unknown state Page gets null and falls back to empty fields.
        local.Serve(
            "identity",
            call =>
                call.Path switch
                {
                    "login" => Find(call.Asked("state")) is { } visit ? Page(visit, "number") : Page(null, "over"),
                    "number" => Find(call.Field("state")) is { } visit ? TakeNumber(call, visit) : Page(null, "over"),
                    "code" => Find(call.Field("state")) is { } visit ? TakeCode(call, visit) : Page(null, "over"),
                    "back" => Page(visits.GetValueOrDefault(call.Asked("state")), "back", link: "ovra://authenticate?" + call.Query),
                    _ => Answer.Refused("There is no such page.", "", 404),
                }
        );
    }

    /// <summary>
    /// PreAuthorize hands this out, TakeCode redirects to it and Exchange compares with it, so the
    /// app must send back exactly the callback_url it was given.
    /// </summary>
    string Callback => local.Address + "identity/back";

    /// <summary>
    /// Sixteen random bytes become 32 lower-case hex digits, which can stand in a query without
    /// escaping.
    /// </summary>
    static string Secret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    /// <summary>
    /// Null for an unknown state, for a visit past its time and for one that already has a Code.
    /// After a successful TakeCode the forms of that visit therefore lead to "over".
    /// </summary>
    Visit? Find(string state) =>
        visits.GetValueOrDefault(state) is { Code: "" } visit && visit.Until > local.Time.GetUtcNow() ? visit : null;

    Answer PreAuthorize(Call call)
    {
        // ToList finishes the search before the first removal, so the dictionary is not changed
        // while it is read. Visits are swept when a new one starts; until then an expired one can
        // still lie here, which is why Find and Exchange test Until themselves.
        foreach (var old in visits.Values.Where(v => v.Until < local.Time.GetUtcNow()).ToList())
            visits.Remove(old.State);
        var visit = new Visit
        {
            State = Secret(),
            Language = call.Language,
            Until = local.Time.GetUtcNow() + Life,
        };
        visits.Add(visit.State, visit);
        return Answer.Ok(
            new JsonObject
            {
                ["state"] = visit.State,
                ["redirect_url"] = $"{local.Address}identity/login?state={visit.State}",
                ["callback_url"] = Callback,
            }
        );
    }

    /// <param name="problem">What the page says is wrong.</param>
    Answer Page(Visit? visit, string step, string problem = "", string link = "") =>
        local.Documents.Page(
            "identity.html",
            ("step", step),
            ("problem", problem),
            ("language", visit?.Language == "en" ? "en" : "sq"),
            ("state", visit?.State ?? ""),
            ("number", visit?.Number ?? ""),
            ("typed", visit?.Typed ?? ""),
            ("first", visit?.FirstName ?? ""),
            ("last", visit?.LastName ?? ""),
            ("link", link)
        );

    /// <summary>
    /// For a number without an account the step is "code new", because TakeCode will then ask for a
    /// first and last name too.
    /// </summary>
    string CodeStep(Visit visit) => local.Line(visit.Number).IsRegistered ? "code" : "code new";

    Answer TakeNumber(Call call, Visit visit)
    {
        // 069 123 4567, +355 69 123 4567 and 69 123 4567 are the same line.
        visit.Typed = call.Field("number");
        var digits = string.Concat(visit.Typed.Where(char.IsAsciiDigit));
        // The length comes first, since digits[^9] would throw on a shorter text. "+355 69 123
        // 4567" gives 355691234567 and "069 123 4567" gives 0691234567; the last nine digits of
        // both are 691234567, which start with 6, and both end up as 355691234567.
        if (digits.Length < 9 || digits[^9] != '6')
            return Page(visit, "number", "wrong-number");
        visit.Number = "355" + digits[^9..];
        // Asked before a PIN is drawn, so a number that is kept out gets no SMS.
        if (Obstacle(local.Line(visit.Number)) is { Length: > 0 } obstacle)
            return Page(visit, "number", obstacle);
        // The upper bound is excluded, so the range is 0 to 999999. D6 keeps leading zeros: 42
        // becomes 000042, and TakeCode compares it as text.
        visit.Pin = RandomNumberGenerator.GetInt32(1_000_000).ToString("D6");
        visit.Tries = 5;
        local.SendSms(
            visit.Number,
            visit.Language == "en"
                ? $"{visit.Pin} is your code for Korvanet ID. Never share it."
                : $"{visit.Pin} është kodi yt për Korvanet ID. Mos ia trego askujt."
        );
        return Page(visit, CodeStep(visit));
    }

    /// <summary>What keeps a number out here as on the other ways in, by the page's name for it; "" for most.</summary>
    string Obstacle(Customer customer)
    {
        // Must run before the switch: it can turn a waiting card into an account or into
        // "unreadable", and the cases below read those fields.
        registration.Decide(customer);
        // The first match wins, so a refusal mark goes before the state of the account. An
        // "unreadable" card matches no case and yields "", which lets the customer go on and give
        // a name in TakeCode.
        return customer switch
        {
            { RefusedWith: "429" } => "too-many",
            { RefusedWith: "403" } => "locked",
            { LeftBecause: not null } or { IsRegistered: false, IdCard: "declined" } => "closed",
            { IsRegistered: false, IdCard: "waiting" } => "pending",
            { IsRegistered: false, RefusedWith: "491" } => "not-young",
            _ => "",
        };
    }

    Answer TakeCode(Call call, Visit visit)
    {
        // An empty code field would equal an empty Pin further down, so a visit without a PIN is
        // sent back to the number step.
        if (visit.Pin == "")
            return Page(visit, "number");
        // Kept before the checks, so the names are still in their fields when the page comes back
        // with a problem.
        visit.FirstName = call.Field("first").Trim();
        visit.LastName = call.Field("last").Trim();
        if (visit.Tries-- == 0)
            return Page(visit, "number", "tries");
        var customer = local.Line(visit.Number);
        // A customer marked "13" gets the answer for a wrong code even when the code is right.
        if (call.Field("code").Trim() != visit.Pin || customer.RefusedWith == "13")
            return Page(visit, CodeStep(visit), "wrong-code");
        // A number without an account gets one here, after the PIN has matched. IdCard is cleared
        // along with it, so an earlier "unreadable" does not stay on a registered customer.
        if (!customer.IsRegistered)
        {
            if (!RegistrationDesk.IsName(visit.FirstName) || !RegistrationDesk.IsName(visit.LastName))
                return Page(visit, CodeStep(visit), "wrong-name");
            customer.FirstName = visit.FirstName;
            customer.LastName = visit.LastName;
            customer.IsRegistered = true;
            customer.IdCard = "";
        }
        // Setting Code ends the page steps, as Find accepts a visit only while it is empty, and
        // makes Exchange possible.
        visit.Code = Secret();
        return Answer.Page("") with
        {
            Status = 302,
            Headers = new() { ["Location"] = $"{Callback}?code={visit.Code}&state={visit.State}" },
        };
    }

    /// <summary>A code is good once, for the visit it was given in.</summary>
    Answer Exchange(Call call)
    {
        // Remove comes first, so an attempt with a known state uses up the visit even when a later
        // condition refuses it. For an unknown state visit is null and the || stops there; the
        // refusal is then written in Albanian.
        if (
            !visits.Remove(call["state"], out var visit)
            || visit.Code == ""
            || visit.Code != call["subject_token"]
            || visit.Until < local.Time.GetUtcNow()
            || call["callback_url"] != Callback
        )
            return Answer.Refused(
                visit?.Language == "en" ? "This sign-in has expired. Please start again." : "Kjo hyrje ka skaduar. Fillo nga e para.",
                "invalid_grant"
            );
        return Answer.Ok(local.IdentityTokens(local.Line(visit.Number)));
    }
}
