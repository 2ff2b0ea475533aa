/*
 * Drives the Events screen of a signed-in test app the way a customer would: open an event, tap by
 * control name, type, go back, and wait for panels or texts to appear. The app talks to a test
 * operator whose replies a test can refuse, replace or rewrite, and this has to be arranged before
 * the step that sends the request. At covers the common start, while tests that must prepare
 * replies or a language first sign in themselves. Results are read from the screen, from the
 * requests counted, and from the phone's opened pages and saved files.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Events;
using Xunit;

namespace Ovra.Tests.Events.Listing;

public class VoucherEventTests
{
    /// <summary>
    /// The caller owns the returned app and has to dispose of it, which the tests do with await
    /// using. A test that must change the list reply cannot start here, because the list has
    /// already been read when this returns.
    /// </summary>
    static async Task<TestApp> At(string name, string number = TestApp.Prepaid)
    {
        var app = await TestApp.SignedIn(number);
        await app.Open("Events");
        await app.OpenEvent(name);
        return app;
    }

    /// <summary>
    /// The same event goes from booking button to entry code: after the booking and reload,
    /// KorStatuses must be gone and the code must be there instead.
    /// </summary>
    [AvaloniaFact]
    public async Task A_booked_event_shows_its_entry_code()
    {
        await using var app = await At("Sunset DJ set");
        await app.Use("KorStatuses");
        await app.Sees("participationSuccessPanel", "The place is yours");
        await app.AgreeAndReload();

        await app.Use("youthPassQRImage");
        await app.Sees("SerialCode", "OV-");
        Assert.False(app.Shows("KorStatuses"));

        // Back closes the innermost panel first. The wait after each press keeps the next one from
        // being sent before the panel has gone, and the third press then leaves for home.
        foreach (var panel in (string[])["youthPassDetailsPanel", "eventDetailsPanel"])
        {
            app.PressBack();
            await app.Until(() => !app.Shows(panel), $"{panel} to close");
        }
        app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "home");
    }

    [AvaloniaFact]
    public async Task The_bar_under_the_list_makes_room_for_an_event_and_for_the_contest()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Events");
        // The contest and an ordinary event open different panels, but both must hide the bar.
        // Waiting for BottomMenu at the top of the second round also proves that going back from
        // the first brought it back.
        foreach (var (row, panel) in ((string, string)[])[("Video of the week", "pelkoMainPanel"), ("Sunset DJ set", "eventDetailsPanel")])
        {
            await app.Sees("BottomMenu");
            await app.OpenEvent(row);
            await app.Sees(panel);
            Assert.False(app.Shows("BottomMenu"));
            app.PressBack();
        }
        await app.Use("Settings");
        await app.Until(() => app.Scene == "Settings", "the screen behind the picture");
    }

    /// <summary>
    /// An address without a dot after the @ sign is stopped with a message, while a proper one
    /// passes despite the space typed behind it. Opening the form, going back and opening it again
    /// shows that leaving it does not block a later try.
    /// </summary>
    [AvaloniaFact]
    public async Task A_draw_wants_a_proper_address()
    {
        await using var app = await At("Cinema under the stars");
        await app.Use("KorStatuses");
        app.PressBack();
        await app.Use("KorStatuses");
        app.Type("emailInputField", "ana@posta");
        await app.Use("validoEmail");
        await app.Sees("emailErrorPanel");
        await app.Use("PromptYes");

        app.Type("emailInputField", "ana@posta.al ");
        await app.Use("validoEmail");
        await app.Sees("participationSuccessPanel");
        await app.AgreeAndReload();
        await app.Sees("Applied", "You are in the draw");
        // Entering a draw goes through the join request, not the booking one. A count of one also
        // shows that the refused address was never sent.
        Assert.Equal((1, 0), (app.Asked("prepareJoinEvent"), app.Asked("prepareBookEvent")));
    }

    /// <summary>
    /// Both rows open the same finished draw, and the signed-in number alone decides between the
    /// winning and the losing box. The list of winners is open to both.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(TestApp.Prepaid, "WonBox", "You won two seats")]
    [InlineData(TestApp.Postpaid, "LostBox", "No luck")]
    public async Task A_draw_that_is_over_names_its_winners(string number, string box, string text)
    {
        await using var app = await At("Cinema under the stars: the draw", number);
        await app.Sees(box, text);
        await app.Use("goToWinnersLink");
        await app.Sees("eventWinnerContainer", "1. Ana Deda 2. Dritan Kola");
    }

    /// <summary>
    /// A guest's refusal has a panel of its own, so the general error panel must stay away. The
    /// discount is then asked for twice: the first gives a code, and the second fails because the
    /// refusal is set between the two. That failure must show the operator's own text.
    /// </summary>
    [AvaloniaFact]
    public async Task A_guest_is_refused_a_free_place_and_gets_a_discount()
    {
        await using var app = await At("Cinema under the stars", TestApp.Guest);
        await app.Use("KorStatuses");
        app.Type("emailInputField", "elira@posta.al");
        await app.Use("validoEmail");
        await app.Sees("noBundlePanel", "Ovra bundle");
        Assert.False(app.Shows("errorMessagePanel"));
        await app.Use("PromptNo");
        app.PressBack();

        await app.Use("nonKorvanetBTNs");
        await app.Use("PromptYes");
        await app.Sees("discountSuccessPanel", "15-");
        await app.Use("PromptYes");

        app.RefuseNext("prepareGetDiscount", 421);
        await app.Use("nonKorvanetBTNs");
        await app.Use("PromptYes");
        await app.Sees("discountFailPanel", "The operator was told to refuse");
    }

    /// <summary>
    /// Such an event asks before it leaves the list. Going back from its screen must lead to
    /// Events, not home.
    /// </summary>
    [AvaloniaFact]
    public async Task An_event_with_a_screen_of_its_own_asks_and_leads_there()
    {
        await using var app = await At("Ovra Live");
        await app.Use("KorStatuses");
        await app.Sees("redirectEventConfirmPanel", "a page of its own");
        await app.Use("PromptYes");
        await app.Sees("bookNowBtn");
        app.PressBack();
        await app.Until(() => app.Scene == "Events", "the way back");
    }

    [AvaloniaFact]
    public async Task A_photo_of_the_gallery_is_shared_as_a_file()
    {
        await using var app = await At("Beach festival");
        await app.Sees("showPhotosBtn", "+ 4 PHOTOS");
        await app.Use("showPhotosBtn");
        await app.Use("SharePhoto");
        // The picture reaches the share sheet some time after the tap, so saving has to wait until
        // it is set.
        await app.Until(() => app.App.Share.Picture != null, "the photo in the share sheet");
        app.App.Share.SaveCommand.Execute(null);
        Assert.Contains("eventChoosen_img.png", app.Phone.Saved.Keys);
    }

    /// <summary>
    /// A second vote is refused, and the count read after the first is 412. The warning before a
    /// video comes once: the first tap opens no page until PromptYes, while the second opens its
    /// page straight away, which brings the count of pages to two.
    /// </summary>
    [AvaloniaFact]
    public async Task The_contest_counts_one_vote_and_warns_before_the_first_video_only()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Events", new ContestOpening());
        await app.Use("voteButton");
        await app.Sees("Voted", "Your vote went to Era Kodra.");
        await app.Use("PromptYes");
        Assert.Equal("412", app.TextOf("votes"));
        await app.Use("voteButton");
        // The scene is captured while the refusal is still on screen, because ReadAgain is handed
        // the one that was current before the list is read anew.
        var refused = app.App.Stage.Current;
        await app.Refusal("already");
        await app.ReadAgain(refused);

        await app.Use("itemButton");
        Assert.Empty(app.Phone.Pages);
        await app.Use("PromptYes");
        Assert.Equal("/watch/era", app.Phone.Page.Address.AbsolutePath);
        app.PressBack();
        await app.Use("itemButton");
        Assert.Equal(2, app.Phone.Pages.Count);
        app.PressBack();

        await app.Use("shareButton");
        Assert.Equal("https://ovra.test/deepLinks/pelko", app.App.Share.Text);
    }

    [AvaloniaFact]
    public async Task A_list_that_failed_can_be_read_again()
    {
        await using var app = await TestApp.SignedIn();
        // The refusal has to be in place before Events opens, since opening is what asks for the
        // list. It is used up by that request, so the tap on ReadAgain succeeds.
        app.RefuseNext("prepareGetYouthEventsCategories");
        await app.Open("Events");
        await app.Sees("errorMessagePanel", "The operator was told to refuse");
        app.PressBack();
        await app.Use("ReadAgain");
        await app.Sees("Video of the week");
    }

    /// <summary>
    /// The tokens expire while the event is open and the reload has to renew them. The button is
    /// then used without opening the event again, so losing the customer's place would fail here.
    /// </summary>
    [AvaloniaFact]
    public async Task A_renewed_sign_in_leaves_the_customer_with_the_event()
    {
        await using var app = await At("Sunset DJ set");
        app.Operator.ExpireTokens();
        app.App.Stage.Reload();
        await app.Use("KorStatuses", then: "participationSuccessPanel");
    }

    [AvaloniaFact]
    public async Task An_entry_code_that_did_not_come_is_asked_for_by_a_tap()
    {
        await using var app = await TestApp.SignedIn();
        app.RefuseNext("prepareGetUsersEventQRCode");
        // Renaming the quoted key "winners" makes the reply arrive without a list of names, which
        // is what the "No names yet" check at the end needs. The quotes keep longer words that
        // contain it untouched.
        app.Rewrite("prepareGetYouthEventsCategories", reply => JsonNode.Parse(reply.ToJsonString().Replace("\"winners\"", "\"other\""))!);
        await app.Open("Events");
        await app.OpenEvent("Cinema under the stars: the draw");
        await app.Sees("errorMessagePanel");
        app.PressBack();
        await app.Use("youthPassQRImage", then: "QrPicture");
        app.PressBack();

        await app.Use("goToWinnersLink");
        await app.Sees("eventWinnerPanel", "No names yet");
    }

    /// <summary>
    /// The refusal carries no reason of its own here, so the second panel, emailErrorPanel, must
    /// not open on top of the first.
    /// </summary>
    [AvaloniaFact]
    public async Task A_refused_booking_is_told_once_and_leads_back_to_the_event()
    {
        await using var app = await At("Sunset DJ set", TestApp.Guest);
        await app.Use("KorStatuses", then: "errorMessagePanel");
        Assert.False(app.Shows("emailErrorPanel"));
        var refused = app.App.Stage.Current;
        await app.Refusal("for Korvanet numbers");
        await app.ReadAgain(refused);
        await app.Sees("nonKorvanetBTNs");
    }

    [AvaloniaTheory]
    [InlineData("en", "Sunset DJ set", "Got it")]
    [InlineData("al", "DJ në perëndim", "E kuptova")]
    public async Task The_reason_that_comes_with_a_refused_booking_is_read_on_top(string language, string name, string button)
    {
        await using var app = await TestApp.SignedIn(language: language);
        // A desc in the body of the 400 reply is the reason to show. Unlike a plain refusal, it is
        // expected to open emailErrorPanel as well, with its button in the customer's language.
        app.Replace("prepareBookEvent", 400, "application/json", """[{"desc":"You have a place already."}]""");
        await app.Open("Events");
        await app.OpenEvent(name);

        await app.Use("KorStatuses", then: "errorMessagePanel");

        await app.Sees("errorMessagePanel", "You have a place already.");
        Assert.Equal((true, button), (app.Shows("emailErrorPanel"), app.TextOf("ErrorTryAgain")));
    }

    [AvaloniaTheory]
    [InlineData("Sunset DJ set", "Book a place")]
    [InlineData("Cinema under the stars", "Enter the draw")]
    public async Task Without_a_label_from_the_backend_the_button_still_says_what_it_does(string name, string label)
    {
        await using var app = await TestApp.SignedIn();
        // Without clientStatus in the reply, the app has to choose the label itself: "Book a
        // place" for the ordinary event, "Enter the draw" for the draw.
        app.Rewrite("prepareGetYouthEventsCategories", reply => JsonNode.Parse(reply.ToJsonString().Replace("clientStatus", "other"))!);
        await app.Open("Events");
        await app.OpenEvent(name);
        await app.Sees("KorStatuses", label);
    }

    [AvaloniaFact]
    public async Task A_photo_that_is_gone_is_not_shared()
    {
        await using var app = await TestApp.SignedIn();
        // The photo addresses are changed so that they lead nowhere, while the event still lists
        // them. The gallery therefore opens, and the failure shows up at sharing, which must leave
        // no picture behind.
        app.Rewrite("prepareGetYouthEventsCategories", reply => JsonNode.Parse(reply.ToJsonString().Replace("event-photo-", "gone-"))!);
        await app.Open("Events");
        await app.OpenEvent("Beach festival");
        await app.Use("showPhotosBtn");
        await app.Use("SharePhoto", then: "errorMessagePanel");
        Assert.Null(app.App.Share.Picture);
    }
}
