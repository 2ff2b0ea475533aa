/*
 * Answers the story feed, records what customers do with stories, and serves the web page that
 * shows a partner's code. The stories stand in one static table, which Feed turns into JSON
 * through Item on each request, so language, likes and start times are worked out afresh. Likes
 * and events are kept on the Customer. The link that Item builds for a story with a code leads
 * back to PartnerPage, which finds the story by the id at the end of the path, so the two must
 * agree on its form.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.Home;

/// <summary>The partners' stories, and what customers do with them.</summary>
sealed class StoryDesk
{
    /// <summary>
    /// The most events kept for one customer; Remember drops the oldest beyond it.
    /// </summary>
    const int Remembered = 500;

    /// <summary>
    /// Id is what likes are stored under and what a partner page's address ends with, so it must be
    /// unique across all partners. Code takes precedence over Link; with neither, as in "mali-2",
    /// the action's address is empty. HoursOld counts back from the moment of the request, so a
    /// story keeps the same age however long the operator runs.
    /// </summary>
    sealed record Story(
        string Id,
        string Media,
        string Al,
        string En,
        string ActionAl = "",
        string ActionEn = "",
        string Code = "",
        string Link = "",
        double Seconds = 5,
        double HoursOld = 3
    );

    /// <summary>
    /// Logo is only the middle of the file name: "zeri" becomes "logo-zeri.png". A partner with a
    /// single story has to write "new Story(...)", because a lone "new(...)" could also stand for
    /// the whole array.
    /// </summary>
    sealed record Partner(string Name, string Logo, params Story[] Stories);

    // A medium ending in "-" has a version for each language. A code is shown on the partner's own page.
    static readonly Partner[] Partners =
    [
        new(
            "Kafe Mali",
            "kafe-mali",
            new("mali-1", "story-kafe-mali-", "Kafja e parë? Falas.", "First coffee? Free.", "Merr kodin", "Get the code", "MALI-4821"),
            new("mali-2", "story-kafe-mali.webm", "Si e bëjmë", "How we make it", HoursOld: 7)
        ),
        new(
            "Kino Hëna",
            "kino-hena",
            new(
                "hena-1",
                "story-kino-hena.webm",
                "Sonte në kino",
                "Tonight at the cinema",
                "Merr kodin",
                "Get the code",
                "HENA-1930",
                HoursOld: 1
            ),
            new(
                "hena-2",
                "story-kino-hena-",
                "Dy ulëse, një çmim",
                "Two seats, one price",
                "Merr kodin",
                "Get the code",
                "HENA-0220",
                HoursOld: 26
            )
        ),
        new(
            "Pica Rrota",
            "pica-rrota",
            new Story(
                "rrota-1",
                "story-pica-rrota-",
                "Një fetë nga ne",
                "A slice on us",
                "Merr kodin",
                "Get the code",
                "RROTA-3140",
                HoursOld: 0.7
            )
        ),
        new(
            "Zëri",
            "zeri",
            new("zeri-1", "story-zeri-", "Një muaj muzikë", "A month of music", "Merr kodin", "Get the code", "ZERI-0550", HoursOld: 50),
            new("zeri-2", "story-zeri.webm", "Ngrije zërin", "Turn it up", HoursOld: 51)
        ),
        new(
            "Libraria",
            "libraria",
            new Story(
                "libraria-1",
                "story-libraria-",
                "Sonte lexojmë",
                "Tonight we read",
                "Fto një mik",
                "Invite a friend",
                Link: "ovra://referral",
                HoursOld: 120
            )
        ),
    ];

    readonly LocalOperator local;

    public StoryDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetDashboardStories", Feed);
        foreach (
            var report in (string[])
                [
                    "prepareOpenStory",
                    "prepareCloseStory",
                    "prepareSkippedStory",
                    "prepareCTAStory",
                    "prepareHoldStory",
                    "prepareSharedStoryEvent",
                ]
        )
            local.On(report, Remember);
        // The operator answers pages before it looks at tokens, so PartnerPage has no customer to
        // rely on and must take everything from the path.
        local.Serve("partners", PartnerPage);
        local.On(
            "prepareLikeStory",
            call =>
            {
                var story = call["topicId"];
                var liked = call.Customer!.LikedStories;
                // A toggle: Remove returns false when the story was not liked, and only then is it
                // added. A second request takes the like back. Either way the request is recorded
                // as an event too.
                if (!liked.Remove(story))
                    liked.Add(story);
                return Remember(call);
            }
        );
    }

    /// <summary>
    /// Partners appear in table order, with their place counted from 1 and sent as text in
    /// "description".
    /// </summary>
    Answer Feed(Call call) =>
        Answer.Ok(
            new JsonArray([
                .. Partners.Select(
                    (partner, place) =>
                        new JsonObject
                        {
                            ["href"] = $"{local.Address}pictures/logo-{partner.Logo}.png",
                            ["description"] = (place + 1).ToString(CultureInfo.InvariantCulture),
                            ["name"] = partner.Name,
                            ["recommendationItem"] = new JsonArray([
                                .. partner.Stories.Select((story, at) => Item(call, partner, story, at + 1)),
                            ]),
                        }
                ),
            ])
        );

    JsonObject Item(Call call, Partner partner, Story story, int priority)
    {
        var english = call.Language == "en";
        // In English "story-zeri-" becomes "story-zeri-en.png", while "story-zeri.webm" stays as
        // it is. The ending of the result then decides between "video" and "image".
        var media = story.Media.EndsWith('-') ? $"{story.Media}{call.Language}.png" : story.Media;
        static JsonObject Value(string type, string value) => new() { ["valueType"] = type, ["value"] = value };
        return new JsonObject
        {
            ["id"] = story.Id,
            ["priority"] = priority.ToString(CultureInfo.InvariantCulture),
            ["product"] = new JsonObject
            {
                ["name"] = english ? story.En : story.Al,
                ["isCustomerVisible"] = call.Customer!.LikedStories.Contains(story.Id),
                ["productCharacteristic"] = new JsonArray(
                    Value(media.EndsWith(".webm") ? "video" : "image", $"{local.Address}pictures/{media}"),
                    Value("icon", $"{local.Address}pictures/logo-{partner.Logo}.png"),
                    Value("CTAText", english ? story.ActionEn : story.ActionAl),
                    Value("CTAUrl", story.Code == "" ? story.Link : $"ovra://webview/{local.Address}partners/{call.Language}/{story.Id}")
                ),
                ["productTerm"] = new JsonArray(
                    new JsonObject
                    {
                        ["duration"] = new JsonObject { ["amount"] = story.Seconds },
                        // Told in the country's own time, whatever the sign behind it says.
                        ["validFor"] = new JsonObject
                        {
                            ["startDateTime"] = local
                                .Time.GetLocalNow()
                                .AddHours(-story.HoursOld)
                                .ToString("yyyy-MM-dd'T'HH:mm:ss.ff'Z'", CultureInfo.InvariantCulture),
                        },
                    }
                ),
            },
        };
    }

    /// <summary>
    /// A path that does not start with "en/" gets the Albanian page.
    /// </summary>
    Answer PartnerPage(Call call)
    {
        var english = call.Path.StartsWith("en/", StringComparison.Ordinal);
        // The slash before the id makes the whole last segment match, not just its end. Stories
        // without a code are passed over, so asking for "mali-2" ends in the 404 below.
        foreach (var partner in Partners)
            if (partner.Stories.FirstOrDefault(s => s.Code != "" && call.Path.EndsWith('/' + s.Id, StringComparison.Ordinal)) is { } story)
                return local.Documents.Page(
                    "partner.html",
                    ("language", english ? "en" : "sq"),
                    ("partner", partner.Name),
                    ("logo", $"{local.Address}pictures/logo-{partner.Logo}.png"),
                    ("offer", english ? story.En : story.Al),
                    ("code", story.Code),
                    ("use", english ? "Show this code when you pay." : "Trego këtë kod kur të paguash.")
                );
        return Answer.Refused("There is no such page.", "", 404);
    }

    /// <summary>
    /// Serves all the story reports and the like request. The body must carry all four fields as
    /// strings; "correlationId" is stored as the event's story.
    /// </summary>
    static Answer Remember(Call call)
    {
        var report = call.Json!;
        string Text(string name) => report[name]!.GetValue<string>();
        var events = call.Customer!.StoryEvents;
        events.Add(new StoryEvent(Text("correlationId"), Text("eventType"), Text("description"), Text("eventTime")));
        // One event is added per call, so removing one is enough to hold the limit. The list is in
        // order of arrival, which makes index 0 the oldest.
        if (events.Count > Remembered)
            events.RemoveAt(0);
        return Answer.With(201, new JsonObject());
    }
}
