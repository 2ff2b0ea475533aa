using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Marketplace.Products;

namespace Ovra.Marketplace.Selling;

/// <summary>The kinds of products over the editor: the product's own is lit, and none can be chosen.</summary>
/// <param name="categories">All that sellers may choose from.</param>
public sealed partial class EditProductTabs(MarketServices market, Json categories) : ObservableObject
{
    [ObservableProperty, NotifyPropertyChangedFor(nameof(physicalTogle), nameof(digitalTogle), nameof(korvanetTogle))]
    public partial ProductKind? Kind { get; private set; }
    public bool physicalTogle => Kind == ProductKind.Physical;
    public bool digitalTogle => Kind == ProductKind.Digital;
    public bool korvanetTogle => Kind == ProductKind.Korvanet;

    /// <summary>Null for a kind that has no categories any more, and for one that is none of the three.</summary>
    [ObservableProperty]
    public partial EditForm? Form { get; private set; }

    public void editingPhysicalTab(Product product) => Edit(new MarketPlaceEditPhysicalProduct(market), product);

    public void editingDigitalTab(Product product) => Edit(new MarketPlaceEditDigitalProduct(market), product);

    public void editingKorvanetTab(Product product) => Edit(new MarketPlaceEditKorvanetProduct(market), product);

    public void Clear()
    {
        Kind = null;
        Form = null;
    }

    void Edit(EditForm form, Product product)
    {
        var offered = SellCategory.Active(categories, form.Kind);
        form.setCategoriesResponse(offered);
        form.init(product);
        // Through nothing, so that the fields are built anew: a drop-down that is handed on would write its old choice into the new form.
        Clear();
        Kind = form.Kind;
        Form = offered.Count > 0 ? form : null;
    }
}
