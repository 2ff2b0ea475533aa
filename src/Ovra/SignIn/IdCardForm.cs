using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Photos;
using Ovra.Foundation.Pictures;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.SignIn.Shared;

namespace Ovra.SignIn;

/// <summary>Registration by ID card: who the customer is, and a photo of the card for somebody to look at.</summary>
public sealed partial class IdCardForm(
    Scene scene,
    Requests requests,
    PreferenceStore store,
    SplashReader reader,
    PhotoPicker photos,
    IPermissions permissions,
    SceneTransitioner navigation
) : Screen(scene, requests)
{
    public PageTexts Texts { get; } = reader.Page("CardId");

    /// <summary>Told what the backend says to somebody whom Ovra is not for.</summary>
    public Action<string> NotYouth { get; set; } = _ => { };

    [ObservableProperty]
    public partial string idCardNameIF { get; set; } = "";

    [ObservableProperty]
    public partial string idCardLastnameIF { get; set; } = "";

    [ObservableProperty]
    public partial bool IsNameMissing { get; private set; }

    [ObservableProperty]
    public partial bool IsLastNameMissing { get; private set; }
    public AddAvatars Avatars { get; } = new(reader);
    public BirthDate idCardBirthday { get; } = new(reader, "MM/dd/yyyy");

    [ObservableProperty]
    public partial bool idCardPrivacyConsentToggle { get; set; }

    [ObservableProperty]
    public partial bool idCardSentForApprovalPanel { get; set; }

    [ObservableProperty]
    public partial bool registeredSuccesfully { get; private set; }

    protected override void OnOpen()
    {
        if (Avatars.idCardAvatarsToggleGroup is [var first, ..])
            first.toggle = true;
    }

    partial void OnidCardNameIFChanged(string value) => IsNameMissing = false;

    partial void OnidCardLastnameIFChanged(string value) => IsLastNameMissing = false;

    // ---- the photo: at most one

    [ObservableProperty, NotifyPropertyChangedFor(nameof(HasPhoto), nameof(MustSendPhoto))]
    public partial idCardImageElementManager? Photo { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(MustSendPhoto))]
    public partial bool IsPhotoSent { get; private set; }
    public bool HasPhoto => Photo != null;

    /// <summary>The photo goes first, so that nobody registers without the one just taken.</summary>
    public bool MustSendPhoto => HasPhoto && !IsPhotoSent;

    [ObservableProperty]
    public partial bool IsPhotoMissing { get; private set; }

    int? MaximumSide =>
        int.TryParse(reader.getStringFromSplashConfigForScene("register", "id_card_max_image_dimension"), out var side) ? side : null;

    [RelayCommand]
    public Task takePictureIdCardImageBtnPresser() =>
        Run(async () =>
        {
            if (!HasPhoto && MaximumSide is { } side)
                AddGeneratedPicture(await photos.FromCamera(side));
        });

    [RelayCommand]
    public Task selectFromGalleryIdCardImageBtnPresser() =>
        Run(async () =>
        {
            if (!permissions.Has(Permission.Camera))
                await permissions.Ask(Permission.Camera); // the next press opens the gallery
            else if (!HasPhoto && MaximumSide is { } side)
                AddGeneratedPicture(await photos.FromGallery(Texts["card_id_gallery_title"], side));
        });

    void AddGeneratedPicture(Bitmap? picture)
    {
        if (picture == null || HasPhoto)
            return;
        IsPhotoSent = IsPhotoMissing = false;
        Photo = new idCardImageElementManager(picture, () => Photo = null);
    }

    public FullScreenGalleryMngr fullScreenGalleryMngr { get; } = new();

    [RelayCommand]
    void ShowPhoto()
    {
        if (Photo is { } photo)
            fullScreenGalleryMngr.showGalleryForTextures([photo.getTexture], 0);
    }

    /// <summary>Neither the details nor the photo leave the phone before the customer has agreed; who has not is told so.</summary>
    bool HasConsent()
    {
        if (!idCardPrivacyConsentToggle)
            Requests.ErrorPanel.Complain(Texts["card_id_accept_notification"]);
        return idCardPrivacyConsentToggle;
    }

    [RelayCommand]
    public Task uploadRequestedImages() =>
        Run(async () =>
        {
            if (!HasConsent() || Photo is not { } photo)
                return;
            var isAwaited = true;
            var handling = Handling.StayRenewing with { Waiting = Texts["card_id_sending_photo"], Left = () => isAwaited = false };
            var isSent = await Tell(Http.prepareUploadIdCardImage([photo.getTexture], ImageType.PNG), handling);
            // Meanwhile another one may have taken its place.
            if (!isSent || Photo != photo)
                return;
            IsPhotoSent = true;
            idCardSentForApprovalPanel = isAwaited;
        });

    [RelayCommand]
    public Task sendToTinyPNG() =>
        Run(async () =>
        {
            if (!HasConsent() || Photo is not { } photo)
                return;
            await Tell(
                Http.prepareTinyPNGRequest([photo.getTexture]),
                Handling.StayRenewing with
                {
                    Waiting = Texts["card_id_compressing"],
                }
            );
        });

    // ---- the registration

    [RelayCommand]
    public Task validateManualRegistrationData() =>
        Run(async () =>
        {
            idCardSentForApprovalPanel = IsNameMissing = IsLastNameMissing = IsPhotoMissing = false;
            if (idCardNameIF == "")
                IsNameMissing = true;
            else if (idCardLastnameIF == "")
                IsLastNameMissing = true;
            else if (!idCardBirthday.IsWhole)
                idCardBirthday.IsOpen = true;
            else if (!HasPhoto || !IsPhotoSent)
                IsPhotoMissing = true;
            else if (HasConsent())
                await SendManualRegistrationData();
        });

    /// <summary>No token is sent, so a 401 is a refusal like any other. A report would carry name and date of birth.</summary>
    static readonly Handling Registering = Handling.StaySignedOut with { Reports = false };

    async Task SendManualRegistrationData()
    {
        var avatar = Avatars.idCardAvatarsToggleGroup.FirstOrDefault(a => a.toggle)?.avatarImgUrl ?? "default";
        var request = Http.prepareManualRegistration(
            store.Text(Cons.authUserPIN),
            idCardNameIF,
            idCardLastnameIF,
            avatar,
            idCardBirthday.Text
        );
        if (await Try(request, Registering) is not { } reply)
            return;
        if (reply.IsSuccess)
        {
            registeredSuccesfully = true;
            await Wait(2);
            navigation.openSignIn();
        }
        else if (reply.ErrorCode == "491")
            NotYouth(reply.Message);
        else
            Refused(request, reply, Registering);
    }
}

/// <summary>The photo on the form.</summary>
public sealed partial class idCardImageElementManager(Bitmap texture, Action removed)
{
    public Bitmap getTexture => texture;

    [RelayCommand]
    public void destroyImage() => removed();
}
