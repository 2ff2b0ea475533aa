using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Errors;
using Ovra.Foundation.Texts;

namespace Ovra.Money.Cards;

/// <summary>The two card panels, and the form of a new card. What is typed lives here alone, and only while the form is open.</summary>
public sealed partial class cardManagment(
    PaymentMainScript paymentMain_ref,
    errorMessagePanelV2Manager errorMessagePanel,
    TimeProvider time
) : ObservableObject
{
    public PageTexts Texts => paymentMain_ref.Texts;

    [ObservableProperty]
    public partial bool addCardPanel { get; set; }

    [ObservableProperty]
    public partial bool cardManagmentPanel { get; set; }

    [ObservableProperty]
    public partial string cardNrInputField { get; set; } = "";

    [ObservableProperty]
    public partial string cardNameInputField { get; set; } = "";

    /// <summary>Month and year: 07/29, or written out 07/2029.</summary>
    [ObservableProperty]
    public partial string cardDateInputField { get; set; } = "";

    [ObservableProperty]
    public partial string ccvInputField { get; set; } = "";
    public dropIndex Brand => field ??= new(() => BrandError = "");

    [ObservableProperty]
    public partial string NumberError { get; private set; } = "";

    [ObservableProperty]
    public partial string NameError { get; private set; } = "";

    [ObservableProperty]
    public partial string DateError { get; private set; } = "";

    [ObservableProperty]
    public partial string CodeError { get; private set; } = "";

    [ObservableProperty]
    public partial string BrandError { get; private set; } = "";

    internal string cardNumber => cardNrInputField.Replace(" ", "");
    internal string cardName => cardNameInputField;
    internal string cardCVV => ccvInputField;
    internal string cardMonth => cardDateInputField.Split('/')[0];
    internal string cardYear =>
        cardDateInputField.Split('/')[^1] is { Length: 4 } written ? written : "20" + cardDateInputField.Split('/')[^1];

    [RelayCommand]
    public void openAddCard()
    {
        cardManagmentPanel = false;
        addCardPanel = true;
    }

    public void closeAddCard() => addCardPanel = false;

    [RelayCommand]
    public void openCardManagment()
    {
        addCardPanel = false;
        cardManagmentPanel = true;
    }

    [RelayCommand]
    public void closeCardManagment() => cardManagmentPanel = false;

    partial void OnaddCardPanelChanged(bool value)
    {
        if (!value)
        {
            cardNrInputField = cardNameInputField = cardDateInputField = ccvInputField = "";
            Brand.emriKartes = null;
            // A field that was empty already has not changed.
            NumberError = NameError = DateError = CodeError = BrandError = "";
        }
    }

    partial void OncardNrInputFieldChanged(string value) => NumberError = "";

    partial void OncardNameInputFieldChanged(string value) => NameError = "";

    partial void OncardDateInputFieldChanged(string value) => DateError = "";

    partial void OnccvInputFieldChanged(string value) => CodeError = "";

    [RelayCommand]
    public async Task getCardFormData()
    {
        NumberError = IsCardNumber(cardNumber) ? "" : Texts["card_number_wrong"];
        NameError = string.IsNullOrWhiteSpace(cardName) ? Texts["card_name_missing"] : "";
        DateError = IsStillValid() ? "" : Texts["card_expiry_wrong"];
        CodeError = cardCVV.Length is 3 or 4 ? "" : Texts["card_code_wrong"];
        BrandError = Brand.emriKartes == null ? Texts["card_brand_missing"] : "";
        if (((string?[])[cardNumber, cardName, cardDateInputField, cardCVV, Brand.emriKartes]).Any(string.IsNullOrWhiteSpace))
            errorMessagePanel.Complain(Texts["card_fields_missing"]);
        else if (NumberError + DateError + CodeError == "")
            await paymentMain_ref.AddCard();
    }

    /// <summary>Its last digit checks the others, which catches nearly every slip.</summary>
    static bool IsCardNumber(string number) =>
        number.Length >= 13 && number.Reverse().Select((digit, i) => (digit - '0') * (1 + i % 2)).Sum(n => n / 10 + n % 10) % 10 == 0;

    bool IsStillValid()
    {
        var now = time.GetLocalNow();
        return cardDateInputField is [_, _, '/', _, _] or [_, _, '/', '2', '0', _, _]
            && int.TryParse(cardMonth, out var month)
            && month is >= 1 and <= 12
            && int.TryParse(cardYear, out var year)
            && year * 12 + month >= now.Year * 12 + now.Month;
    }
}

/// <summary>The brand of a new card, and the processor's code for it.</summary>
public sealed partial class dropIndex(Action chosen) : ObservableObject
{
    public IReadOnlyList<string> m_Dropdown { get; } = ["Visa", "Mastercard", "Amex"];

    /// <summary>Null until the customer has chosen: a card under another brand's name is refused.</summary>
    [ObservableProperty]
    public partial string? emriKartes { get; set; }

    public string cardTypeValue =>
        emriKartes?.ToLowerInvariant() switch
        {
            "visa" => "001",
            "mastercard" => "002",
            "amex" => "003",
            _ => "",
        };

    partial void OnemriKartesChanged(string? value) => chosen();
}
