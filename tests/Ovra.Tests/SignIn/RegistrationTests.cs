/*
 * Follows a number without an account from the accepted PIN to a registration, by student card or
 * by ID card, and through the ways either can fail. AtChannels brings the app to the choice
 * between the two, and FillStudentCard goes through the whole student form. Tests prepare the
 * operator, the phone or the network first, act on the screen, and then compare three things: what
 * is shown, what the store holds and what the operator has received. An access token in the store
 * is the sign that somebody is signed in.
 */
using Avalonia.Headless.XUnit;
using Ovra.Design.Controls;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.SignIn;

public class RegistrationTests
{
    /// <summary>
    /// Typed without the country code. The operator keeps its customers under the long form, so
    /// this one is found as 3556 + 91234567 = 355691234567.
    /// </summary>
    const string New = "91234567";

    /// <summary>The PIN was right, and the number has no account.</summary>
    static async Task<TestApp> AtChannels(string language = "en")
    {
        var app = await TestApp.Fresh(language);
        await app.SignIn(New);
        await app.Sees("connectToChannelsPanel");
        return app;
    }

    /// <summary>
    /// Expects the channels panel in front. The last tap sends the registration, so whatever should
    /// go wrong with it has to be arranged before the call.
    /// </summary>
    static void FillStudentCard(TestApp app)
    {
        app.Tap("studentCardBtn");
        app.Type("studentCardCodeTv", "ST 4821 077");
        app.Tap("continueButton");
        app.Type("studentNameTv", "Mira");
        app.Type("studentSurNameTv", "Deda");
        app.ChooseBirthDate(2006);
        app.Tap("continueButton");
        app.Tap("confirmButton");
    }

    [AvaloniaFact]
    public async Task A_student_comes_home_with_a_card_and_a_friends_code()
    {
        await using var app = await AtChannels();
        FillStudentCard(app);
        await app.Sees("informationPopUp");
        // Both keys must hold the same token as soon as the success is shown, before the question
        // for a friend's code is answered.
        Assert.Equal(app.Store.Text(Cons.loggedInUserKorAccessToken), app.Store.Text(Cons.loggedInUserEu2Token));
        // It closes by itself, and a tap that was meant for its button must not give up the friend's gift.
        app.Time.Advance(TimeSpan.FromSeconds(4));
        await app.Sees("referalPanel");
        // Skip, send and Enter, all at the moment the panel appears, have to be ignored: it must
        // still be there afterwards.
        app.TapAtOnce("skipReferal");
        app.TapAtOnce("validoReferal");
        app.PressEnter();
        Assert.True(app.Shows("referalPanel"));
        app.Type("inputiReferal", "NOBODY");
        // A click beside the panel and the back key leave the code where it is.
        app.Tap("PART_Scrim", across: 0.01);
        app.PressBack();
        Assert.Equal("NOBODY", app.TextOf("inputiReferal"));
        app.Tap("validoReferal");
        await app.Sees("referalPanel", "Nobody has this code");
        app.Time.Advance(TimeSpan.FromSeconds(2));
        app.Type("inputiReferal", "ANA7K2");
        app.PressEnter();

        await app.Until(() => app.Scene == "welcomeScreen", "the welcome");
        app.Tap("TutorialSkip");
        await app.Sees("welcomeTitle", "Welcome, Mira!");
        app.Tap("MainMenu");
        await app.Sees("profileName", "Mira");
        // Read from the operator's own state, so it proves what was registered and not merely what
        // the app shows. The inviter is the customer whose code was accepted at the second try.
        var customer = app.Operator.State.Customers["3556" + New];
        Assert.Equal(10, customer.Consents.Count);
        Assert.Equal("3556" + TestApp.Prepaid, customer.InvitedBy);
    }

