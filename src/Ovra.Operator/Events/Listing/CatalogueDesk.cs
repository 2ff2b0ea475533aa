/*
 * Lists a fixed set of weekly events and takes ticket orders, draw entries and votes for them. A
 * Series describes an event that recurs, and EditionOf turns it into this week's dated edition,
 * whose id the app sends back with its orders. Ordered finds the series for such an id, and the
 * handler then checks that its category fits. Taking part is recorded as the edition's id in the
 * customer's entries, from which TakesPart and HasEntry derive the status, the result and the
 * right to a serial. Votes are left to ContestDesk.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Events.Listing;

/// <summary>The events of the product catalogue: tickets for money, draws, votes and live streams.</summary>
sealed class CatalogueDesk
{
    /// <summary>
    /// The key goes into the edition's id and the picture's name, so changing it cuts customers off
    /// from entries they already have. The category decides which handler accepts an order for the
    /// series.
    /// </summary>
    sealed record Series(string Key, string Category, DayOfWeek Weekday, Words Name, Words Place, Words Tags, Words Text)
    {
        /// <summary>
        /// Stays 0 for events without a ticket to buy; the list shows it and BuyTicket charges it.
        /// </summary>
        public int Price { get; init; }

        /// <summary>Listed for the week that is over instead of the one to come.</summary>
        public bool IsOver { get; init; }
        /// <summary>
        /// A fixed mark, not the result of counting tickets.
        /// </summary>
        public bool IsSoldOut { get; init; }
    }

    /// <summary>
    /// Kept in a field of its own because the list holds it twice, as the coming draw and as last
    /// week's. It must stand above All: static fields are set in the order of the text, and All
    /// copies this one.
    /// </summary>
    static readonly Series Backstage = new(
        "backstage",
        "Draw",
        DayOfWeek.Thursday,
        new("Një natë në prapaskenë", "A night backstage"),
        new("Pallati i Kongreseve, Tiranë", "Palace of Congresses, Tirana"),
        new("short, muzikë", "draw, music"),
        new(
            "Dhjetë veta e ndjekin koncertin nga prapaskena dhe takojnë grupin. Lër e-mailin dhe hyr në short.",
            "Ten people watch the concert from backstage and meet the band. Leave your email to enter the draw."
        )
    );

    /// <summary>
    /// The order here does not matter to the app, which gets the list sorted by date. The ids of
    /// the editions must differ, though, as Ordered takes the first match; the two backstage
    /// entries share a key and differ by their week.
    /// </summary>
    static readonly Series[] All =
    [
        new(
            "concert",
            "TicketEvent",
            DayOfWeek.Friday,
            new("Netët e Kalasë", "Castle nights"),
            new("Kalaja e Beratit", "Berat castle"),
            new("koncert, bileta", "concert, tickets"),
            new(
                "Dy net muzikë brenda mureve të kalasë. Biletën e paguan me numrin tënd dhe e ke gjithmonë këtu.",
                "Two nights of music within the castle walls. You pay with your number, and the ticket is always here."
            )
        )
        {
            Price = 500,
        },
        new(
            "contest",
            "VotingEvent",
            DayOfWeek.Sunday,
            new("Videoja e javës", "Video of the week"),
            new("Këtu, në Ovra", "Right here in Ovra"),
            new("video, votim", "video, voting"),
            new(
                "Tri video arritën në finale. Shikoji dhe voto ato që të pëlqejnë.",
                "Three videos made the final. Watch them and vote for those you like."
            )
        ),
        Backstage,
        new(
            "live",
            "LiveEvent",
            DayOfWeek.Monday,
            new("Sesion akustik", "Acoustic session"),
            new("Drejtpërdrejt nga studioja", "Live from the studio"),
            new("live, muzikë", "live, music"),
            new("Një orë me këngë të reja, pa kabllo dhe pa biletë.", "An hour of new songs, unplugged and without a ticket.")
        ),
        new(
            "popup",
            "Popup",
            DayOfWeek.Saturday,
            new("Dyqani Ovra në shesh", "Ovra pop-up shop"),
            new("Sheshi Nënë Tereza, Tiranë", "Mother Teresa Square, Tirana"),
            new("dhurata, falas", "gifts, free"),
            new(
                "Ngjitëse, lojëra dhe kafe falas për dy ditë. Nuk duhet rezervim: thjesht eja.",
                "Stickers, games and free coffee for two days. No booking needed: just come by."
            )
        ),
        new(
            "games",
            "TicketEvent",
            DayOfWeek.Tuesday,
            new("Finalja e lojërave", "The gaming final"),
            new("Arena, Durrës", "Arena, Durrës"),
            new("lojëra, bileta", "games, tickets"),
            new("Tetë ekipet më të mira në një skenë.", "The eight best teams on one stage.")
        )
        {
            Price = 300,
            IsSoldOut = true,
        },
        Backstage with
        {
            IsOver = true,
            Name = new("Prapaskena: shorti", "Backstage: the draw"),
            Text = new("Shorti i javës që shkoi është hedhur.", "Last week's draw has been made."),
        },
    ];

    readonly LocalOperator local;

    public CatalogueDesk(LocalOperator local)
    {
        this.local = local;
        // Sorted afresh at each call. On a Thursday the backstage draw has place 0, the concert 1,
        // the pop-up 2, the contest 3, the live session 4, the games 5 and last week's draw 14.
        local.On(
            "prepareGetYouthEventsCategoriesNew",
            call => Answer.Ok(new JsonArray([.. All.OrderBy(s => EditionOf(s).PlaceOn(local.Today)).Select(s => Offering(call, s))]))
        );
        local.On(
            "prepareGetYouthVotingEventParticipants",
            call => Answer.Ok(new JsonArray([.. ContestDesk.Participants.Select(p => Participant(call, p))]))
        );
        local.On("preparebookTicket", BuyTicket);
        // One call name serves two purposes: a body with a description asks for the serial of a
        // ticket or prize, and one without it is a vote or an entry to a draw.
        local.On("prepareVoteParticipantOrDraw", call => call.Json?["description"] == null ? VoteOrEnter(call) : Serial(call));
        local.On("prepareGenerateQR_TicketEvent", QrCodes.Draw);
    }

    /// <summary>
    /// An event held today still counts as the coming one. If today is Wednesday the 10th, the
    /// backstage draw is on the 11th and the finished one was on the 4th.
    /// </summary>
    Edition EditionOf(Series series)
    {
        var next = Edition.Next(series.Key, series.Weekday, local.Today);
        return series.IsOver ? next.Previous : next;
    }

    /// <summary>
    /// Only ids of the editions listed now are found. The day after a backstage draw, its id
    /// belongs to the finished series instead of the open one, so handlers have to look at IsOver
    /// as well.
    /// </summary>
    Series? Ordered(Call call) => Array.Find(All, s => EditionOf(s).Id == call["eventID"]);

    /// <summary>
    /// A finished edition also counts the ready-made customers as entered, while a coming one goes
    /// by stored entries alone.
    /// </summary>
    bool TakesPart(Customer customer, Series series) =>
        series.IsOver ? EditionOf(series).WasEnteredBy(customer) : customer.EventEntries.Contains(EditionOf(series).Id);

    /// <summary>
    /// True when there is a code to show: for whoever holds a ticket, and for the winners of a
    /// finished draw. A draw still to come gives none, even to those who have entered.
    /// </summary>
    bool HasEntry(Customer customer, Series series) =>
        TakesPart(customer, series) && (series.Category == "TicketEvent" || series.IsOver && Edition.IsLucky(customer));

    static JsonObject Characteristic(string name, string value) =>
        new() { ["name"] = name, ["productSpecCharacteristicValue"] = Records.Id(value) };

    static JsonObject Attachment(string type, string url) => new() { ["attachmentType"] = type, ["url"] = url };

    JsonObject Offering(Call call, Series series)
    {
        var edition = EditionOf(series);
        var takesPart = TakesPart(call.Customer!, series);
        var hasEntry = HasEntry(call.Customer!, series);
        // Taking part is tested before sold out, so a ticket holder keeps seeing "applied". The
        // reason is "winner" or "nowinner" for those who were in a finished draw, "qrcodewinner"
        // for a ticket holder and empty otherwise. An edition runs from 18:00 on the day before to
        // 23:00 on its own day, so Friday's concert opens on Thursday evening.
        return new()
        {
            ["id"] = edition.Id,
            ["name"] = call.Say(series.Name),
            ["description"] = hasEntry ? "qrcodewinner" : "",
            ["lifecycleStatus"] =
                series.IsOver ? "finished"
                : takesPart ? "applied"
                : series.IsSoldOut ? "soldout"
                : "presented",
            ["statusReason"] = hasEntry
                ? series.IsOver
                    ? "winner"
                    : "qrcodewinner"
                : takesPart && series.IsOver
                    ? "nowinner"
                    : "",
            ["category"] = new JsonArray(new JsonObject { ["name"] = series.Category }),
            ["validFor"] = new JsonObject
            {
                ["startDateTime"] = $"{edition.Day.AddDays(-1):O}T18:00:00",
                ["endDateTime"] = $"{edition.Day:O}T23:00:00",
            },
            ["place"] = new JsonArray(new JsonObject { ["name"] = call.Say(series.Place) }),
            ["prodSpecCharValueUse"] = new JsonArray(
                Characteristic("event_price", $"{series.Price}"),
                Characteristic("long_desc", call.Say(series.Text)),
                Characteristic("tags", call.Say(series.Tags))
            ),
            ["attachment"] = new JsonArray(
                Attachment("image", $"{local.Address}pictures/event-{series.Key}.png"),
                Attachment("video_link", ContestDesk.Video(local, call, "live"))
            ),
        };
    }

    /// <summary>
    /// The start is noon on the day of the previous contest, so for a contest on the 14th it is the
    /// 7th. Votes and the voted mark are counted for the coming contest only.
    /// </summary>
    JsonObject Participant(Call call, ContestDesk.Participant participant) =>
        new()
        {
            ["id"] = participant.Id,
            ["name"] = participant.Name,
            ["statusReason"] = ContestDesk.HasVoted(local, call.Customer!, participant) ? "true" : "false",
            ["validFor"] = new JsonObject { ["startDateTime"] = $"{ContestDesk.Contest(local).Previous.Day:O}T12:00:00" },
            ["prodSpecCharValueUse"] = new JsonArray(
                Characteristic("text", call.Say(participant.Text)),
                Characteristic("votes", $"{ContestDesk.VotesOf(local, participant)}")
            ),
            ["attachment"] = new JsonArray(
                Attachment("thumbnail_link", $"{local.Address}pictures/event-video-{participant.Key}.png"),
                Attachment("video_link", ContestDesk.Video(local, call, participant.Key)),
                Attachment("image_link", $"{local.Address}pictures/avatar-{participant.Key}.png")
            ),
        };

    /// <summary>
    /// Votes, draw entries and purchases leave the serial empty; only Serial fills it in.
    /// </summary>
    static Answer Created(string serial = "") =>
        Answer.With(
            201,
            new JsonObject
            {
                ["productOrderItem"] = new JsonArray(new JsonObject { ["productOffering"] = new JsonObject { ["id"] = serial } }),
            }
        );

    Answer? BuyTicket(Call call)
    {
        var customer = call.Customer!;
        // The pattern turns away both an unknown id and an event of another category.
        if (Ordered(call) is not { Category: "TicketEvent" } series)
            return null;
        if (series.IsSoldOut)
            return Answer.Refused(call.Say("Biletat janë shitur të gjitha.", "The tickets are sold out."));
        if (TakesPart(customer, series))
            return Answer.Refused(call.Say("E ke tashmë një biletë.", "You have a ticket already."));
        if (!customer.IsSubscriber)
            return Vouchers.OnlyForLines(call);
        // All refusals that need no money come before this line, and the entry is added after it,
        // so nobody is charged for a ticket they cannot have, nor given one without paying.
        if (!customer.Pay(series.Price, series.Name, local.Time.GetUtcNow()))
            return Answer.NoCredit(call, series.Price);
        // Ordered matched this very id against the edition's, so TakesPart will find it.
        customer.EventEntries.Add(call["eventID"]);
        return Created();
    }

    Answer? VoteOrEnter(Call call)
    {
        // The same field holds a participant's id for a vote and an email address for a draw.
        var sent = call["participantOrEmailId"];
        // Last week's draw has the same category as the open one, so IsOver is what keeps it
        // closed to new entries.
        if (Ordered(call) is not { IsOver: false, Category: "VotingEvent" or "Draw" } series)
            return null;
        if (series.Category == "VotingEvent")
            return ContestDesk.Vote(local, call, sent, _ => Created());
        // Checks the form of the address only, and an empty one fails too. What gets stored for
        // the draw is the event's id.
        if (!System.Net.Mail.MailAddress.TryCreate(sent, out _))
            return Answer.Refused(call.Say("Kjo nuk duket si adresë e-maili.", "This does not look like an email address."));
        if (!call.Customer!.EventEntries.Add(call["eventID"]))
            return Answer.Refused(call.Say("Je tashmë në short.", "You are in the draw already."));
        return Created();
    }

    /// <summary>
    /// The serial is computed from the edition and the customer's number, so nothing has to be
    /// stored when it is issued. An unknown event gives null, while a known one without a ticket or
    /// a win gives a refusal.
    /// </summary>
    Answer? Serial(Call call) =>
        Ordered(call) is not { } series ? null
        : HasEntry(call.Customer!, series) ? Created(EditionOf(series).CodeOf(call.Customer!))
        : Answer.Refused(call.Say("Nuk ke biletë për këtë event.", "You have no ticket for this event."));
}
