using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Bundles.Hero;
using Ovra.Bundles.Own;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;

namespace Ovra.Bundles;

/// <summary>The shop's two sides, ready-made bundles and the customer's own. Each is made and read when it is first shown.</summary>
/// <param name="builtOwn">The shop is read again, and the customer was building a bundle.</param>
public sealed partial class BundleShop(Scene scene, ShopServices shop, bool builtOwn) : Controller(scene)
{
    HeroGetBalance? balance;

    public PageTexts Texts { get; } = shop.ShopTexts;

    /// <summary>For the top bar. A postpaid line buys without it.</summary>
    [ObservableProperty]
    public partial Quantity? Credit { get; private set; }

    [ObservableProperty]
    public partial bool BuildsOwn { get; private set; }

    [ObservableProperty]
    public partial HeroBundleMainscript? Hero { get; private set; }

    [ObservableProperty]
    public partial yourKuvo? Own { get; private set; }

    protected override void OnOpen()
    {
        if (builtOwn || Scene.OpenedWith<object>() is BundleShopOpening or OwnBundleOpening)
            ShowOwn();
        else
            ShowHero();
    }

    [RelayCommand]
    void ShowHero()
    {
        (Hero ??= new(Scene, shop)).Open();
        Hero.receiptPanel.Credit ??= Credit;
        // The other side reads the credit itself as it opens.
        if (Own == null)
            (balance ??= new(Scene, shop.Requests, ShowCredit)).Open();
        BuildsOwn = false;
    }

    [RelayCommand]
    void ShowOwn()
    {
        (Own ??= new(Scene, shop, ShowCredit)).Open();
        BuildsOwn = true;
    }

    /// <summary>One reading serves the top bar and the receipts.</summary>
    void ShowCredit(Quantity credit)
    {
        Credit = shop.Line.HasCredit ? credit : null;
        if (Hero != null)
            Hero.receiptPanel.Credit = credit;
    }
}