    [AvaloniaFact]
    public async Task The_question_for_a_friends_code_survives_the_window_and_a_lost_answer()
    {
        const string request = "prepareGetReferalValidation";
        await using var app = await AtChannels();
        FillStudentCard(app);
        await app.Sees("informationPopUp");
        // The app goes down while the success is still shown and the question has not yet been
        // asked. It can only come up afterwards if the app had noted beforehand that it was due.
        await app.Die(isKilled: false);

        await app.Sees("referalPanel");
        app.LoseAnswer(request);
        app.Type("inputiReferal", "ANA7K2");
        // With the answer lost, the app cannot tell whether the code was taken, so it asks the
        // customer instead of reporting a refusal.
        await app.Use("validoReferal", then: "orderPanel");
        // The loss must end before the refusal is set up, or the repeated request would get no
        // readable answer either.
        app.LeaveAlone(request);
        app.RefuseNext(request);
        await app.Use("PromptYes");
        await app.Sees("referalPanel", "told to refuse");
        Assert.Equal("Continue", app.TextOf("skipReferal"));
        await app.Use("skipReferal");
        await app.Until(() => app.Scene == "welcomeScreen", "the welcome");

        // Once the question has been dealt with, another start leads home and asks nothing again.
        await app.Die(isKilled: false);
        await app.Until(() => app.Scene == "NewMM", "home");
    }

    [AvaloniaFact]
    public async Task A_refused_student_card_keeps_the_form_and_can_be_sent_again()
    {
        await using var app = await AtChannels();
        // The card already belongs to another customer. It is stored without spaces while the form
        // sends what was typed as "ST 4821 077", so the refusal also shows that both count as the
        // same card.
        app.Operator.State.Customers["3556" + TestApp.Prepaid].StudentCard = "ST4821077";

        FillStudentCard(app);
        await app.Sees("errorPopUp", "registered to another number");
        app.Time.Advance(TimeSpan.FromSeconds(1));
        app.PressEnter();
        await app.Sees("studentCardCodeTv", "ST 4821 077");
        Assert.True(app.Find("studentCardCodeTv")!.IsFocused);
        // Nothing is typed again on the way back to the confirmation: each step lets the customer
        // pass only because its fields are still filled.
        await app.Use("continueButton", then: "studentNameTv");
        await app.Use("continueButton", then: "confirmButton");
        Assert.Equal("", app.Store.Text(Cons.loggedInUserKorAccessToken));

        app.IsOnline = false;
        app.Tap("confirmButton");
        await app.Sees("noConnectionPanel");
        app.IsOnline = true;
        app.Tap("NoConnectionTryAgain");

        // A success that carries no sign-in is none.
        app.Operator.Switches.Refusals = 1;
        // Status 200 on a refused request gives an answer that looks like a success and has no
        // token in it.
        app.Operator.Switches.Status = 200;
        app.Operator.Switches.Only = "StudentCard";
        app.Tap("confirmButton");
        await app.Sees("errorMessagePanel");
        Assert.False(app.Shows("informationPopUp"));
        Assert.Equal("", app.Store.Text(Cons.loggedInUserKorAccessToken));
    }

    [AvaloniaFact]
    public async Task Keys_and_codes_mean_the_form_in_front()
    {
        await using var app = await AtChannels();
        // Both are noted before the form opens. If Enter or the message reached the PIN screen
        // underneath, the count would rise or the stored PIN would change.
        var asked = app.Operator.Received.Count;
        var pin = app.Store.Text(Cons.authUserPIN);
        app.Tap("studentCardBtn");
        app.Type("studentCardCodeTv", "ST 4821 077");

        app.PressEnter();
        await app.Sees("studentNameTv");
        app.App.Device.Sms.Receive("Shop", "New shoes: https://shop.test/a/shoes");
        // Goes back one step within the form, not out of it, and the card's number is still there.
        app.PressBack();
        await app.Sees("studentCardCodeTv", "ST 4821 077");

        // Neither the screen below nor the advertisement has sent a code.
        Assert.Equal((asked, pin), (app.Operator.Received.Count, app.Store.Text(Cons.authUserPIN)));
    }

