/*
 * Lists weekly events to a customer, takes bookings and lot entries, and hands out discount codes.
 * All is the fixed programme, and EditionOf turns a series into the dated edition whose id the app
 * sends back. Event renders a series for one customer, while Book and Discount go from that id
 * back to the series through Upcoming or All. Book adds the edition id to customer.EventEntries,
 * where Event finds it when it shows who takes part.
 */
using System.Text.Json.Nodes;
using static Ovra.Operator.Events.Vouchers;

namespace Ovra.Operator.Events.Listing;

/// <summary>The events that are booked for free, drawn by lot or looked back on.</summary>
sealed class VoucherEventsDesk
{
    /// <summary>
    /// Names parted by a bar, sent as one string. Event puts the same list on each past series, lot
    /// or not.
    /// </summary>
    const string Winners = "Ana Deda|Dritan Kola|Klea Marku|Ergi Shehu|Sara Hysa";

    static readonly Words Terms = new(
        "Një vend për çdo numër. Kodi i hyrjes është personal dhe vlen vetëm një herë.\n\nHyrja lejohet nga mosha 16 vjeç, me dokument identifikimi. Nëse eventi shtyhet, vendi yt mbetet.",
        "One place for each number. The entry code is personal and works only once.\n\nEntry is from age 16, with an ID. If the event is postponed, your place stays yours."
    );

    /// <param name="Type">"kne": a place for whoever books; "nokne_cg": drawn by lot; anything else: open to all.</param>
    sealed record Series(string Key, string Type, DayOfWeek Weekday, string Time, Words Name, Words Place, Words Text)
    {
        /// <summary>Listed for the week that is over instead of the one to come.</summary>
        public bool IsOver { get; init; }
        /// <summary>
        /// Event lists pictures with Enumerable.Range(1, Photos): 4 gives event-photo-1.png to
        /// event-photo-4.png, and 0 gives none. The file names hold no series key, so a second
        /// series with photos would show the same ones.
        /// </summary>
        public int Photos { get; init; }

        /// <summary>It is booked on a screen of its own.</summary>
        public string Link { get; init; } = "";

        /// <summary>The booking is the entry too.</summary>
        public bool HasNoDoor { get; init; }
    }

    /// <summary>
    /// Has to stand above All, because static fields are initialised in the order of the text.
    /// Below it, Cinema would still be null while All is built, and its "with" copy would throw.
    /// </summary>
    static readonly Series Cinema = new(
        "cinema",
        "nokne_cg",
        DayOfWeek.Wednesday,
        "20:30",
        new("Kinema nën yje", "Cinema under the stars"),
        new("Amfiteatri i Liqenit, Tiranë", "Lake amphitheatre, Tirana"),
        new(
            "Një film i madh, një batanije dhe kokoshka nga ne. Vendet ndahen me short: lër e-mailin dhe të njoftojmë një ditë përpara.",
            "A great film, a blanket, and popcorn on us. Seats are drawn by lot: leave your email and we will tell you the day before."
        )
    );

    /// <summary>
    /// The cinema is here twice: the one to come, and a copy with IsOver set. The copy keeps key
    /// and weekday, so both follow one weekly series, one edition apart. Book takes sunset, cinema
    /// and hunt; the party is left out by its Link, beach and food by IsOver.
    /// </summary>
    static readonly Series[] All =
    [
        new(
            "sunset",
            "kne",
            DayOfWeek.Friday,
            "19:00",
            new("DJ në perëndim", "Sunset DJ set"),
            new("Tarraca e Piramidës, Tiranë", "Pyramid rooftop, Tirana"),
            new(
                "Tre DJ, një tarracë dhe gjithë qyteti poshtë teje. Rezervo falas me numrin Korvanet dhe trego kodin në hyrje.",
                "Three DJs, one rooftop and the whole city below you. Book for free with your Korvanet number and show your code at the door."
            )
        ),
        Cinema,
        new(
            "party",
            "kne",
            DayOfWeek.Saturday,
            "",
            new("Ovra Live", "Ovra Live"),
            new("Sheshi Skënderbej, Tiranë", "Skanderbeg Square, Tirana"),
            new(
                "Festa më e madhe e javës: muzikë nën yje dhe pija e parë nga ne.",
                "The biggest party of the week: music under the stars, and the first drink on us."
            )
        )
        {
            Link = "ovra://mainevent",
        },
        new(
            "hunt",
            "kne",
            DayOfWeek.Sunday,
            "11:00",
            new("Gjuetia e krijesës", "The creature hunt"),
            new("Parku i Madh, Tiranë", "Grand Park, Tirana"),
            new(
                "Diçka fshihet mes pemëve. Rezervo, ngri telefonin dhe shiko përreth derisa ta gjesh.",
                "Something hides among the trees. Book, hold up your phone and look around until you find it."
            )
        )
        {
            HasNoDoor = true,
        },
        Cinema with
        {
            IsOver = true,
            Key = "cinema",
            Name = new("Kinema nën yje: shorti", "Cinema under the stars: the draw"),
        },
        new(
            "beach",
            "open",
            DayOfWeek.Sunday,
            "16:00",
            new("Festa në plazh", "Beach festival"),
            new("Dhërmi", "Dhërmi"),
            new(
                "Dy mijë veta, një skenë mbi rërë dhe muzikë deri në agim. Gjeje veten në foto.",
                "Two thousand people, a stage on the sand and music until dawn. Find yourself in the photos."
            )
        )
        {
            IsOver = true,
            Photos = 4,
        },
        new(
            "food",
            "open",
            DayOfWeek.Tuesday,
            "18:00",
            new("Nata e picës", "Pizza night"),
            new("Pazari i Ri, Tiranë", "New Bazaar, Tirana"),
            new("Pesë veta fituan një muaj pica falas nga Pica Rrota.", "Five people won a month of free pizza from Pica Rrota.")
        )
        {
            IsOver = true,
        },
    ];

