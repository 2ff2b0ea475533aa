using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Texts;

namespace Ovra.Money.Cards;

/// <summary>A card as the processor lists it, with the last four digits of its number.</summary>
public sealed partial class SavedCard(Json entry, PageTexts texts, Action<SavedCard> makeDefault, Action<SavedCard> delete)
    : ObservableObject
{
    readonly string masked = entry["_embedded"]["instrumentIdentifier"]["card"]["number"];

    public PageTexts Texts => texts;
    public string Id => entry["id"];
    public string Brand =>
        entry["card"]["type"].Text switch
        {
            "001" => "VISA",
            "002" => "MASTER CARD",
            "003" => "AMEX",
            "004" => "OTHER",
            _ => "",
        };
    public string LastDigits => masked[^Math.Min(4, masked.Length)..];
    public string Number => "**** **** **** " + LastDigits;
    public string Expiry =>
        entry["card"]["expirationYear"].Text is [_, _, _, _] year ? $"{entry["card"]["expirationMonth"]}/{year[2..]}" : "";
    public bool IsDefault => entry["default"].Truth;
    public bool ShowsAsDefault => IsDefault && Brand != "";

    public bool IsVisa => Brand == "VISA";
    public bool IsAmex => Brand == "AMEX";

    /// <summary>It stands in front among the cards being managed.</summary>
    [ObservableProperty]
    public partial bool IsHighlighted { get; set; }

    bool CanBecomeDefault => !IsDefault;

    [RelayCommand(CanExecute = nameof(CanBecomeDefault))]
    void MakeDefault() => makeDefault(this);

    [RelayCommand]
    void Delete() => delete(this);
}

/// <summary>All saved cards to swipe through; the buttons below them are for the one in front.</summary>
public sealed partial class manageCards : ObservableObject
{
    public manageCards(List<SavedCard> cards)
    {
        paymentInstrumentsList = cards;
        Page = Math.Max(0, cards.FindLastIndex(card => card.IsDefault));
        OnPageChanged(Page);
    }

    public IReadOnlyList<SavedCard> paymentInstrumentsList { get; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(selectedCard))]
    public partial int Page { get; set; }
    public SavedCard? selectedCard => paymentInstrumentsList.ElementAtOrDefault(Page);

    partial void OnPageChanged(int value)
    {
        foreach (var card in paymentInstrumentsList)
            card.IsHighlighted = card == selectedCard;
    }
}