    [AvaloniaFact]
    public async Task An_ID_card_with_its_photo_opens_an_account_once_somebody_has_looked_at_it()
    {
        await using var app = await AtChannels();
        app.Tap("idCardBTN");
        app.Type("idCardNameIF", "Mira");
        app.Type("idCardLastnameIF", "Deda");
        app.ChooseBirthDate(2006);
        app.Phone.Picks = TestPhone.Photo(3000, 2000);
        app.Tap("selectFromGallery");
        await app.Sees("idCardPhoto");
        app.Tap("idCardPhoto");
        await app.Sees("galleryScrollSnap");
        app.Tap("CloseGallery");
        // Both buttons would send the photo away, so each must be stopped for want of consent. The
        // sum below is zero only if neither request was made.
        foreach (var button in (string[])["sendToTinyPNG", "uploadRequestedImages"])
        {
            await app.Use(button, then: "errorMessagePanel");
            await app.Refusal("consent");
        }
        Assert.Equal(0, app.Asked("prepareTinyPNGRequest") + app.Asked("prepareUploadIdCardImage"));
        await app.Use("idCardPrivacyConsentToggle");
        // It has arrived, also when the answer gets lost half way.
        app.Operator.Switches.Only = "UploadIdCardImage";
        // The upload reaches the operator and only its answer is damaged. The app must go on as
        // after a success, or the customer would send the same photo twice.
        app.Operator.Switches.Broken = 1;
        app.Tap("uploadRequestedImages");
        await app.Sees("idCardSentForApprovalPanel");

        app.Tap("sendDetails");
        await app.Sees("registeredSuccesfully");
        await app.Until(() => app.Scene == "SignIn", "the sign-in screen");

        app.PressBack();
        await app.SignIn(New);
        await app.Sees("idCardRegistrationPendingForApprovalPanel");
        // Counted before the clock moves, so that the message waited for is a new one and not the
        // code for signing in.
        var sms = app.Sms.Count;
        app.Time.Advance(TimeSpan.FromMinutes(1));
        await app.Until(() => app.Sms.Count > sms, "the answer by SMS");
        Assert.Contains("Mira, your Ovra account is ready", app.Sms[^1]);
    }

    [AvaloniaFact]
    public async Task The_form_can_be_filled_in_while_the_photo_is_on_its_way()
    {
        await using var app = await AtChannels();
        app.Tap("idCardBTN");
        await app.Use("idCardPrivacyConsentToggle");
        app.Phone.Picks = TestPhone.Photo(300, 200);
        app.Tap("selectFromGallery");
        await app.Sees("idCardPhoto");
        // The upload stays under way until arrives() is called, which leaves time to use the form
        // meanwhile.
        var arrives = app.Hold("prepareUploadIdCardImage");
        await app.Use("uploadRequestedImages");
        await app.Sees("GoOnMeanwhile");
        // The back key does the same as that button.
        app.PressBack();
        app.Type("idCardNameIF", "Mira");
        // A second upload must not start while the first is under way.
        Assert.False(app.Find("uploadRequestedImages")!.IsEffectivelyEnabled);

        arrives();
        await app.Until(() => !app.Shows("uploadRequestedImages"), "the way to the registration");
        // The photo's arrival changes the form quietly: the name typed meanwhile stays, and no
        // panel comes up in front of somebody who is typing.
        Assert.Equal(("Mira", false), (app.TextOf("idCardNameIF"), app.Shows("idCardSentForApprovalPanel")));
    }

    [AvaloniaFact]
    public async Task A_photo_refused_with_401_keeps_the_form_and_is_reported_without_its_bytes()
    {
        await using var app = await AtChannels();
        app.Tap("idCardBTN");
        app.Type("idCardNameIF", "Mira");
        await app.Use("idCardPrivacyConsentToggle");
        app.Phone.Picks = TestPhone.Photo(300, 200);
        app.Tap("selectFromGallery");
        await app.Sees("idCardPhoto");
        app.RefuseNext("UploadIdCardImage", 401);

        await app.Use("uploadRequestedImages", then: "errorMessagePanel");
        app.Tap("ErrorTryAgain");

        // Nobody is signed in yet, so a 401 must not be treated as an expired sign-in: no token
        // refresh is tried, and the number being registered stays in the store.
        Assert.Equal(
            ("Mira", "3556" + New, 0),
            (app.TextOf("idCardNameIF"), app.Store.Text(Cons.authUserMsisdn), app.Asked("prepareIDAASRefreshToken"))
        );
        // The report goes out on its own after the error is shown, so it has to be waited for.
        await app.Until(() => app.Asked("prepareSendErrorDetails") > 0, "the report");
        var report = app.Calls("prepareSendErrorDetails")[0].Text;
        Assert.Contains("myimage.png", report);
        // IHDR is the name of the first chunk in every PNG file. Its absence shows that the
        // picture's content was left out, while the file's name is kept.
        Assert.DoesNotContain("IHDR", report);
        Assert.All(app.Operator.Received.Where(r => r.Name == "prepareSendErrorDetails"), r => Assert.Equal(200, r.Answer.Status));
    }