    readonly LocalOperator local;

    public VoucherEventsDesk(LocalOperator local)
    {
        this.local = local;
        // The list is built anew on each call, since editions move with local.Today and labels
        // depend on the customer. OrderBy is stable, so editions with the same PlaceOn value stay
        // in the order of All.
        local.On(
            "prepareGetYouthEventsCategories",
            call => Answer.Ok(new JsonArray([.. All.OrderBy(s => EditionOf(s).PlaceOn(local.Today)).Select(s => Event(call, s))]))
        );
        local.On("prepareBookEvent", Book);
        local.On("prepareJoinEvent", Book);
        local.On("prepareGetDiscount", Discount);
        local.On("prepareGetUsersEventQRCode", QrCodes.Draw);
    }

    Edition EditionOf(Series series)
    {
        // Both cases start from the next edition, and a past series steps back by one. Ids thus
        // move with the day, and one that the app still holds may no longer match an event to
        // come.
        var next = Edition.Next(series.Key, series.Weekday, local.Today);
        return series.IsOver ? next.Previous : next;
    }

    /// <summary>
    /// Finds a series that can be booked here: one to come, with no screen of its own, whose
    /// edition has the id in the call. An unknown id, a past edition or the party gives null.
    /// </summary>
    Series? Upcoming(Call call) => Array.Find(All, s => s is { IsOver: false, Link: "" } && EditionOf(s).Id == call["eventId"]);

    JsonObject Event(Call call, Series series)
    {
        var customer = call.Customer!;
        var edition = EditionOf(series);
        var isLot = series.Type == "nokne_cg";
        // For an edition to come, EventEntries holds the very id that Book has added. A past
        // edition counts just for a lot, so a past open event carries no coupon.
        var takesPart = series.IsOver ? isLot && edition.WasEnteredBy(customer) : customer.EventEntries.Contains(edition.Id);
        var wins = Edition.IsLucky(customer);
        // Sent just when takesPart is true. A lot stays "Generated" until it is over and the
        // customer wins, then it is "Presented". A booked place is "Presented" at once, except the
        // hunt, whose HasNoDoor makes it "Redeemed" from the start.
        var couponState = isLot
            ? series.IsOver && wins
                ? "Presented"
                : "Generated"
            : series.HasNoDoor
                ? "Redeemed"
                : "Presented";
        var label =
            series.IsOver ? call.Say("Ka përfunduar", "This event is over")
            : takesPart ? call.Say("Je në short", "You are in the draw")
            : isLot ? call.Say("Hyr në short", "Enter the draw")
            : call.Say("Rezervo vendin", "Book a place");
        var result = wins
            ? call.Say("Fitove dy vende për filmin e ardhshëm!", "You won two seats for the next film!")
            : call.Say("Këtë herë s'pate fat. Provo përsëri javën tjetër.", "No luck this time. Try again next week.");
        List<JsonObject> characteristics =
        [
            Characteristic("imgUrl", $"{local.Address}pictures/event-{series.Key}.png"),
            Characteristic("location", call.Say(series.Place)),
            Characteristic("clientStatus", label, result),
            Characteristic("emailRequired", isLot ? "1" : "0"),
            Characteristic("winners", series.IsOver ? Winners : ""),
            Characteristic("termsAndConditions", call.Say(Terms)),
            .. Enumerable
                .Range(1, series.Photos)
                .Select(n => Characteristic("postEventImage", $"{local.Address}pictures/event-photo-{n}.png")),
        ];
        if (series.Link != "")
            characteristics.Add(
                Characteristic(
                    "redirectEvent",
                    series.Link,
                    call.Say("Biletat për këtë festë merren në faqen e saj.", "Tickets for this party are on a page of its own."),
                    "REDIRECT"
                )
            );
        // The time is left out when it is empty, as for the party; the sunset set gives its day
        // followed by " · 19:00". Without a coupon, Parts sends an empty productOffering.
        return new()
        {
            ["id"] = Records.Id(edition.Id),
            ["name"] = call.Say(series.Name),
            ["type"] = series.Type,
            ["status"] =
                !series.IsOver ? "Active"
                : isLot ? "Completed"
                : "Expired",
            ["lastActivityDate"] = new JsonObject
            {
                ["value"] = $"{Records.Day(edition.Day)}{(series.Time == "" ? "" : " · " + series.Time)}",
            },
            ["parts"] = Parts(
                takesPart ? new() { ["id"] = Records.Id(edition.CodeOf(customer)), ["status"] = couponState } : null,
                characteristics,
                call.Say(series.Text)
            ),
        };
    }

