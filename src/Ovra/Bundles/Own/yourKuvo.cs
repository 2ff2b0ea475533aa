/*
 * Holds the state of the bundle builder and works out what is shown from it. The chosen set and
 * the pages of the two carousels make up OnShow, so the pair on show is not stored anywhere else.
 * A drag, a coupon or a change of set leads to showProductItemForMainScene, which asks for what
 * the pair lacks. ShowWhatIsKnown then derives price, pass and flags from the stored lists and
 * grids. Answers that arrive later go the same way and do not set the price themselves.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Bundles.Buying;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Records;

namespace Ovra.Bundles.Own;

/// <summary>Build your own bundle: two carousels of packages, weekly or monthly, and the price of the pair they point at.</summary>
public sealed partial class yourKuvo : BundleScreen
{
    readonly KUVODataByCategory kuvodatabycategory = new();
    readonly BundleShopOpening opening;
    readonly Action<Quantity> creditArrived;
    yourKuvoData selectedKUVOData;

    public yourKuvo(Scene scene, ShopServices shop, Action<Quantity> creditArrived)
        : base(scene, shop)
    {
        this.creditArrived = creditArrived;
        // A screen opened without such a record gets a default one, so its flags can be read
        // without a null check.
        opening = scene.OpenedWith<BundleShopOpening>() ?? new();
        // Monthly is on show until a saved or advertised pair or the customer changes it.
        selectedKUVOData = kuvodatabycategory.monthlyKUVOData;
        list1 = new(list1DragChange);
        list2 = new(list2DragChange);
        specialOfferReceiptPanel = NewReceipt();
        MoreInfo = new(shop.Texts);
        Labels = yourKuvoInitialSplashHandler.addSplashDataOnStart(Texts);
        cuponChoosedText = Labels.cuponChoosedText;
    }

    public yourKuvoInitialSplashHandler Labels { get; }
    public MoreInfoPanelManager MoreInfo { get; }

    /// <summary>Minutes and SMS.</summary>
    public CardCarousel list1 { get; }

    /// <summary>Internet.</summary>
    public CardCarousel list2 { get; }

    public bool IsWeekly => selectedKUVOData == kuvodatabycategory.weeklyKUVOData;

    [ObservableProperty]
    public partial string cuponChoosedText { get; private set; }

    /// <summary>Null as long as it is not known.</summary>
    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(BuyNowCommand))]
    public partial Quantity? Price { get; private set; }

    [ObservableProperty]
    public partial bool IsPriceComing { get; private set; }

    /// <summary>The backend sells no bundle that is made of this pair.</summary>
    [ObservableProperty]
    public partial bool IsUnsold { get; private set; }

    [ObservableProperty]
    public partial Pass? Pass { get; private set; }

    /// <summary>The pair that the carousels point at; none while one of them is empty.</summary>
    Combination? OnShow => list1.Cards.Count > 0 && list2.Cards.Count > 0 ? new(selectedKUVOData, list1.Page, list2.Page) : null;

    protected override void OnOpen()
    {
        // Up before the first list is asked for, because AskForPackages leaves out its own block
        // while this one is there.
        startup = Requests.Loading.Show();
        LoadMissingLists(kuvodatabycategory.monthlyKUVOData);
        LoadMissingLists(kuvodatabycategory.weeklyKUVOData);
        _ = Run(getActiveCoupons);
        _ = Run(getBalance);
        _ = Run(getKUVOSpecialOfferMVC);
    }

    [RelayCommand]
    void WeeklyBtnPress() => ChooseSet(kuvodatabycategory.weeklyKUVOData);

    [RelayCommand]
    void MonthlyBtnPress() => ChooseSet(kuvodatabycategory.monthlyKUVOData);

    [RelayCommand]
    void OpenTC() => Shop.Navigation.openScene(SceneNames.TC);

    void ChooseSet(yourKuvoData set)
    {
        // Comes before Show, whose IsEmpty depends on whether lists of this set are on their way.
        LoadMissingLists(set);
        Show(new(set, 0, 0));
    }

    void Show(Combination pair)
    {
        // The set changes first, as both fills take their cards from it.
        selectedKUVOData = pair.Set;
        // IsWeekly is computed from the set, so its change has to be announced by hand.
        OnPropertyChanged(nameof(IsWeekly));
        showSmsMinCategoryItems(pair.SmsMinIndex);
        showDataCategoryItems(pair.DataIndex);
        showProductItemForMainScene();
    }

    void list1DragChange() => showProductItemForMainScene();

    void list2DragChange() => showProductItemForMainScene();

    void showSmsMinCategoryItems(int page = 0) => list1.Fill(CardsOf(selectedKUVOData.smsMinPackagesList), page);

    void showDataCategoryItems(int page = 0) => list2.Fill(CardsOf(selectedKUVOData.dataPackagesList), page);

    /// <summary>
    /// Json.Missing takes the place of a list that has not arrived, so a carousel can be filled
    /// before its list is there.
    /// </summary>
    static IEnumerable<(string, string)> CardsOf(Json? packages) =>
        (packages ?? Json.Missing).Select(package => (package["name"].Text, package["desc"].Text));

    /// <summary>
    /// The same pair may now need another price, so the pair is checked again and not just redrawn.
    /// </summary>
    protected override void OnCouponChosen()
    {
        cuponChoosedText = Coupons.Chosen?.Name ?? Texts["kuvo_coupon_field"];
        showProductItemForMainScene();
    }

    /// <summary>Shows the price of the pair on show, and asks for what is missing of it.</summary>
    void showProductItemForMainScene()
    {
        if (OnShow is { } pair)
            checkOrGetProductForCombination(pair);
        // Runs without a pair too, so that an old price goes away and IsEmpty is set.
        ShowWhatIsKnown();
    }

    /// <summary>
    /// Sends no request, so it can be called after each answer, even a refused one, without
    /// starting a loop.
    /// </summary>
    void ShowWhatIsKnown()
    {
        // Null also when the bundle is known but its price under the chosen coupon is not. The
        // full price is thus not shown as if the coupon were already counted in.
        var priced = OnShow is { } pair && productExistsOnLocalMemoryForCombination(pair) ? pair : null;
        // A coupon changes the amount alone: the currency beside it stays the bundle's own.
        Price = priced?.Product is { } product
            ? (priced.PricedWith(selectedDropdownCouponIndex)?.FinalPrice ?? Quantity.Price(product.FinalPrice, product.UnitOfMeasure)) with
            {
                Unit = product.UnitOfMeasure,
            }
            : null;
        Pass = priced?.Pass;
        // The finished search is part of the test because productExists is false before it as
        // well.
        IsUnsold = OnShow is { WasSearched: true, productExists: false };
        // Lists and the prices of other pairs count here too, as asking holds them all.
        IsPriceComing = Price == null && asking.Count > 0;
        // A carousel without cards is not enough: while a list of this set is on its way, the
        // screen does not count as empty.
        IsEmpty = OnShow == null && !AreListsComing(selectedKUVOData);
        // The command's condition rests on OnShow and the grids, which announce no change
        // themselves.
        SaveBundleCombinationBtnPresserCommand.NotifyCanExecuteChanged();
        HasSavedCombination = checkIfSavedCombinationExists() != null;
    }
}
