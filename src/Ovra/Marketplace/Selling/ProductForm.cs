/*
 * Holds the fields, choices and checks shared by the product forms, and picks the helpers that
 * suit the kind of product. Chooser passes each change of category on to Prices and, on a new
 * product, to tagManager. areFieldsValid asks Missing what is lacking and puts the answer in
 * missingFieldsContainer; from then on any change to the form, its pictures or its category draws
 * up that list again until nothing is lacking. Derived forms extend Missing and IsComplete, and
 * call validateSubmitBtn to renew CanPublish.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Foundation.Panels;
using Ovra.Marketplace.Profiles;
using Ovra.Values;

namespace Ovra.Marketplace.Selling;

/// <summary>What the forms of all three kinds have in common, for a new product and for a listed one.</summary>
public abstract partial class ProductForm : MarketScreen
{
    protected ProductForm(MarketServices market, ProductKind kind, bool isNew)
        : base(market)
    {
        // Kind and IsNew come first, because IsData, IsPhysical and the choices below read them.
        // Prices has to exist before Chooser, which is given it.
        Kind = kind;
        IsNew = isNew;
        Images = new(market, Texts, canAdd: isNew);
        Prices = IsData ? new CoinPrice(Texts, hasSwitch: isNew) : new PaymentSwitches(Texts);
        // A listed product gets no tag manager, so choosing another category suggests no tags for
        // it. A new data offer takes its name from the chosen amount.
        Chooser =
            isNew && IsData
                ? new MarketPlaceKorvanetcategoriesManager(Prices, tagManager, name => productNameIF = name)
                : new MarketPlaceCategoriesManager(Prices, isNew ? tagManager : null);
        Images.PropertyChanged += (_, _) => TickOff();
        Chooser.PropertyChanged += (_, _) => TickOff();
        PropertyChanged += (_, e) =>
        {
            // ListMissing sets a new missingFieldsContainer each time, which raises this event
            // again. Without the exception, the two would call each other without end.
            if (e.PropertyName != nameof(missingFieldsContainer))
                TickOff();
        };
        Towns = IsPhysical ? Texts["videdevizor_cities_list"].Split(',') : [];
        locationDropdown = Towns.FirstOrDefault();
    }

    public ProductKind Kind { get; }
    public bool IsNew { get; }
    public bool IsPhysical => Kind == ProductKind.Physical;
    public bool IsData => Kind == ProductKind.Korvanet;
    public bool HasPrefix => IsNew && IsPhysical;
    public int NumberLength => HasPrefix ? ContactDigits.Length : 20;
    public string SubCategoryCaption => Texts[IsData ? "videdevizor_add_amount" : "videdevizor_add_subcategory"];

    [ObservableProperty]
    public partial string productNameIF { get; set; } = "";

    [ObservableProperty]
    public partial string descriptionIF { get; set; } = "";

    /// <summary>For new goods the digits after the prefix, else the whole number.</summary>
    [ObservableProperty]
    public partial string msisdnIF { get; set; } = "";
    public IReadOnlyList<string> Towns { get; protected set; }

    [ObservableProperty]
    public partial string? locationDropdown { get; set; }

    public MarketPlaceCategoriesManager Chooser { get; }
    public MarketPlaceAddProductTagManager tagManager { get; } = new();
    public MarketPlaceAddImageManager Images { get; }
    public Pricing Prices { get; }

    [ObservableProperty]
    public partial MissingFields missingFieldsContainer { get; private set; } = MissingFields.None;

    /// <summary>
    /// Changes only through validateSubmitBtn, so a form has to call that after a change to
    /// anything IsComplete reads.
    /// </summary>
    [ObservableProperty]
    public partial bool CanPublish { get; private set; }
    public Prompt productSubmitedSuccesfullyPanel { get; } = new();

    /// <summary>
    /// Also chooses the first category, and with it the first sub-category, the tags and the ways
    /// to pay.
    /// </summary>
    public void setCategoriesResponse(IReadOnlyList<SellCategory> categories) => Chooser.initiate(categories);

    protected virtual bool IsComplete => Prices.IsComplete;

    protected void validateSubmitBtn() => CanPublish = IsComplete;

    protected void ShowContact(string number) => msisdnIF = HasPrefix ? ContactDigits.Of(number) : PhoneNumbers.Readable(number);

    /// <summary>Each field that still has to be filled in, with the key of the word for what it lacks.</summary>
    protected virtual IEnumerable<(string Field, string Word)> Missing()
    {
        if (IsNew && !IsData && Images.imagesContainer.Count == 0)
            yield return ("images", "videdevizor_invalid_images");
        // A new product is listed in a sub-category, and some categories have none.
        if (IsNew && Chooser.subCategoryDropdown == null)
            yield return ("category", "videdevizor_invalid_category");
        // Only "" counts as missing; a name of spaces passes.
        if (productNameIF == "")
            yield return ("name", IsData ? "videdevizor_invalid_data_name" : "videdevizor_invalid_name");
        if (descriptionIF == "")
            yield return ("description", IsData ? "videdevizor_invalid_data_desc" : "videdevizor_invalid_desc");
        // The number is checked only where the prefix is shown, that is for new goods. Elsewhere
        // msisdnIF holds a whole number and is not checked here.
        if (HasPrefix && ContactDigits.Number(msisdnIF) == null)
            yield return ("number", "videdevizor_invalid_number");
    }

    protected bool areFieldsValid()
    {
        // Once more for who presses again: the first of them takes the keyboard.
        missingFieldsContainer = MissingFields.None;
        ListMissing();
        return !missingFieldsContainer.IsAny;
    }

    /// <summary>
    /// Field names must differ within one run of Missing, as ToDictionary throws on a duplicate. A
    /// form that adds a field needs a name not used above.
    /// </summary>
    void ListMissing() =>
        missingFieldsContainer = new(Missing().ToDictionary(m => m.Field, m => Texts["videdevizor_add_notcomplete"] + Texts[m.Word]));

    /// <summary>Once marked, fields lose their marks as the seller fills them in.</summary>
    void TickOff()
    {
        // When the last gap is filled the list becomes empty and this stops. A field emptied after
        // that is marked only at the next areFieldsValid.
        if (missingFieldsContainer.IsAny)
            ListMissing();
    }

    protected void HandleBundleActivationOkSituation()
    {
        var done = IsNew ? "videdevizor_add_done" : "videdevizor_edit_done";
        productSubmitedSuccesfullyPanel.Tell(Texts[done], Texts[done + "_text"], Texts["videdevizor_add_done_button"], ReadAgain);
        // The prompt's button and this delay both lead to ReadAgain, so the page moves on without
        // a press too.
        RunTaskAfterDelay(3, ReadAgain);
    }
}
