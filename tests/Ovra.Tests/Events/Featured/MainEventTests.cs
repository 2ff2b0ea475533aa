/*
 * Follows the one featured party through booking, countdown and the pass at the bar, and the list
 * of rooms beside it. A test that needs a booked party puts its id in the line's EventEntries
 * instead of tapping through the booking. Odd replies are made by rewriting prepareGetYouthEvent
 * before the screen opens, while the passing of time comes from app.Time alone.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Events.Featured;
using Xunit;

namespace Ovra.Tests.Events.Featured;

public class MainEventTests
{
    /// <summary>
    /// The start of the party in UTC, to which the tests set their clock. It has to match the date
    /// the operator gives, shown as 18:00 09.05.26.
    /// </summary>
    static readonly DateTimeOffset Start = new(2026, 5, 9, 18, 0, 0, TimeSpan.Zero);

    [AvaloniaFact]
    public async Task A_booking_brings_the_pass_and_the_countdown()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("MainEvent");
        await app.Sees("eventDatePanel", "18:00 09.05.26");
        await app.Use("bookNowBtn");
        await app.Use("bookAction");
        await app.Sees("bookedSuccessfullPanel", "See you on the square");
        await app.Sees("countDownContainer", "05 days 14 hours 57 min");
        await app.Sees("QrThumbnail");
        await app.Use("ovraPassPanel");
        await app.Sees("SerialCode", "OV-");
    }

    /// <summary>
    /// On 9 May 2026 the first customer is 21 and the second still 16, which decides the kind of
    /// drink. The birth date is written month first.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("05/21/2004", "alchoholTicket")]
    [InlineData("05/21/2009", "nonAlchoholTicket")]
    public async Task When_the_countdown_ends_the_pass_is_for_the_bar(string born, string drink)
    {
        await using var app = await TestApp.SignedIn(line: ana => (ana.BirthDate, ana.EventEntries) = (born, ["EV-party-20260509"]));
        await app.Open("Settings");
        // One minute before the start the countdown still runs, so its end happens while the
        // screen is open.
        app.Time.SetUtcNow(Start.AddMinutes(-1));
        await app.Open("MainEvent");
        await app.Sees("countDownContainer", "00 days 00 hours");

        // The clock may well jump over the very second.
        app.Time.Advance(TimeSpan.FromMinutes(2));
        await app.Sees(drink, "1 free drink");
        await app.Sees("ovraPassPanel", "at the bar");
        Assert.False(app.Shows("countDownContainer") || app.Shows("mainMessageText"));

        // Three hours later, at 21:01, the pass is over, but the screen learns this only when it
        // is read again.
        app.Time.Advance(TimeSpan.FromHours(3));
        app.App.Stage.Reload();
        await app.Sees("mainMessageText", "Cheers!");
    }

    /// <summary>
    /// The parts are days, hours, minutes and seconds: 86400 + 7200 + 180 + 4 gives 93784. Spaces
    /// and fractions are allowed, so half an hour and 1.5 seconds make 1801.5. A missing part or
    /// one that is no number gives null rather than a guess.
    /// </summary>
    [Theory]
    [InlineData("1:2:3:4", 93784.0)]
    [InlineData(" 0 : 0.5 :0: 1.5", 1801.5)]
    [InlineData("1:2:3", null)]
    [InlineData("1:2:x:4", null)]
    public void The_time_left_is_four_numbers(string text, double? seconds) =>
        Assert.Equal(seconds, MainEventController.TimeUntilStart(text)?.TotalSeconds);

    [AvaloniaFact]
    public async Task A_chosen_room_closes_the_list()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Rooms");
        await app.Use("showRoomContainer");
        await app.Use("Room 2");
        // The tap must pick the room by its id, "acoustic", and not by the name on the button; the
        // log is where that id can be seen.
        Assert.Contains(app.App.Log.Lines, line => line.Contains("clicked roomid is acoustic"));
        await app.Use("goToEventList");
        await app.Sees("Video of the week");
    }

    /// <summary>
    /// The reply says that no time is left and would say so again. If a countdown that starts at
    /// zero asked for a new reading, the screen would reload without end, so five seconds must pass
    /// with a single request.
    /// </summary>
    [AvaloniaFact]
    public async Task A_party_that_is_due_but_has_not_begun_is_read_once()
    {
        await using var app = await TestApp.SignedIn(line: ana => ana.EventEntries = ["EV-party-20260509"]);
        app.Rewrite(
            "prepareGetYouthEvent",
            reply =>
            {
                reply[0]!["validityPeriod"]!["toDate"]!["date"] = "0:0:0:0";
                return reply;
            }
        );
        await app.Open("MainEvent");
        await app.Sees("QrThumbnail");
        app.Time.Advance(TimeSpan.FromSeconds(5));
        await app.Sees("countDownContainer", "00 days 00 hours 00 min 00 sec");
        Assert.Equal(1, app.Asked("prepareGetYouthEvent"));
    }

    /// <summary>
    /// An unreadable time must take neither the pass from a customer who has booked nor the button
    /// from one who has not.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(true, "ovraPassPanel")]
    [InlineData(false, "bookNowBtn")]
    public async Task A_time_left_that_nobody_can_read_costs_only_the_countdown(bool isBooked, string shown)
    {
        await using var app = await TestApp.SignedIn(line: ana => ana.EventEntries = isBooked ? ["EV-party-20260509"] : []);
        app.Rewrite(
            "prepareGetYouthEvent",
            reply =>
            {
                reply[0]!["validityPeriod"]!["toDate"]!["date"] = "soon";
                return reply;
            }
        );
        await app.Open("MainEvent");
        await app.Sees(shown);
        Assert.False(app.Shows("countDownContainer"));
    }

    /// <summary>
    /// A thousands separator, a bare number and even a word all leave the booking open; only a
    /// readable zero closes it. The replacement looks for "500" with its quotes, so it swaps the
    /// whole JSON value.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("\"1,500\"", true)]
    [InlineData("500.0", true)]
    [InlineData("\"plenty\"", true)]
    [InlineData("\"0\"", false)]
    public async Task Places_are_left_however_their_number_is_written(string left, bool canBook)
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite("prepareGetYouthEvent", reply => JsonNode.Parse(reply.ToJsonString().Replace("\"500\"", left))!);
        await app.Open("MainEvent");
        await app.Sees("bookNowBtn");
        Assert.Equal(canBook, app.Find("bookNowBtn")!.IsEffectivelyEnabled);
    }

    /// <summary>
    /// The booking reaches the operator, but its answer is empty, so the app can claim neither
    /// success nor failure. Agreeing to the prompt reads the event again, and the pass shows that
    /// the booking was made.
    /// </summary>
    [AvaloniaFact]
    public async Task A_booking_that_says_nothing_is_not_taken_for_one()
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite("prepareBookEventAction", _ => new JsonArray());
        await app.Open("MainEvent");
        await app.Use("bookNowBtn");
        await app.Use("bookAction");
        await app.Sees("orderPanel", "It may have gone through");
        await app.Use("PromptYes");
        await app.Sees("QrThumbnail");
    }

    /// <summary>
    /// An empty list means no party at all, while a party that names no tickets counts as sold out.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("[]", "NothingOn")]
    [InlineData("""[{"validityPeriod":{"toDate":{"date":"1:0:0:0"}}}]""", "noMoreTicketsPanel")]
    public async Task Without_a_party_or_its_tickets_nothing_can_be_booked(string reply, string told)
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite("prepareGetYouthEvent", _ => JsonNode.Parse(reply)!);
        await app.Open("MainEvent");
        await app.Sees(told);
        // The pattern covers a button that is missing as well as one that is there but disabled.
        Assert.False(app.Find("bookNowBtn") is { IsEffectivelyEnabled: true });
    }
}