    /// <summary>
    /// Checks first and writes last, so a refusal leaves the customer unchanged. The first failing
    /// check gives the message: someone without a Korvanet number who enters the lot hears of a
    /// missing email first, then of missing data, and of the 15% discount last.
    /// </summary>
    Answer? Book(Call call)
    {
        if (Upcoming(call) is not { } series)
            return null;
        var customer = call.Customer!;
        var isLot = series.Type == "nokne_cg";
        if (isLot && call.Asked("partyId") == "")
            return Answer.Refused(call.Say("Për këtë event duhet një e-mail.", "This event needs an email address."));
        if (isLot && customer.DataLeft == 0)
            return Answer.Refused(
                call.Say(
                    "Shorti është për ata që kanë një paketë Ovra me internet.",
                    "The draw is for those who have an Ovra bundle with data."
                )
            );
        if (!customer.IsSubscriber)
            return Answer.Refused(
                call.Say(
                    "Vendet falas janë për numrat Korvanet. Ti mund të marrësh 15% ulje për biletën.",
                    "Free places are for Korvanet numbers. You can get 15% off a ticket instead."
                )
            );
        // Add tests and writes in one step: it returns false when the edition is already there, so
        // a second booking is refused. It must stay the last check, or a refused customer would be
        // on the list.
        if (!customer.EventEntries.Add(call["eventId"]))
            return Answer.Refused(call.Say("Je regjistruar tashmë.", "You are on the list already."));
        local.Keep();
        return Done(
            isLot
                ? call.Say("Je në short. Të shkruajmë një ditë përpara.", "You are in the draw. We will write to you the day before.")
                : call.Say("Vendi është i yti. Shihemi atje!", "The place is yours. See you there!")
        );
    }

    Answer? Discount(Call call)
    {
        // Searches past and linked series too, so that a known event without a discount gets a
        // refusal with a reason, while an unknown id gives null.
        if (Array.Find(All, s => EditionOf(s).Id == call["eventId"]) is not { } series)
            return null;
        // Upcoming gives null for a past or linked series, which then differs from the one found.
        // That leaves sunset and the coming cinema, for the customers whom Book turns away with a
        // hint at the 15%.
        if (call.Customer!.IsSubscriber || series != Upcoming(call) || series.HasNoDoor)
            return Answer.Refused(
                call.Say(
                    "Për këtë event nuk ka ulje: biletat nuk shiten.",
                    "There is no discount for this event: its tickets are not sold."
                ),
                "",
                421
            );
        return Answer.Ok(
            new JsonArray(
                new JsonObject
                {
                    ["desc"] = call.Say(
                        "Trego këtë kod në biletari dhe paguaj 15% më pak.",
                        "Show this code at the box office and pay 15% less."
                    ),
                    ["details"] = new JsonObject { ["reasonCode"] = EditionOf(series).CodeOf(call.Customer, "15") },
                }
            )
        );
    }
}
