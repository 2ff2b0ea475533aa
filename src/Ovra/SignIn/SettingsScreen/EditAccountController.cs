/*
 * Lets the customer edit a copy of the stored profile and sends it to the backend. Opening the
 * panel fills the fields from the store, and a save checks them, sends the record, and then
 * uploads a photo if there is one. Each profile that a save gets back goes through one step that
 * writes the store, resets the picture and has the account controller show the stored values
 * again. An avatar is saved as an address with the profile, while a photo is uploaded after it, so
 * choosing one puts the other aside.
 */
using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Photos;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.SignIn.Shared;

namespace Ovra.SignIn.SettingsScreen;

/// <summary>Changes names, date of birth and picture.</summary>
public sealed partial class EditAccountController : Screen
{
    readonly PreferenceStore store;
    readonly SplashReader reader;
    readonly PhotoPicker photos;
    readonly MyAccountController account;
    /// <summary>
    /// The picture address as last stored: a revert returns to it, and HasChangedPicture compares
    /// with it.
    /// </summary>
    string originalPicUrl = "";

    public EditAccountController(
        Scene scene,
        Requests requests,
        PreferenceStore store,
        SplashReader reader,
        PhotoPicker photos,
        MyAccountController account
    )
        : base(scene, requests)
    {
        this.store = store;
        this.reader = reader;
        this.photos = photos;
        this.account = account;
        Texts = reader.Page("settings");
        birthDate = new BirthDate(reader, "MM/dd/yyyy") { None = "mm/dd/yyyy" };
        Avatars = new AddAvatars(reader, ChooseAvatar);
        // The birth date is an object of its own, so its changes have to be followed here to clear
        // the errors as the names do.
        birthDate.PropertyChanged += (_, _) => ValueChanged();
    }

    public PageTexts Texts { get; }
    public AddAvatars Avatars { get; }

    [ObservableProperty]
    public partial bool editPanel { get; set; }

    [ObservableProperty]
    public partial string firstName { get; set; } = "";

    [ObservableProperty]
    public partial string lastName { get; set; } = "";
    public BirthDate birthDate { get; }

    // At most one of them says something.
    [ObservableProperty]
    public partial string FirstNameError { get; private set; } = "";

    [ObservableProperty]
    public partial string LastNameError { get; private set; } = "";

    [ObservableProperty]
    public partial string BirthDateError { get; private set; } = "";

    [ObservableProperty]
    public partial bool updatedSuccesfuly { get; private set; }

    /// <summary>The picture that a save sends.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(PictureAddress), nameof(HasChangedPicture))]
    public partial string profilePicUrl { get; private set; } = "";

    /// <summary>A photo just taken or picked: it follows the next save.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(HasPhoto), nameof(HasChangedPicture))]
    public partial Bitmap? Photo { get; private set; }
    public bool HasPhoto => Photo != null;
    public bool HasChangedPicture => HasPhoto || profilePicUrl != originalPicUrl;
    public string Initial => account.Initial;

    [ObservableProperty]
    public partial bool chooseImagePopUp { get; set; }

    /// <summary>
    /// "a.png" becomes "a.png?width=1000" and "a.png?v=2" becomes "a.png?v=2&amp;width=1000". An
    /// empty address stays empty, so that no picture is still recognisable as such.
    /// </summary>
    public string PictureAddress => profilePicUrl == "" ? "" : profilePicUrl + (profilePicUrl.Contains('?') ? '&' : '?') + "width=1000";

    [RelayCommand]
    void OpenEditPanel()
    {
        firstName = store.Text(Cons.localProfileFirstName);
        lastName = store.Text(Cons.localProfileLastName);
        birthDate.Take(store.Text(Cons.loggedInUserBirthDate));
        // Has to be set before the revert, which copies it into profilePicUrl.
        originalPicUrl = store.Text(Cons.localProfilePicUrl);
        RevertOriginalTexture();
        // The hooks of the names run only when a value differs. Reopening with the same names
        // would otherwise leave an old error standing.
        ValueChanged();
        editPanel = true;
    }

    partial void OnfirstNameChanged(string value) => ValueChanged();

    partial void OnlastNameChanged(string value) => ValueChanged();

    /// <summary>
    /// Clears all three errors, whichever field changed, since the next save checks everything
    /// again.
    /// </summary>
    void ValueChanged() => FirstNameError = LastNameError = BirthDateError = "";

    // ---- the picture

    void ChooseAvatar(string address)
    {
        // The photo has to go as well, or the next save would upload it over the chosen avatar.
        profilePicUrl = address;
        Photo = null;
    }

    /// <summary>Undoes the choice of another picture.</summary>
    [RelayCommand]
    public void RevertOriginalTexture()
    {
        profilePicUrl = originalPicUrl;
        Photo = null;
        Avatars.Choose(originalPicUrl);
        chooseImagePopUp = false;
    }

