using System.ComponentModel;
using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Marketplace.Profiles;

namespace Ovra.Marketplace.Selling;

/// <summary>A new product in two steps: what it is, and what it costs. Its pictures follow once the backend has given it an id.</summary>
public abstract partial class AddForm : ProductForm
{
    protected AddForm(MarketServices market, ProductKind kind)
        : base(market, kind, isNew: true)
    {
        ShowContact(Seller.Contact);
        Prices.PropertyChanged += step2InputFieldsValueChanged;
    }

    [ObservableProperty]
    public partial bool step2Container { get; set; }

    /// <summary>Set while the product is listed but its pictures have not arrived: only they are sent again. "" when its id got lost too.</summary>
    [ObservableProperty]
    public partial string? ListedId { get; private set; }
    public Prompt areYouSureToSubmitPopUp { get; } = new();

    /// <summary>What only this kind asks for in the second step.</summary>
    public virtual object? Extras => null;

    protected MarketProfile Seller => MarketProfile.Stored(Market.Store);
    protected bool IsKorvanetProduct => Chooser.categoryDropdown?.Name == "Korvanet";
    protected string KorvanetBundleName => Chooser.subCategoryDropdown?.Name ?? "";
    protected virtual string Question => Texts.Fill("videdevizor_add_confirmation", productNameIF);

    /// <summary>The yes to <see cref="Question"/>.</summary>
    protected abstract Task publishBtnPresser();

    [RelayCommand]
    void step1ContinueFunction() => validateStep1Fields();

    protected virtual void validateStep1Fields()
    {
        if (areFieldsValid())
            continueToStep2();
    }

    [RelayCommand]
    protected virtual void continueToStep2()
    {
        step2Container = true;
        validateSubmitBtn();
    }

    void step2InputFieldsValueChanged(object? sender, PropertyChangedEventArgs e) => validateSubmitBtn();

    [RelayCommand]
    void step2PublishBtnPresser() =>
        areYouSureToSubmitPopUp.Ask(
            Texts["videdevizor_add_confirmation_title"],
            Question,
            Texts["videdevizor_add_publish"],
            () => Run(publishBtnPresser),
            Texts["videdevizor_add_not_yet"]
        );

    protected async Task Publish(WebRequest request)
    {
        var order = new Order($"listing {Kind} {productNameIF}")
        {
            SeenAt = new(Whereabouts.Here.Label, SceneNames.VidedEvizor, new OwnProfileOpening()),
            AfterRefusal = Handling.OnlyClose,
            // A second listing of data would take them a second time.
            KeepsTyped = Kind != ProductKind.Korvanet,
        };
        if (await Place(request, order) is not { } listed)
            return;

        string productID = listed["id"][0]["value"];
        if (Images.Textures is not { Count: > 0 } textures)
            HandleBundleActivationOkSituation();
        else if (productID == "")
            ListedId = "";
        else
            await uploadImage(productID, textures);
    }

    [RelayCommand]
    void GoToShop() => OpenOwnShop();

    [RelayCommand]
    Task SendPicturesAgain() => Run(() => uploadImage(ListedId!, Images.Textures));

    protected async Task uploadImage(string productID, List<Bitmap> imageTextures)
    {
        var request = Http.prepareMarketPlaceUploadProductImage(productID, imageTextures, ImageType.PNG);
        // The product is on sale already: the form must not offer it once more.
        if (await Tell(request, Handling.Stay with { Waiting = Texts["videdevizor_add_uploading"], Left = ReadAgain }))
            HandleBundleActivationOkSituation();
        else
            ListedId = productID;
    }
}
