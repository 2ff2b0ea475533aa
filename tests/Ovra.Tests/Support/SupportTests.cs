/*
 * Drives the support screen through a headless window, from search and answers to the complaint
 * form. Each test signs in to its own TestApp, opens ContactUs, acts through automation ids and
 * waits with Sees until the screen shows the outcome. Complaints are then read from the in-process
 * operator's state, so a test covers the way from typed text to stored record. The form must be
 * unfolded with showContactFormPanel before its fields can be used.
 */
using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Xunit;

namespace Ovra.Tests.Support;

public class SupportTests
{
    [AvaloniaFact]
    public async Task A_question_is_found_by_a_word_of_its_answer_and_unfolds()
    {
        await using var app = await TestApp.SignedIn(language: "al");
        await app.Open("ContactUs");

        app.Tap("OpenSearch");
        // Typed in capitals while the answer has small letters, so the search has to ignore case.
        app.Type("searchInputField", "MONEDHAT");
        // Figures count whole, so "11 përgjigje" would not pass for "1 përgjigje".
        await app.Sees("Found", "1 përgjigje");
        // TextOf joins only visible text, so a folded answer is missing from it although the
        // search has matched it.
        Assert.DoesNotContain("monedhat", app.TextOf("Çfarë janë KCoins?"));
        app.Tap("Çfarë janë KCoins?");
        await app.Sees("Çfarë janë KCoins?", "monedhat");
        // Without ç and ë the question must still be found. Type replaces the earlier search.
        app.Type("searchInputField", "cfare jane");
        await app.Sees("Çfarë janë KCoins?");

        app.PressBack();
        await app.Sees("openInstagramPage");
        app.Tap("openInstagramPage");
        Assert.Equal("www.instagram.com", app.OpenedOutside.Single().Host);
        app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "home");
    }

    [AvaloniaFact]
    public async Task A_complaint_names_its_first_mistake_and_arrives_as_typed()
    {
        await using var app = await TestApp.SignedIn(TestApp.Postpaid);
        await app.Open("ContactUs");
        app.Tap("showContactFormPanel");

        app.Type("contactEmailfield", "bora@posta.email");
        // Subject and message are still empty too, yet the email is named first; each correction
        // below brings up the next mistake.
        app.Tap("supportSubmit");
        await app.Sees("EmailField", "complete email");
        // The blank at the end must be gone from the stored address.
        app.Type("contactEmailfield", "bora@posta.al ");
        app.Tap("supportSubmit");
        await app.Sees("SubjectField", "Choose what it is about");
        app.Tap("contactSubjectfield");
        app.Tap("Bills");
        app.Tap("supportSubmit");
        await app.Sees("MessageField", "Tell us what happened");
        // Quotes and a length of 626 characters would show up bad escaping or a cut on the way.
        var message = "My \"May\" bill is too high." + new string('!', 600);
        app.Type("contactMessagefield", message);
        app.Tap("supportSubmit");

        await app.Sees("CloseSuccess");
        var sent = Assert.Single(app.Operator.State.Customers["3556" + TestApp.Postpaid].Complaints);
        Assert.Equal(("Bills", message, "bora@posta.al"), (sent.Subject, sent.Message, sent.Email));

        app.Tap("CloseSuccess");
        app.Tap("showContactFormPanel");
        // After a success the form keeps the address and empties the message.
        Assert.Equal(("bora@posta.al", ""), (app.TextOf("contactEmailfield"), app.TextOf("contactMessagefield")));
    }

    [AvaloniaFact]
    public async Task Where_the_menu_has_no_subjects_the_customer_writes_one()
    {
        await using var app = await TestApp.SignedIn();
        var document = app.App.Texts.ramSplash.Copy();
        // Without the dashboard records the subject is a text box; Type throws on anything else.
        document["menu"] = Json.Array(document["menu"].Where(record => record["type"] != "dashboard"));
        app.App.Texts.Take(document.Write());
        await app.Open("ContactUs");
        app.Tap("showContactFormPanel");
        app.Type("contactEmailfield", "ana@posta.al");
        app.Type("contactSubjectfield", "Roaming in Greece");
        app.Type("contactMessagefield", "It does not work.");
        app.Tap("supportSubmit");
        await app.Sees("CloseSuccess");
        Assert.Equal("Roaming in Greece", app.Line().Complaints.Single().Subject);
    }

    [AvaloniaFact]
    public async Task A_mistake_that_has_been_scrolled_away_comes_back_into_view()
    {
        await using var app = await TestApp.SignedIn();
        app.Resize(360, 640);
        await app.Open("ContactUs");
        app.Tap("showContactFormPanel");
        // The second round proves that the same mistake, reported again, scrolls back again.
        for (var time = 0; time < 2; time++)
        {
            await app.Reach("contactMessagefield");
            // Press throws when the field's middle is not what a tap there would hit, which proves
            // that it is out of view.
            Assert.Throws<InvalidOperationException>(() => app.Tap("contactEmailfield"));

            app.Tap("supportSubmit");
            app.Tap("contactEmailfield");
        }
    }

    [AvaloniaFact]
    public async Task What_was_typed_survives_a_refusal_and_a_lost_connection()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("ContactUs");
        app.Tap("showContactFormPanel");
        app.Type("contactEmailfield", "ana@posta.al");
        app.Tap("contactSubjectfield");
        await app.Use("Ovi's Stairs");
        app.Type("contactMessagefield", "The stairs stand still.");

        // Limits the one refusal to this request, so that no other uses it up.
        app.Operator.Switches.Only = "prepareRaiseComplaint";
        app.Operator.Switches.Refusals = 1;
        app.Operator.Switches.Message = "We are closed today.";
        app.Tap("supportSubmit");
        await app.Sees("errorMessagePanel", "We are closed today.");
        app.Tap("ErrorTryAgain");

        // Offline, the request fails before the operator gets it, so only the retry stores a
        // complaint.
        app.IsOnline = false;
        app.Tap("supportSubmit");
        await app.Sees("NoConnectionTryAgain");
        app.IsOnline = true;
        app.Tap("NoConnectionTryAgain");

        await app.Sees("CloseSuccess");
        Assert.Equal("The stairs stand still.", app.Operator.State.Customers["3556" + TestApp.Prepaid].Complaints.Single().Message);
        Assert.DoesNotContain(app.Operator.Received, r => r.Name == "prepareSendErrorDetails");
    }
}
