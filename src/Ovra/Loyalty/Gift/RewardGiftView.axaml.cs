using Avalonia;
using Avalonia.Controls;
using Avalonia.Data.Converters;

namespace Ovra.Loyalty.Gift;

public partial class RewardGiftView : UserControl
{
    public RewardGiftView() => InitializeComponent();
}

/// <summary>Interests come without pictures: those that we know get a sticker of their own, the others a star.</summary>
public static class InterestArt
{
    public static IValueConverter Of { get; } = new FuncValueConverter<string, object?>(key => Application.Current!.FindResource(key switch
    {
        "food" => "S.Pizza", "line" => "S.Bolt", "fun" => "S.Popcorn", "music" => "S.Headphones", "books" => "S.Book", "tech" => "S.Watch", _ => "S.Star",
    }));
}
