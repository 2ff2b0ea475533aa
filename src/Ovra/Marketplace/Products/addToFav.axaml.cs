using Avalonia;
using Avalonia.Controls;

namespace Ovra.Marketplace.Products;

/// <summary>Marks a product as a favourite for as long as it is on the screen.</summary>
public partial class addToFav : Button
{
    public static readonly StyledProperty<object?> ProductProperty = AvaloniaProperty.Register<addToFav, object?>(nameof(Product));

    static addToFav() =>
        ProductProperty.Changed.AddClassHandler<addToFav>((mark, _) => mark.favIconeActive.IsVisible = mark.addedToFav.IsVisible = false);

    public addToFav() => InitializeComponent();

    /// <summary>Another product starts unmarked.</summary>
    public object? Product
    {
        get => GetValue(ProductProperty);
        set => SetValue(ProductProperty, value);
    }

    protected override Type StyleKeyOverride => typeof(Button);

    protected override void OnClick()
    {
        base.OnClick();
        FavActive();
    }

    public void FavActive() => favIconeActive.IsVisible = addedToFav.IsVisible = true;
}