    [RelayCommand]
    void ChangePicture() => chooseImagePopUp = true;

    [RelayCommand]
    public Task takePictureBtnPresser() =>
        Run(async () =>
        {
            if (MaximumSide("register", "id_card_max_image_dimension") is { } side)
                Show(await photos.FromCamera(side));
        });

    [RelayCommand]
    public Task chooseFromGalleryBtnPresser() =>
        Run(async () =>
        {
            if (MaximumSide("videdevizor", "max_image_dimension") is { } side)
                Show(await photos.FromGallery(Texts["settings_photo_gallery"], side));
        });

    /// <summary>
    /// Null when the setting is not a whole number; the picture commands then do nothing.
    /// </summary>
    int? MaximumSide(string screen, string setting) =>
        int.TryParse(reader.getStringFromSplashConfigForScene(screen, setting), out var side) ? side : null;

    void Show(Bitmap? photo)
    {
        // Without a photo the earlier choice stays and the popup remains open.
        if (photo == null)
            return;
        Photo = photo;
        Avatars.Choose(null);
        chooseImagePopUp = false;
    }

    // ---- saving

    [RelayCommand]
    public Task validateEditData() =>
        Run(async () =>
        {
            // Remembered so that a photo chosen during the save or the wait after it is not
            // cleared below but stays for the next save.
            var saved = Photo;
            // The checks stop at the first failure: with both names empty only the first name gets
            // an error, and nothing is sent.
            if (firstName == "")
                FirstNameError = Texts["settings_edit_profile_invalid_first_name"];
            else if (lastName == "")
                LastNameError = Texts["settings_edit_profile_invalid_last_name"];
            else if (!birthDate.IsWhole)
                BirthDateError = Texts["settings_edit_profile_invalid_birthday"];
            else if (await Save())
            {
                // Stands for the length of the wait only, and is taken back even if the customer
                // has begun to edit again.
                updatedSuccesfuly = true;
                await Wait(2);
                updatedSuccesfuly = false;
                // By now it has come back as the profile picture.
                if (Photo == saved)
                    Photo = null;
            }
        });

    /// <summary>
    /// Sends the profile first and the photo second. False means that a step was not completed;
    /// when that is the upload or the last read, the names and the birth date have already been
    /// kept.
    /// </summary>
    async Task<bool> Save()
    {
        if (
            await Ask(Http.prepareRequestUpdateProfile(firstName, lastName, birthDate.Text, profilePicUrl), Handling.StayRenewing)
            is not { } saved
        )
            return false;
        // This reply is the record itself, while the later read returns a list whose first entry
        // is the record.
        Keep(saved);
        if (Photo is not { } photo)
            return true;
        // The photo gets its address from the operator, who tells it with the profile.
        var isAwaited = true;
        // Left turns isAwaited off, and the profile read below then does not ask to block.
        // ArrivedLater starts a separate read of the profile, whose task nobody awaits.
        var handling = Handling.StayRenewing with { Left = () => isAwaited = false, ArrivedLater = () => _ = ReadPicture() };
        if (!await Tell(Http.prepareUploadIdCardImage([photo], ImageType.PNG), handling))
            return false;
        // Meanwhile another one may have been chosen, for the next save.
        if (Photo != photo)
            return true;
        if (await Ask(Http.prepareGetYouthProfile(), Handling.StayRenewing with { Blocks = isAwaited }) is not { } profile)
            return false;
        // Brings in the address that the uploaded photo has been given, so PictureAddress can
        // stand in once Photo is cleared.
        Keep(profile[0]);
        return true;
    }

    /// <summary>For the other screens, which show what is stored.</summary>
    async Task ReadPicture()
    {
        // Goes to Requests directly with no cancellation token of its own. It changes the store
        // only: the fields of this panel stay as they are, and a failed reply or a profile that
        // does not exist changes nothing.
        var reply = await Requests.Try(Scene, Http.prepareGetYouthProfile(), Handling.QuietRenewing, CancellationToken.None);
        if (reply is { IsSuccess: true } && new YouthProfile(reply.Body[0]) is { Exists: true } profile)
            store.Change(profile.Store);
    }

    /// <summary>
    /// Makes a returned record the new starting point for editing. A record without a profile
    /// throws before anything is stored.
    /// </summary>
    void Keep(Json record)
    {
        var profile = new YouthProfile(record);
        if (!profile.Exists)
            throw new InvalidDataException("The profile has no holder.");
        // The store comes before ShowProfile, which reads the names and the picture from it.
        store.Change(profile.Store);
        // The original is assigned first, so when the change of profilePicUrl is announced,
        // HasChangedPicture already compares with the new address.
        profilePicUrl = originalPicUrl = profile.Picture;
        account.ShowProfile();
    }
}