    [AvaloniaFact]
    public async Task A_student_card_accepted_without_a_token_signs_nobody_in()
    {
        await using var app = await AtChannels();
        app.RefuseNext("StudentCardRegistration", 200);

        FillStudentCard(app);

        await app.Sees("errorMessagePanel");
        Assert.False(app.Store.Has(Cons.loggedInUserKorAccessToken));
    }

    /// <summary>
    /// The form stops at the first thing that is missing, in the order name, date of birth, photo.
    /// No registration is requested until all of them are there.
    /// </summary>
    [AvaloniaFact]
    public async Task Who_is_too_old_is_told_so_and_other_refusals_leave_the_form_as_it_is()
    {
        await using var app = await AtChannels();
        app.Tap("idCardBTN");
        app.Tap("validateManualRegistrationData"); // marks the name, says nothing
        Assert.False(app.Shows("errorMessagePanel"));
        app.Type("idCardNameIF", "Mira");
        // The digit passes the form's own checks; the refusal comes only after sendDetails.
        app.Type("idCardLastnameIF", "Ded4");
        app.Tap("idCardPrivacyConsentToggle");
        app.Tap("validateManualRegistrationData"); // asks for the missing date
        await app.Sees("dropdownYear");
        // Far too old for the offer, but that is said only after the name has been put right, so
        // one form meets two different refusals.
        app.ChooseBirthDate(1970);
        app.Tap("validateManualRegistrationData"); // marks the photo
        await app.Until(() => ((Field)app.Find("idCardAddPhotoLabel")!).IsMissing, "the mark at the photo");
        Assert.Equal(0, app.Asked("prepareManualRegistration"));
        app.Phone.Picks = TestPhone.Photo(300, 200);
        app.Tap("selectFromGallery");
        await app.Use("uploadRequestedImages", then: "sendDetails");
        app.Tap("sendDetails");
        await app.Sees("errorMessagePanel", "as they are on your ID card");
        // A report would carry her name and date of birth.
        await app.Quiet();
        // Looked at after Quiet, because a report sent in the background could still be missing
        // from an earlier count.
        Assert.Equal(0, app.Asked("prepareSendErrorDetails"));
        app.Tap("ErrorTryAgain");
        app.Type("idCardLastnameIF", "Deda");
        app.Tap("validateManualRegistrationData");
        await app.Sees("notYouthPanel", "ages 14 to 29");
        app.Tap("CloseNotYouth");
        Assert.Equal("Mira", app.TextOf("idCardNameIF"));
    }

    /// <summary>
    /// The operator answers each of these numbers in its own way. Whatever the reason, the back key
    /// closes the panel and leaves the customer on the PIN screen.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("91000217", "idCardRegistrationPendingForApprovalPanel", "approval")]
    [InlineData("91000218", "idCardRegistrationRefusedPanel", "belongs to somebody else")]
    [InlineData("91000222", "optedOutPanel", "call us")]
    [InlineData("91000013", "pinNotValidPanel", "not the code")]
    [InlineData("91000403", "errorMessagePanel", "locked")]
    public async Task Each_number_that_cannot_sign_in_is_told_why(string number, string panel, string words)
    {
        await using var app = await TestApp.Fresh();
        await app.SignIn(number);
        await app.Sees(panel, words);
        app.PressBack();
        Assert.False(app.Shows(panel));
        Assert.Equal("PINverification", app.Scene);
    }
}
