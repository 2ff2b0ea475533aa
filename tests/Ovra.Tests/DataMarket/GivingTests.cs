/*
 * Gives data to friends and money to causes in a headless app, then compares what the screen shows
 * with what the operator booked. On signs in and opens a scene; Ask and Give walk from a picked
 * bundle to the confirmation, and the tests go on from there. Each test starts its own TestApp and
 * disposes of it, so credit, data and remembered numbers start afresh. Changed, lost or broken
 * answers have to be arranged before the step that asks for them.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using Ovra.DataMarket;
using Ovra.Design.Controls;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Navigation;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.DataMarket;

public class GivingTests
{
    /// <summary>
    /// Without an opening the scene starts at the data market; the donation tests pass their own
    /// opening instead.
    /// </summary>
    static async Task<TestApp> On(string scene, object? opening = null)
    {
        var app = await TestApp.SignedIn();
        await app.Open(scene, opening ?? new DataMarketOpening());
        return app;
    }

    /// <summary>Up to the question whether it is the right friend.</summary>
    static async Task Ask(TestApp app, string bundle, string number)
    {
        await app.Use(bundle);
        await app.Reach("receiverInput");
        app.Type("receiverInput", number);
        await app.Use("ValidateTransfer");
    }

    /// <summary>
    /// Ends with the tap that sends the gift. A test that goes on from the result answers PromptYes
    /// itself.
    /// </summary>
    static async Task Give(TestApp app, string bundle, string number = "0691000003")
    {
        await Ask(app, bundle, number);
        await app.Use("ConfirmTransfer");
    }

    /// <summary>
    /// Tapping 100 MB first must leave no trace: the friend gets 1024 MB on top of 2048, not 1124.
    /// The line starts with 950 of credit, so 800 means that the gift was paid once, for 150. The
    /// remembered number is stored with a comma in front.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("VidedEvizor"), InlineData("TransferMain"), InlineData("TransferClassic")]
    public async Task The_bundle_picked_last_is_paid_arrives_and_is_remembered(string scene)
    {
        await using var app = await On(scene);
        await app.Use("GIFT-100MB");

        await Give(app, "GIFT-1GB");
        await app.Use("PromptYes");

        await app.Sees("historicTransferContainer", "1 GB for 7 days");
        Assert.Equal((800m, 2048 + 1024), (app.Line().Credit, app.Line(TestApp.Hybrid).DataLeft));
        Assert.Equal(",0691000003", app.Store.Text(Cons.latesMsisdnVidedEvizorJsonSerialized));
    }

    /// <summary>
    /// The first number is typed, abandoned with Back and then replaced, so a leftover of it would
    /// send the gift to the wrong line. With the country code or without the leading zero, the
    /// field ends up showing 0691000003.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("355691000003"), InlineData("691000003")]
    public async Task A_number_reaches_the_same_friend_however_it_is_written(string number)
    {
        await using var app = await On("TransferMain");
        await Ask(app, "GIFT-100MB", "0691000002");
        await app.Sees("ConfirmTransfer");
        app.PressBack();

        await Give(app, "GIFT-100MB", number);

        await app.Sees("SuccesfullTransferPanel", "0691000003");
        Assert.Equal((2048 + 100, "0691000003"), (app.Line(TestApp.Hybrid).DataLeft, app.TextOf("receiverInput")));
    }

    /// <summary>
    /// The counter is awaited after each gift, so the next one starts from a known count. The
    /// friend's 300 MB prove that the fourth gift was refused by the operator's books as well as on
    /// the screen.
    /// </summary>
    [AvaloniaFact]
    public async Task The_fourth_bundle_of_a_day_is_refused()
    {
        await using var app = await On("VidedEvizor");
        for (var given = 1; given <= 3; given++)
        {
            await Give(app, "GIFT-100MB");
            await app.Use("PromptYes");
            await app.Sees("dailyLimit", $"{given}/3");
        }

        await Give(app, "GIFT-100MB");

        await app.Refusal("3 bundles today");
        Assert.Equal(2048 + 300, app.Line(TestApp.Hybrid).DataLeft);
    }

    /// <summary>
    /// The first three cases lack a bundle too, since Reach only scrolls to it; the complaint about
    /// the number therefore comes first. Nine digits are too few, and ten that do not begin with 06
    /// are no mobile number. Focus returns to the field only when the number is at fault.
    /// </summary>
    [AvaloniaTheory]
    [
        InlineData("", "06XX XXX XXX"),
        InlineData("069100000", "06XX XXX XXX"),
        InlineData("1234567890", "06XX XXX XXX"),
        InlineData("0691000003", "choose a bundle")
    ]
    public async Task Nothing_is_confirmed_without_a_number_and_a_bundle(string number, string complaint)
    {
        await using var app = await On("VidedEvizor");
        await app.Reach("GIFT-100MB");
        app.Type("receiverInput", number);

        await app.Use("ValidateTransfer");

        await app.Refusal(complaint);
        Assert.Equal((false, complaint.StartsWith("06")), (app.Shows("ConfirmTransfer"), app.Find("receiverInput")!.IsFocused));
    }

    [AvaloniaFact]
    public async Task A_premium_bundle_without_a_readable_price_cannot_be_picked()
    {
        // Signs in without On, because the answer has to be rewritten before the scene asks for
        // it.
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetPremiumProductsVidedEvizor",
            offers =>
            {
                // The first premium offer is GIFT-1GB. Only its final price goes, so the free
                // GIFT-100MB shows that the other bundles stay open.
                offers[0]!["parts"]!["price"]![0]!.AsObject().Remove("finalPrice");
                return offers;
            }
        );
        await app.Open("VidedEvizor", new DataMarketOpening());

        await app.Sees("GIFT-1GB", "Not available now");

        Assert.Equal((false, true), (app.Find("GIFT-1GB")!.IsEffectivelyEnabled, app.Find("GIFT-100MB")!.IsEffectivelyEnabled));
    }

    /// <summary>
    /// The operator has booked the gift although its answer arrives damaged. Offering it again
    /// could charge the customer twice, so the app reports success and takes the confirmation away;
    /// 800 is the credit after a single payment.
    /// </summary>
    [AvaloniaFact]
    public async Task A_gift_whose_answer_was_cut_off_is_not_offered_again()
    {
        await using var app = await On("VidedEvizor");
        app.Operator.Switches.Only = "prepareTransferVidedEvizor";
        app.Operator.Switches.Broken = 1;

        await Give(app, "GIFT-1GB");

        await app.Sees("SuccesfullTransferPanel", "Sent!");
        await app.Until(() => !app.Shows("ConfirmTransfer"), "the confirmation to go");
        Assert.Equal(800m, app.Line().Credit);
    }

    /// <summary>
    /// Here no answer comes at all, so the app cannot claim success by itself. PromptYes leads to
    /// the history, where the operator's own list shows the gift, and the confirmation is gone so
    /// that it cannot be sent again.
    /// </summary>
    [AvaloniaFact]
    public async Task After_a_lost_answer_the_customer_sees_whether_the_gift_was_sent()
    {
        await using var app = await On("VidedEvizor");
        app.LoseAnswer("prepareTransferVidedEvizor");

        await Give(app, "GIFT-1GB");
        await app.Use("PromptYes");

        await app.Sees("historicTransferContainer", "1 GB for 7 days");
        Assert.Equal((false, 800m), (app.Shows("ConfirmTransfer"), app.Line().Credit));
    }

    [AvaloniaTheory]
    [InlineData("+355 69 100 0003", "0691000003"), InlineData("+39 345 678 9012", "")]
    public async Task Only_a_contact_with_a_mobile_number_of_this_country_fills_the_field(string contact, string number)
    {
        await using var app = await On("TransferMain");
        // The view and its data context are cast below, so the scene must have finished loading.
        await app.Reach("GIFT-100MB");

        ((TransferMain)app.App.Stage.View!.DataContext!).Transfer.Receiver.Take(contact);

        // The error belongs to the Field around the text box, not to the box itself. A foreign
        // number leaves the box empty and sets that error; +355 turns into the leading 0.
        var box = app.Find("receiverInput")!.FindAncestorOfType<Field>()!;
        Assert.Equal((number, number == ""), (app.TextOf("receiverInput"), !string.IsNullOrEmpty(box.Error)));
    }

    /// <summary>
    /// ErrorTryAgain serves both failed readings and mere complaints. After a failed history was
    /// dismissed with Back, the same button on a complaint must only close it: the scene object and
    /// the typed number are the same as before.
    /// </summary>
    [AvaloniaFact]
    public async Task A_complaint_keeps_what_was_typed_also_after_an_earlier_failure()
    {
        await using var app = await On("VidedEvizor");
        await app.Sees("dailyLimit", "/3");
        app.RefuseNext("prepareGetProductsHistory");
        await app.Use("ProfileBtn", then: "ErrorTryAgain");
        app.PressBack();
        await app.Use("TransferBtn", then: "receiverInput");
        app.Type("receiverInput", "0691000003");
        var scene = app.App.Stage.Current;

        await app.Use("ValidateTransfer");
        await app.Refusal("choose a bundle");

        await app.Reach("receiverInput");
        Assert.Equal((scene, "0691000003"), (app.App.Stage.Current, app.TextOf("receiverInput")));
    }

    [AvaloniaFact]
    public async Task The_last_three_recipients_are_offered()
    {
        await using var app = await TestApp.SignedIn();
        var recent = new RecentRecipients(app.Store, Cons.latesMsisdnVidedEvizorJsonSerialized);
        // Adds 1, 2, 3, 2 and 4. The repeated 2 takes no second place and stays ahead of 3, so
        // with room for three only 1 drops out and 2, 3, 4 remain. They are stored before the
        // scene opens and reads them.
        foreach (var last in "12324")
            recent.Add("069100000" + last);
        await app.Open("TransferMain");

        await app.Use("0691000003");

        Assert.Equal("0691000002 0691000003 0691000004", app.TextOf("recentTransferBtnPanel"));
        Assert.Equal("0691000003", app.TextOf("receiverInput"));
    }

    /// <summary>
    /// Bought is the list shown at first. Going to Sold and back again makes two requests, not
    /// three, because a list that was read once is kept.
    /// </summary>
    [AvaloniaFact]
    public async Task The_transfer_screen_lists_what_was_bought_first_and_reads_each_list_once()
    {
        await using var app = await On("TransferMain");
        app.Line().DataBought.Add(new(app.Time.GetUtcNow(), 500, 40));
        app.Line().DataSold.Add(new(app.Time.GetUtcNow(), 1024, 90));

        await app.Use("ProfileBtn");
        await app.Sees("HistoryContainer", "40 500 MB");
        await app.Use("SoldBtn");
        await app.Sees("HistoryContainer", "90 1 GB");
        await app.Use("BoughtBtn");
        await app.Use("TakeScreenShot");

        Assert.Equal(2, app.Asked("prepareGetProductsHistory"));
        Assert.Equal(615, app.App.Share.Picture!.PixelSize.Height);
    }

    [AvaloniaFact]
    public async Task The_slim_screen_shows_a_gift_for_each_bundle()
    {
        await using var app = await On("TransferSlim");

        // The free and the premium bundles are filled separately, so both containers are awaited
        // together.
        await app.Until(
            () =>
                app.Find("freeTransferContainer") is ItemsControl { ItemCount: 3 }
                && app.Find("premiumTransferContainer") is ItemsControl { ItemCount: 3 },
            "six gifts"
        );
    }

    /// <summary>
    /// The least amount is 50, where Less has nowhere to go. Two steps of 25 up and one down give
    /// 75, which lifts the total from 86,200 to 86,275 and takes the credit from 950 to 875.
    /// </summary>
    [AvaloniaFact]
    public async Task A_donation_steps_from_its_least_amount_and_is_paid_from_the_credit()
    {
        await using var app = await On("VidedEvizor", new DonationOpening());
        await app.Use("books", then: "Donate");
        Assert.False(app.Find("Less")!.IsEffectivelyEnabled);

        foreach (var step in (string[])["More", "More", "Less", "Donate", "PromptYes"])
            await app.Use(step);

        await app.Sees("OwnDonation", "75");
        Assert.Equal(("86,275", 875m), (app.TextOf("CauseTotal"), app.Line().Credit));
    }

    /// <summary>
    /// The donation of the least amount, 50, is booked though its answer is lost. Opening the cause
    /// again from the list reads it anew, and that is where the customer finds the donation.
    /// </summary>
    [AvaloniaFact]
    public async Task A_donation_without_an_answer_is_looked_up_at_its_cause()
    {
        await using var app = await On("VidedEvizor", new DonationOpening());
        await app.Use("books", then: "Donate");
        app.LoseAnswer("prepareDonate");
        await app.Use("Donate", then: "orderPanel");

        await app.Use("PromptYes", then: "books");
        await app.Use("books");

        await app.Sees("OwnDonation", "50");
    }

    /// <summary>
    /// Overwrites one characteristic of the causes read from now on, until LeaveAlone is called.
    /// First throws when no characteristic has that name, so a misspelt name fails the test instead
    /// of changing nothing.
    /// </summary>
    static void WriteTrait(TestApp app, string name, string value) =>
        app.Rewrite(
            "prepareGetDonationDetails",
            cause =>
            {
                var traits = cause["parts"]!["specification"]!["characteristicsValue"]!.AsArray();
                traits.First(t => $"{t!["characteristicName"]}" == name)!["value"] = value;
                return cause;
            }
        );

    /// <summary>
    /// A least amount of "1,500" is read as fifteen hundred and shown the same way. A step that is
    /// no number is no error: the least amount of 50 can still be given.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("min_value", "1,500", "1,500")]
    [InlineData("inc_value", "any", "50")]
    public async Task The_least_amount_may_have_a_comma_and_can_be_given_without_a_step(string trait, string value, string amount)
    {
        await using var app = await On("VidedEvizor", new DonationOpening());
        WriteTrait(app, trait, value);

        await app.Use("books", then: "Donate");

        Assert.Equal((amount, true), (app.TextOf("DonatedAmount"), app.Find("Donate")!.IsEffectivelyEnabled));
        Assert.False(app.Shows("errorMessagePanel"));
    }

    /// <summary>
    /// Without a least amount no donation can be made, but the total of the cause is still shown.
    /// The customer sees an error and a report naming the least amount goes to the operator.
    /// </summary>
    [AvaloniaFact]
    public async Task A_cause_that_does_not_tell_its_least_amount_shows_its_words_and_that_something_is_wrong()
    {
        await using var app = await On("VidedEvizor", new DonationOpening());
        WriteTrait(app, "min_value", "any");

        // One that takes nothing any more lacks nothing.
        await app.Use("grants", then: "Donate");
        // An error panel could still come late, so its absence counts only after the app has gone
        // quiet.
        await app.Quiet();
        Assert.False(app.Shows("errorMessagePanel"));
        app.PressBack();

        await app.Use("books", then: "errorMessagePanel");
        await app.Sees("errorMessagePanel", "We could not reach the service");
        Assert.Equal(("86,200", false), (app.TextOf("CauseTotal"), app.Find("Donate")!.IsEffectivelyEnabled));
        await app.Until(() => app.Calls("prepareSendErrorDetails").Any(report => report.Text.Contains("least amount")), "the report");

        // From here the operator answers unchanged, so trying again has to read the cause anew and
        // open the donation.
        app.LeaveAlone("prepareGetDonationDetails");
        await app.Use("ErrorTryAgain");
        await app.Until(() => app.Find("Donate")!.IsEffectivelyEnabled, "the cause as it should be");
    }

    /// <summary>
    /// Each Back closes one level only: cause, list of causes, market, then home. Opening the
    /// market afterwards must not bring the donation panel back from the earlier visit.
    /// </summary>
    [AvaloniaFact]
    public async Task Back_leads_from_a_completed_cause_to_the_list_the_market_and_home()
    {
        await using var app = await On("VidedEvizor", new DonationOpening());
        await app.Use("grants", then: "Donate");
        Assert.False(app.Find("Donate")!.IsEffectivelyEnabled);

        app.PressBack();
        await app.Sees("DonationMainElement");
        app.PressBack();
        await app.Sees("TransferPanel");
        app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "home");

        await app.Open("VidedEvizor", new DataMarketOpening());
        Assert.False(app.Shows("DonationMainPanel"));
    }
}
