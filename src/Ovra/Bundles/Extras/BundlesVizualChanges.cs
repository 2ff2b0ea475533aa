using CommunityToolkit.Mvvm.ComponentModel;

namespace Ovra.Bundles.Extras;

/// <summary>The products of an open category, and the details of the one in view. It begins at the first.</summary>
public sealed partial class BundlesVizualChanges : ObservableObject
{
    public BundlesVizualChanges(ExtraCategory category)
    {
        Category = category;
        bundlesScrollSnap = new(bundlesDragChange);
        bundlesScrollSnap.Fill(category.Products.Select(product => (product.Title, product.Price.ToString())));
        bundlesDragChange();
    }

    public ExtraCategory Category { get; }
    public CardCarousel bundlesScrollSnap { get; }

    [ObservableProperty]
    public partial IReadOnlyList<Allowance> ProductDetails_List { get; private set; } = [];

    public int actualProductIndexTobeShownInReceipt => bundlesScrollSnap.Page;
    public ExtraProduct InView => Category.Products[actualProductIndexTobeShownInReceipt];

    void bundlesDragChange() => ProductDetails_List = [.. InView.Details];
}
