using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;

namespace Ovra.Bundles;

/// <summary>Cards in a row of which one is chosen, by a swipe or a tap.</summary>
/// <param name="changed">The customer has chosen another one.</param>
public sealed partial class CardCarousel(Action changed) : ObservableObject
{
    bool isFilling;

    [ObservableProperty]
    public partial IReadOnlyList<CarouselCard> Cards { get; private set; } = [];

    [ObservableProperty]
    public partial int Page { get; set; }

    public void Fill(IEnumerable<(string Title, string Text)> cards, int page = 0)
    {
        // A row that gets shorter moves by itself, and that is nobody's choice.
        isFilling = true;
        Cards = [.. cards.Select((card, index) => new CarouselCard(card.Title, card.Text, () => Page = index))];
        Page = page;
        isFilling = false;
        Mark();
    }

    partial void OnPageChanged(int value)
    {
        Mark();
        if (!isFilling)
            changed();
    }

    void Mark()
    {
        for (var i = 0; i < Cards.Count; i++)
            Cards[i].IsChosen = i == Page;
    }
}

public sealed partial class CarouselCard(string title, string text, Action choose) : ObservableObject
{
    public string Title => title;
    public string Text => text;

    /// <summary>The title is no figure such as "200 min", and takes two lines.</summary>
    public bool IsLong => title.Length > 10;

    [ObservableProperty]
    public partial bool IsChosen { get; set; }

    [RelayCommand]
    void Choose() => choose();
}
