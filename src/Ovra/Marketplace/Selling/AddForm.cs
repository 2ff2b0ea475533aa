using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Foundation;
using Ovra.Marketplace.Profiles;

namespace Ovra.Marketplace.Selling;

/// <summary>A new product in two steps: what it is, and what it costs. Its pictures follow once the backend has given it an id.</summary>
public abstract partial class AddForm : ProductForm
{
    protected AddForm(MarketServices market, ProductKind kind) : base(market, kind, isNew: true) =>
        ShowContact(Seller.Contact);

    [ObservableProperty] public partial bool step2Container { get; set; }
    /// <summary>Set while the product is listed but its pictures have not arrived: only they are sent again.</summary>
    [ObservableProperty] public partial string? ListedId { get; private set; }
    public Prompt areYouSureToSubmitPopUp { get; } = new();

    /// <summary>What only this kind asks for in the second step.</summary>
    public virtual object? Extras => null;

    protected MarketProfile Seller => MarketProfile.Stored(Market.Store);
    protected bool IsKorvanetProduct => Chooser.categoryDropdown?.Name == "Korvanet";
    protected string KorvanetBundleName => Chooser.subCategoryDropdown?.Name ?? "";
    protected virtual string Question => Texts.Fill("videdevizor_add_confirmation", productNameIF);

    protected abstract WebRequest SellRequest();

    protected override void CategoryChanged()
    {
        base.CategoryChanged();
        addTags(Chooser.categoryDropdown?.Tags ?? []);
    }

    protected virtual void addTags(IEnumerable<string> tags)
    {
        tagManager.secondTagsContainer.Clear();
        foreach (var tag in tags) tagManager.addTag2(tag);
    }

    [RelayCommand] void step1ContinueFunction() => validateStep1Fields();

    protected virtual void validateStep1Fields()
    {
        if (areFieldsValid()) continueToStep2();
    }

    [RelayCommand]
    protected virtual void continueToStep2()
    {
        step2Container = true;
        validateSubmitBtn();
    }

    [RelayCommand]
    void step2PublishBtnPresser() =>
        areYouSureToSubmitPopUp.Ask(Texts["videdevizor_add_confirmation_title"], Question, Texts["videdevizor_add_publish"], () => Run(publishBtnPresser), Texts["videdevizor_add_not_yet"]);

    async Task publishBtnPresser()
    {
        if (await Succeed(SellRequest(), Handling.Stay with { Order = $"listing {Kind} {productNameIF}" }) is not { } reply) return;
        if (Images.Textures is { Count: > 0 } textures) await uploadImage(reply.Body["id"][0]["value"], textures);
        else HandleBundleActivationOkSituation();
    }

    [RelayCommand] Task SendPicturesAgain() => Run(() => uploadImage(ListedId!, Images.Textures));

    async Task uploadImage(string productID, List<Bitmap> imageTextures)
    {
        var hasArrived = await Tell(Http.prepareMarketPlaceUploadProductImage(productID, imageTextures, ImageType.PNG), Handling.Stay with { Waiting = Texts["videdevizor_add_uploading"] });
        if (hasArrived) HandleBundleActivationOkSituation();
        else ListedId = productID;
    }
}
