using Avalonia;
using Avalonia.Headless.XUnit;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Sound;
using Ovra.Platform;
using SkiaSharp;
using Xunit;

namespace Ovra.Tests.Platform;

public class CameraTests
{
    [AvaloniaFact]
    public async Task A_pass_in_view_is_scanned_by_itself_and_once()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("loveQrCodeScanner");
        await app.Sees("LivePicture");
        app.Time.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal("loveQrCodeScanner", app.Scene);

        app.Phone.QrText = "BORA-0002";
        var before = app.Time.GetUtcNow();
        var heard = app.Phone.Heard.Count;
        await app.Until(() => app.Scene == "LoveBox", "the heart box");
        Assert.InRange(app.Time.GetUtcNow() - before, TimeSpan.Zero, TimeSpan.FromSeconds(1));
        await app.Sees("awesomePopUp");

        Assert.Equal((1, 0, heard + 1), (app.Asked("prepareRedeemValentineQRPromo"), app.Phone.CamerasOn, app.Phone.Heard.Count));
        Assert.Equal(Synthesizer.Make(Effect.Scan).Samples.Length, app.Phone.Heard[^1].Samples.Length);
    }

    [AvaloniaTheory]
    [InlineData("scanner", "back")]
    [InlineData("scanner", "link")]
    [InlineData("photo", "back")]
    [InlineData("photo", "link")]
    public async Task The_camera_is_on_only_while_its_screen_shows(string screen, string way)
    {
        await using var app = await TestApp.SignedIn();
        if (screen == "scanner")
            await app.Open("loveQrCodeScanner");
        else
            await OpenPhoto(app);
        await app.Sees("LivePicture");
        Assert.Equal(1, app.Phone.CamerasOn);

        if (way == "back")
            app.PressBack();
        else
            app.App.Device.Links.Deliver("ovra://Referal");

        await app.Until(() => !app.Shows("LivePicture"), "the live picture to go");
        Assert.Equal(0, app.Phone.CamerasOn);
    }

    static async Task OpenPhoto(TestApp app)
    {
        await app.Open("Settings", new MyAccountOpening());
        await app.Use("editProfile");
        await app.Use("changePicture");
        await app.Use("takePicture");
    }

    [AvaloniaTheory]
    [InlineData(CameraFault.NoCamera, "No camera found")]
    [InlineData(CameraFault.NoPicture, "Another program may be using it")]
    [InlineData(CameraFault.NotInstalled, "vlc-plugin-base")]
    public async Task Without_a_camera_both_screens_say_why_and_take_a_file(CameraFault fault, string says)
    {
        await using var app = await TestApp.SignedIn();
        app.Phone.CameraFault = fault;
        await OpenPhoto(app);
        await app.Sees("CameraFault", says);
        app.Phone.Picks = TestPhone.Photo(40, 40);
        await app.Use("ChooseFile");
        await app.Sees("photo");

        await app.Open("loveQrCodeScanner");
        await app.Sees("CameraFault", says);
        await app.Use("ScanPhoto");
        await app.Sees("TextHeader", "no code");
        app.Phone.QrText = "BORA-0002";
        await app.Use("ScanPhoto");
        await app.Sees("awesomePopUp");
        Assert.Equal(0, app.Phone.CamerasOn);
    }

    [AvaloniaFact]
    public async Task What_the_shutter_takes_is_uploaded()
    {
        await using var app = await TestApp.Fresh();
        await app.SignIn("91234567");
        await app.Use("idCardBTN");
        app.Phone.CameraSize = new PixelSize(4000, 2000);
        await app.Use("takePicture");
        await app.Use("Shutter");
        await app.Use("idCardPrivacyConsentToggle");
        await app.Use("uploadRequestedImages");
        await app.Sees("idCardSentForApprovalPanel");

        var sent = app.Calls("prepareUploadIdCardImage")[0].Body;
        using var photo = SKBitmap.Decode(sent[(sent.AsSpan().IndexOf("PNG"u8) - 1)..]);
        var longest = int.Parse(app.App.Texts.getStringFromSplashConfigForScene("register", "id_card_max_image_dimension"));
        Assert.Equal((longest, longest / 2), (photo.Width, photo.Height));
        Assert.Equal(0, app.Phone.CamerasOn);
    }
}
