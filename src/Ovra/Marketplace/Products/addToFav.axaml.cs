using Avalonia.Controls;

namespace Ovra.Marketplace.Products;

/// <summary>Marks a product as a favourite for as long as it is on the screen.</summary>
public partial class addToFav : Button
{
    public addToFav() => InitializeComponent();

    protected override Type StyleKeyOverride => typeof(Button);

    protected override void OnClick()
    {
        base.OnClick();
        FavActive();
    }

    public void FavActive() => favIconeActive.IsVisible = addedToFav.IsVisible = true;
}
