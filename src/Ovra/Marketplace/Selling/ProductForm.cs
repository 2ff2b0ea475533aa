using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Foundation.Panels;

namespace Ovra.Marketplace.Selling;

/// <summary>What the forms of all three kinds have in common, for a new product and for a listed one.</summary>
public abstract partial class ProductForm : MarketScreen
{
    protected const string MobilePrefix = "3556";
    protected const int DigitsAfterPrefix = 8;

    protected ProductForm(MarketServices market, ProductKind kind, bool isNew)
        : base(market)
    {
        Kind = kind;
        IsNew = isNew;
        Images = new(market, Texts, canAdd: isNew);
        Prices = IsData ? new CoinPrice(Texts, hasSwitch: isNew) : new PaymentSwitches(Texts);
        Chooser =
            isNew && IsData
                ? new MarketPlaceKorvanetcategoriesManager(Prices, tagManager, name => productNameIF = name)
                : new MarketPlaceCategoriesManager(Prices, isNew ? tagManager : null);
        Prices.PropertyChanged += (_, _) => validateSubmitBtn();
        Images.PropertyChanged += (_, _) => TickOff();
        Chooser.PropertyChanged += (_, _) => TickOff();
        PropertyChanged += (_, _) => TickOff();
        Towns = IsPhysical ? Texts["videdevizor_cities_list"].Split(',') : [];
        locationDropdown = Towns.FirstOrDefault();
    }

    public ProductKind Kind { get; }
    public bool IsNew { get; }
    public bool IsPhysical => Kind == ProductKind.Physical;
    public bool IsData => Kind == ProductKind.Korvanet;
    public int NumberLength => IsPhysical ? DigitsAfterPrefix : MobilePrefix.Length + DigitsAfterPrefix;
    public string SubCategoryCaption => Texts[IsData ? "videdevizor_add_amount" : "videdevizor_add_subcategory"];

    [ObservableProperty]
    public partial string productNameIF { get; set; } = "";

    [ObservableProperty]
    public partial string descriptionIF { get; set; } = "";

    /// <summary>For goods the digits after the prefix, for coupons the whole number.</summary>
    [ObservableProperty]
    public partial string msisdnIF { get; set; } = "";
    public IReadOnlyList<string> Towns { get; protected set; }

    [ObservableProperty]
    public partial string? locationDropdown { get; set; }

    public MarketPlaceCategoriesManager Chooser { get; }
    public MarketPlaceAddProductTagManager tagManager { get; } = new();
    public MarketPlaceAddImageManager Images { get; }
    public Pricing Prices { get; }

    /// <summary>What is lacking; "" for nothing.</summary>
    [ObservableProperty]
    public partial string missingFieldsContainer { get; private set; } = "";

    /// <summary>Each failed check leads back to the top of the form.</summary>
    [ObservableProperty]
    public partial int FailedChecks { get; private set; }

    [ObservableProperty]
    public partial bool CanPublish { get; private set; }
    public Prompt productSubmitedSuccesfullyPanel { get; } = new();

    public void setCategoriesResponse(IReadOnlyList<SellCategory> categories) => Chooser.initiate(categories);

    protected virtual bool IsComplete => Prices.IsComplete;

    protected void validateSubmitBtn() => CanPublish = IsComplete;

    protected void ShowContact(string number) => msisdnIF = IsPhysical ? number[Math.Min(number.Length, MobilePrefix.Length)..] : number;

    /// <summary>The word for each thing that is lacking.</summary>
    protected virtual IEnumerable<string> Missing()
    {
        if (productNameIF == "")
            yield return Texts["videdevizor_invalid_name"];
        if (IsNew && IsPhysical && msisdnIF.Length < DigitsAfterPrefix)
            yield return Texts["videdevizor_invalid_number"];
        if (descriptionIF == "")
            yield return Texts["videdevizor_invalid_desc"];
        if (IsNew && Images.imagesContainer.Count == 0)
            yield return Texts["videdevizor_invalid_images"];
        foreach (var word in MissingCategory())
            yield return word;
    }

    /// <summary>A new product is listed in a sub-category, and some categories have none.</summary>
    protected IEnumerable<string> MissingCategory()
    {
        if (IsNew && Chooser.subCategoryDropdown == null)
            yield return Texts["videdevizor_invalid_category"];
    }

    protected bool areFieldsValid()
    {
        ListMissing();
        if (missingFieldsContainer == "")
            return true;
        FailedChecks++;
        return false;
    }

    void ListMissing()
    {
        List<string> missing = [.. Missing()];
        missingFieldsContainer = missing.Count == 0 ? "" : Texts["videdevizor_add_notcomplete"] + string.Join(", ", missing);
    }

    /// <summary>Once shown, the list of what is lacking shrinks as the seller fills things in.</summary>
    void TickOff()
    {
        if (missingFieldsContainer != "")
            ListMissing();
    }

    protected void HandleBundleActivationOkSituation()
    {
        var done = IsNew ? "videdevizor_add_done" : "videdevizor_edit_done";
        productSubmitedSuccesfullyPanel.Tell(Texts[done], Texts[done + "_text"], Texts["videdevizor_add_done_button"], ReadMarketAgain);
        RunTaskAfterDelay(3, ReadMarketAgain);
    }
}
