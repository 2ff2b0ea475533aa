using Avalonia.Headless.XUnit;
using Ovra.Foundation.Navigation;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.SignIn;

public class AccountTests
{
    static async Task<TestApp> Open()
    {
        var app = await TestApp.SignedIn();
        await app.Open("Settings", new MyAccountOpening());
        await app.Sees("changes", "2 /3");
        return app;
    }

    static async Task ChoosePhoto(TestApp app)
    {
        app.Tap("editProfile");
        app.Phone.Picks = TestPhone.Photo(3000, 1500);
        app.Tap("changePicture");
        app.Tap("chooseFromGallery");
        await app.Sees("photo");
    }

    [AvaloniaFact]
    public async Task A_changed_profile_is_saved_and_greets_by_the_new_name()
    {
        await using var app = await Open();
        app.Tap("editProfile");
        app.Type("firstName", "");
        app.Tap("save");
        Assert.Contains("Enter your first name.", app.TextOf("firstNameField"));

        app.Type("firstName", "Anisa");
        app.ChooseBirthDate(2005, 2, 28);
        app.Tap(app.Operator.Address + "pictures/avatar-beni.png?v=1");
        app.Tap("save");
        await app.Sees("updatedSuccesfuly");

        var customer = app.Operator.State.Customers["355691000001"];
        Assert.Equal(
            ("Anisa", "Deda", "02/28/2005", "pictures/avatar-beni.png?v=1"),
            (customer.FirstName, customer.LastName, customer.BirthDate, customer.Picture)
        );
        await app.Sees("save");
        app.PressBack();
        Assert.Equal("Anisa Deda", app.TextOf("fullName"));
        await app.Open("NewMM");
        await app.Sees("profileName", "Hi Anisa!");
    }

    [AvaloniaTheory]
    [InlineData("2005-02-28T00:00:00Z")]
    [InlineData("28/02/2005")]
    public async Task A_date_of_birth_is_read_however_it_is_written(string written)
    {
        await using var app = await TestApp.SignedIn(line: line => line.BirthDate = written);
        await app.Open("Settings", new MyAccountOpening());
        await app.Use("editProfile");
        Assert.Equal("28 February 2005", app.TextOf("BirthDate"));
        app.Tap("save");
        await app.Sees("updatedSuccesfuly");
        Assert.Equal("02/28/2005", app.Line().BirthDate);
    }

    [AvaloniaFact]
    public async Task What_was_typed_survives_a_lost_network_and_an_expired_sign_in()
    {
        await using var app = await Open();
        app.Tap("editProfile");
        app.Type("lastName", "Hoxha");
        app.IsOnline = false;
        app.Tap("save");
        await app.Sees("NoConnectionTryAgain");
        app.Tap("NoConnectionTryAgain");
        app.IsOnline = true;
        app.Operator.ExpireTokens();

        Assert.Equal("Hoxha", app.TextOf("lastName"));
        app.Tap("save");
        await app.Sees("updatedSuccesfuly");
        Assert.Equal("Hoxha", app.Operator.State.Customers["355691000001"].LastName);
    }

    [AvaloniaFact]
    public async Task A_profile_that_may_not_be_read_leaves_what_is_known()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("profileName", "Ana");
        app.Operator.Switches.Only = "prepareGetYouthProfile";
        app.Operator.Switches.Refusals = 1;
        app.Operator.Switches.Status = 401;
        await app.Open("Settings", new MyAccountOpening());
        await app.Until(() => app.Operator.Switches.Refusals == 0 && !app.App.Requests.Loading.IsShown, "the refusal");

        Assert.False(app.Shows("ErrorTryAgain"));
        Assert.Equal("Ana Deda", app.TextOf("fullName"));
        Assert.False(app.Shows("changes"));
    }

    [AvaloniaFact]
    public async Task A_photo_follows_the_save_and_becomes_the_profile_picture()
    {
        await using var app = await Open();
        await ChoosePhoto(app);
        app.Tap("save");
        await app.Sees("updatedSuccesfuly");

        var address = app.Store.Text(Cons.localProfilePicUrl);
        Assert.Contains("/pictures/sent-", address);
        Assert.Equal(1, app.Operator.Received.Count(r => r.Name == "prepareUploadIdCardImage"));
        Assert.Equal(1, app.Operator.Received.Count(r => r.Name == "prepareRequestUpdateProfile"));

        // Another picture, and back to the one before.
        app.PressBack();
        app.Tap("editProfile");
        app.Tap("changePicture");
        app.Tap("takePicture");
        await app.Use("Shutter");
        await app.Sees("photo");
        app.Tap("changePicture");
        app.Tap("revertPicture");
        Assert.False(app.Shows("photo"));
    }

    [AvaloniaFact]
    public async Task Who_leaves_before_the_photo_has_arrived_finds_it_everywhere_all_the_same()
    {
        await using var app = await Open();
        await ChoosePhoto(app);
        var arrives = app.Hold("prepareUploadIdCardImage");
        app.Tap("save");
        await app.GoOnMeanwhile();
        await app.Open("NewMM");
        arrives();

        await app.Until(() => app.Store.Text(Cons.localProfilePicUrl).Contains("/pictures/sent-"), "the photo's address");
    }

    [AvaloniaFact]
    public async Task A_student_card_brings_its_gift_once_the_operator_knows_it()
    {
        await using var app = await Open();
        app.Tap("studentCardBtn");
        app.Tap("continueButton");
        await app.Sees("CodeField", "Enter the card number.");
        app.TypeOn("ST 48");
        app.Tap("continueButton");
        app.Type("studentNameTv", "Ana");
        app.Type("studentSurNameTv", "Deda");
        app.ChooseBirthDate(2004, 5, 21);
        app.Tap("continueButton");
        await app.Sees("studentBirthdaytoShow", "21 May 2004");
        app.Tap("confirmButton");
        await app.Sees("errorPopUp", "at least 6 characters");
        app.Tap("CloseCardError");

        await app.Sees("studentCardCodeTv");
        app.Type("studentCardCodeTv", "ST 4821 077");
        app.Tap("continueButton");
        app.Tap("continueButton");
        app.Operator.State.Customers["355691000001"].DataMb = 0;
        app.Tap("confirmButton");
        await app.Sees("informationPopUp", "1 GB");
        app.PressBack();

        Assert.True(app.Shows("fullName"));
        Assert.Equal(1024, app.Operator.State.Customers["355691000001"].DataMb);
    }
}
