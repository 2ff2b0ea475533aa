using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Foundation.Requesting;

namespace Ovra.Marketplace.Profiles;

/// <summary>The customer's profile to fill in: at the welcome, and whenever it is edited.</summary>
public sealed partial class ProfileForm(MarketServices market) : MarketScreen(market)
{
    [ObservableProperty]
    public partial MarketProfile Saved { get; private set; } = MarketProfile.None;

    [ObservableProperty]
    public partial IReadOnlyList<string> Towns { get; private set; } = [];

    [ObservableProperty]
    public partial string Name { get; set; } = "";

    /// <summary>The digits behind the country's code and the 6.</summary>
    [ObservableProperty]
    public partial string Phone { get; set; } = "";

    [ObservableProperty]
    public partial string? Town { get; set; }

    /// <summary>0 is public, 1 private.</summary>
    [ObservableProperty]
    public partial int Privacy { get; set; }

    /// <summary>A picture that has been picked and not sent yet.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(profileImageEdited))]
    public partial Bitmap? Photo { get; private set; }

    /// <summary>What stands in the form cannot be saved.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsNameMissing), nameof(IsPhoneMissing))]
    public partial bool ShowsWarning { get; private set; }
    public bool IsNameMissing => ShowsWarning && string.IsNullOrWhiteSpace(Name);
    public bool IsPhoneMissing => ShowsWarning && ContactDigits.Number(Phone) == null;

    public IReadOnlyList<string> Privacies => field ??= [Texts["videdevizor_profile_public"], Texts["videdevizor_profile_private"]];
    public bool profileImageEdited => Photo != null;

    public void Fill(MarketProfile profile)
    {
        Towns = Texts["videdevizor_cities_list"].Split(',');
        // A town that the list no longer has is still where the customer lives.
        if (profile.Town != "" && !Towns.Contains(profile.Town))
            Towns = [profile.Town, .. Towns];
        Saved = profile;
        Name = profile.Name;
        Privacy = profile.IsContactPublic ? 0 : 1;
        Photo = null;
        ShowsWarning = false;
        Phone = ContactDigits.Of(profile.Contact);
        Town = profile.Town != "" ? profile.Town : Towns[0];
    }

    partial void OnNameChanged(string value) => valuechanged();

    partial void OnPhoneChanged(string value) => valuechanged();

    partial void OnTownChanged(string? value) => valuechanged();

    partial void OnPrivacyChanged(int value) => valuechanged();

    void valuechanged() => ShowsWarning = false;

    [RelayCommand]
    Task editProfileImageBtnPresser() => Run(requestUploadImage);

    async Task requestUploadImage()
    {
        if (!int.TryParse(Market.Texts.getStringFromSplashConfigForScene("videdevizor", "max_image_dimension"), out var maximum))
            return;
        Photo = await Market.Photos.FromGallery("Select a PNG image", maximum) ?? Photo;
    }

    [RelayCommand]
    void EnlargePicture()
    {
        if (Photo != null)
            Market.Gallery.showGalleryForSingleSprite(Photo);
        else if (Saved.Picture != "")
            Market.Gallery.showGalleryForUrlsAtPosition([Saved.Picture], 0);
    }

    /// <summary>Sends the form, and then a new picture if there is one.</summary>
    /// <param name="saved">The profile has been taken and stored.</param>
    /// <param name="pictured">The picture has been taken too; its address comes with the next reading of the profile.</param>
    public Task UpdateProfile(Action saved, Action pictured) =>
        Run(async () =>
        {
            var contact = ContactDigits.Number(Phone);
            ShowsWarning = string.IsNullOrWhiteSpace(Name) || contact == null;
            if (ShowsWarning)
                return;
            var next = Saved with { Name = Name, Contact = contact!, Town = Town ?? "", IsContactPublic = Privacy == 0 };
            ShowsWarning = !await Save(next);
            if (ShowsWarning)
                return;
            Saved = next;
            saved();
            if (Photo is { } photo)
                await uploadProfileImage(next.Id, photo, pictured);
        });

    Task uploadProfileImage(string profileID, Bitmap photo, Action pictured) =>
        Run(async () =>
        {
            var isAwaited = true;
            // A picture that has been refused would be refused again.
            var handling = Handling.Stay with
            {
                TryAgain = () => _ = uploadProfileImage(profileID, photo, pictured),
                AfterRefusal = Handling.Stay.TryAgain,
                Left = () => isAwaited = false,
            };
            var isSent = await Tell(Http.prepareMarketPlaceUploadProfileImage(profileID, [photo], ImageType.PNG), handling);
            // Whoever has gone on would lose what they are doing. They see the picture at their next visit.
            if (isSent && isAwaited)
                pictured();
        });
}
