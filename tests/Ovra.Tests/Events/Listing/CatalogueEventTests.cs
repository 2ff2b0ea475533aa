/*
 * Covers the two event lists, Events and EventsNew, and what a customer can do with an entry: buy
 * a ticket, show its code, enter a draw, vote or watch. At signs in, opens EventsNew and then the
 * named event; tests that rewrite the list open it themselves, since the rewrite must come first.
 * Codes kept in PlainStore are shared by all events of their kind, so several tests plant a
 * foreign one to see that it is not taken for the event's own. Purchases are checked on the
 * operator's side too, by the credit and the number of orders.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Ovra.Events.Listing;
using Ovra.Events.Listing.Catalogue;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Events.Listing;

public class CatalogueEventTests
{
    static async Task<TestApp> At(string name, string language = "en", int credit = 950)
    {
        var app = await TestApp.SignedIn(language: language, line: ana => ana.Credit = credit);
        await app.Open("EventsNew");
        await app.OpenEvent(name);
        return app;
    }

    /// <summary>
    /// Coming events run from the nearest on, and past ones follow with the latest first. An event
    /// of the current day, 4 May, still counts as to come.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("Events", "cinema-20260506 sunset-20260508 party-20260509 hunt-20260510 beach-20260503 cinema-20260429 food-20260428")]
    [InlineData(
        "EventsNew",
        "live-20260504 games-20260505 backstage-20260507 concert-20260508 popup-20260509 contest-20260510 backstage-20260430"
    )]
    public async Task What_is_to_come_stands_in_the_order_of_its_days_before_what_is_over(string scene, string events)
    {
        await using var app = await TestApp.SignedIn();
        await app.Open(scene);
        var screen = (EventListScreen)app.App.Stage.View!.DataContext!;
        await app.Until(() => screen.Rows != null, "the events");
        // Rows with an empty id are left out, and the cut drops the leading "EV-" of the others.
        Assert.Equal(events, string.Join(' ', screen.Rows!.Where(row => row.Id != "").Select(row => row.Id[3..])));
    }

    /// <summary>
    /// An object where an array belongs is a failure: the customer sees an error, a report goes
    /// out, and the list must not claim that nothing is on. A real empty array is a valid answer
    /// and clears the error.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("Events", "prepareGetYouthEventsCategories")]
    [InlineData("EventsNew", "prepareGetYouthEventsCategoriesNew")]
    public async Task A_list_that_is_none_is_no_empty_one(string scene, string request)
    {
        await using var app = await TestApp.SignedIn();
        app.Replace(request, 200, "application/json", """{"status":"ok","events":{}}""");
        await app.Open(scene);
        await app.Sees("errorMessagePanel", "We could not reach the service");
        Assert.DoesNotContain("Nothing on yet", app.TextOf("EventsContainer"));
        await app.Until(() => app.Calls("prepareSendErrorDetails").Any(report => report.Text.Contains("no list")), "the report");

        app.Replace(request, 200, "application/json", "[]");
        await app.Use("ErrorTryAgain");
        await app.Sees("EventsContainer", scene == "Events" ? "Video of the week" : "Nothing on yet");
        Assert.False(app.Shows("errorMessagePanel"));
    }

    [AvaloniaFact]
    public async Task A_ticket_is_paid_for_and_shows_its_own_code_at_the_first_tap()
    {
        await using var app = await At("Netët e Kalasë", "al");
        Assert.Equal("07 MAJ - 08 MAJ", app.TextOf("eventDetailsDate"));
        // A code left by another event stands in the store before the purchase. The first tap must
        // replace it with the ticket's own, as the comparison of screen and store shows.
        app.App.PlainStore.Set(Cons.TicketEventSerialCode, "ANOTHER-EVENT");
        await app.Use("BuyTicket");
        await app.Use("PromptYes");
        await app.Sees("SuccessPanel");
        Assert.Equal(450, app.Line().Credit);
        await app.AgreeAndReload();

        await app.Use("ShowQr");
        await app.Sees("SerialCode", "OV-");
        Assert.Equal(app.TextOf("SerialCode"), app.App.PlainStore.Text(Cons.TicketEventSerialCode));

        // At the door the stored code is enough, whatever the backend says.
        foreach (var request in (string[])["prepareVoteParticipantOrDraw", "prepareGenerateQR_TicketEvent"])
        {
            app.PressBack();
            app.RefuseNext(request, 503);
            await app.Use("ShowQr");
            await app.Sees("SerialCode", "OV-");
            // The refusal has to be used up and the app at rest before looking, or an error that
            // arrives late would go unnoticed.
            await app.Until(() => app.Operator.Switches.Refusals == 0, "the refusal");
            await app.Quiet();
            Assert.Equal((true, false), (app.Shows("QrPicture"), app.Shows("errorMessagePanel")));
        }
    }

    /// <summary>
    /// The dot in "1.500" separates thousands, so 1500 is both shown and sent. "08/05/2026" is read
    /// day first as 8 May; read the other way it would be 5 August.
    /// </summary>
    [AvaloniaFact]
    public async Task A_price_is_ordered_as_it_is_read_and_the_month_never_comes_first()
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetYouthEventsCategoriesNew",
            reply =>
                JsonNode.Parse(reply.ToJsonString().Replace("\"500\"", "\"1.500\"").Replace("2026-05-08T23:00:00", "08/05/2026 23:00"))!
        );
        await app.Open("EventsNew");
        await app.OpenEvent("Castle nights");
        await app.Sees("eventDetailsDate", "07 MAY - 08 MAY");
        await app.Use("BuyTicket");
        await app.Sees("bookTicketConfirmation", "Pay 1,500 ALL");
        await app.Use("PromptYes");
        // The test waits for the order to be sent, not for its success, as only its content
        // matters here.
        await app.Until(() => app.Asked("preparebookTicket") == 1, "the order");
        Assert.Contains("\"value\":1500}", app.Calls("preparebookTicket").Single().Json!.ToJsonString());
    }

    /// <summary>
    /// One ALL short of the price of 500. The order is sent and the operator refuses it, so the
    /// count is 1 while the credit stays at 499.
    /// </summary>
    [AvaloniaFact]
    public async Task Without_the_credit_there_is_no_ticket()
    {
        await using var app = await At("Castle nights", credit: 499);
        await app.Use("BuyTicket");
        await app.Use("PromptYes");
        await app.Refusal("You need 500 ALL");
        await app.Sees("BuyTicket");
        Assert.Equal((499, 1), (app.Line().Credit, app.Asked("preparebookTicket")));
    }

    [AvaloniaFact]
    public async Task The_stored_code_of_another_event_is_never_shown()
    {
        await using var app = await At("Backstage: the draw");
        // The picture in the store is a valid one, but it is kept under another event's id. With
        // the request refused there is no code of its own to show, so an error is right and the
        // wrong code would not be.
        app.App.PlainStore.Set(Cons.DrawEventId, "ANOTHER-EVENT");
        app.App.PlainStore.Set(Cons.DrawtEventQRBase64, Convert.ToBase64String(TestPhone.Photo(8, 8).Content));
        app.RefuseNext("prepareGenerateQR_TicketEvent");
        await app.Use("ShowQr");
        await app.Sees("errorMessagePanel");
        Assert.False(app.Shows("QR_Panel"));
    }

    [AvaloniaFact]
    public async Task After_a_refused_address_the_draw_can_still_be_entered()
    {
        await using var app = await At("A night backstage");
        await app.Use("EnterDraw");
        app.Type("Email", "ana");
        await app.Use("SubmitDraw");
        // Remembered before the refusal is dealt with, so that ReadAgain can tell the reloaded
        // screen from this one.
        var refused = app.App.Stage.Current;
        await app.Refusal("does not look like");
        await app.ReadAgain(refused);

        await app.Use("EnterDraw");
        app.Type("Email", "ana@posta.al");
        await app.Use("SubmitDraw");
        await app.Sees("SuccessPanel", "You are in the draw!");
        await app.AgreeAndReload();
        await app.Sees("TakesPart");
    }

    /// <summary>
    /// After the vote the total is read again and the button stays visible but disabled, so the
    /// customer sees the result and cannot vote twice.
    /// </summary>
    [AvaloniaFact]
    public async Task A_participant_gets_one_vote()
    {
        await using var app = await At("Video of the week");
        await app.Use("Vote");
        await app.Use("voteButton");
        await app.Sees("SuccessPanel", "counted");
        await app.AgreeAndReload();
        await app.Use("Vote");
        await app.Sees("votes", "413");
        Assert.False(app.Find("voteButton")!.IsEffectivelyEnabled);
    }

    [AvaloniaFact]
    public async Task What_cannot_be_watched_yet_has_no_button()
    {
        await using var app = await TestApp.SignedIn();
        // Swaps every watch address for a word that is no address. The pattern stops at the
        // closing quote, so the JSON around it stays valid.
        JsonNode WithoutVideos(JsonNode reply) =>
            JsonNode.Parse(System.Text.RegularExpressions.Regex.Replace(reply.ToJsonString(), "http[^\"]*/watch/[^\"]*", "soon"))!;
        // Events and vote participants come from separate requests, and both carry videos.
        foreach (var list in (string[])["prepareGetYouthEventsCategoriesNew", "prepareGetYouthVotingEventParticipants"])
            app.Rewrite(list, WithoutVideos);
        await app.Open("EventsNew");
        await app.OpenEvent("Acoustic session");
        Assert.False(app.Shows("Watch"));
        app.PressBack();
        await app.OpenEvent("Video of the week");
        await app.Use("Vote", then: "voteButton");
        Assert.False(app.Shows("itemButton"));
    }

    /// <summary>
    /// Equal days are written once, and a missing start falls back to the end alone. An end at
    /// midnight still names the new day: 8 January 20:00 to 9 January 00:00 gives both. The month
    /// names are passed in, here as plain numbers, so 1 stands for January.
    /// </summary>
    [Theory]
    [InlineData("2026-01-08T20:00:00", "2026-01-09T00:00:00", "08 1 - 09 1")]
    [InlineData("2026-01-08T20:00:00", "2026-01-08T23:00:00", "08 1")]
    [InlineData("", "2026-01-09T00:00:00", "09 1")]
    public void An_event_is_announced_for_the_day_on_which_it_begins(string start, string end, string days) =>
        Assert.Equal(
            days,
            new CatalogueEvent(Json.Object(("validFor", Json.Object(("startDateTime", start), ("endDateTime", end))))).DaysIn([
                .. Enumerable.Range(1, 12).Select(month => $"{month}"),
            ])
        );

    /// <summary>
    /// 15 goes to 25, 35 and back to 25, so steps count from the typed value and do not round it to
    /// a full ten. The text and the number must agree after each command.
    /// </summary>
    [AvaloniaFact]
    public async Task Points_to_donate_go_up_and_down_in_tens()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("EventsNew");
        var events = (EventsMainScriptNew)app.App.Stage.View!.DataContext!;
        events.pointsToDonate = "15";
        events.addPointsCommand.Execute(null);
        events.addPointsCommand.Execute(null);
        events.removePointsCommand.Execute(null);
        Assert.Equal(("25", 25), (events.pointsToDonate, events.currentPoints));
    }

    /// <summary>
    /// The operator books the ticket and takes the 500, but the answer never arrives. Leaving the
    /// prompt must show the ticket as bought, or the customer might pay again.
    /// </summary>
    [AvaloniaFact]
    public async Task A_ticket_whose_answer_got_lost_shows_as_bought()
    {
        await using var app = await At("Castle nights");
        app.LoseAnswer("preparebookTicket");
        await app.Use("BuyTicket");
        await app.Use("PromptYes", then: "orderPanel");
        app.PressBack();
        await app.Sees("ShowQr");
        Assert.Equal(450, app.Line().Credit);
    }

    /// <summary>
    /// Hidden is left out for its category "other". Bare has an id but no price, so it is offered
    /// for 0 ALL, and Nameless is listed and can be opened although it has no id.
    /// </summary>
    [AvaloniaFact]
    public async Task An_event_without_a_date_or_a_price_is_listed_and_free()
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetYouthEventsCategoriesNew",
            _ =>
                JsonNode.Parse(
                    """
                    [{"name":"Hidden","category":[{"name":"other"}]},{"name":"Nameless","lifecycleStatus":"presented","category":[{"name":"ticketevent"}]},
                     {"id":"EV-bare","name":"Bare","lifecycleStatus":"presented","category":[{"name":"ticketevent"}]}]
                    """
                )!
        );
        await app.Open("EventsNew");
        await app.Reach("Bare");
        Assert.False(app.Shows("Hidden"));
        app.Tap("Bare");
        await app.Sees("BuyTicket", "0 ALL");
        app.PressBack();

        // Nothing can be ordered without its id.
        await app.Use("Nameless", then: "eventDetailsName");
        Assert.False(app.Shows("BuyTicket"));
    }
}
