using Ovra.Backend;
using Ovra.Bundles.Buying;
using Ovra.Engine;
using Ovra.Foundation.Records;

namespace Ovra.Bundles.Own;

/// <summary>All that has been read of the packages. A grid is made once, as soon as the lists that size it are there.</summary>
public sealed class KUVODataByCategory
{
    public yourKuvoData weeklyKUVOData { get; } = new() { packageType = "weekly" };
    public yourKuvoData monthlyKUVOData { get; } = new() { packageType = "monthly" };

    /// <summary>Null until the list has arrived.</summary>
    public IReadOnlyList<CouponRecord>? couponsList { get; set; }

    public yourKuvoData[] Sets => [weeklyKUVOData, monthlyKUVOData];

    /// <summary>Every pair of packages, the weekly ones first.</summary>
    public IEnumerable<Combination> Combinations =>
        from set in Sets
        from smsMin in Enumerable.Range(0, set.smsMinPackagesList?.Count ?? 0)
        from data in Enumerable.Range(0, set.dataPackagesList?.Count ?? 0)
        select new Combination(set, smsMin, data);

    public static void checkToInitProductsList(yourKuvoData set)
    {
        if (set is { smsMinPackagesList: { } smsMin, dataPackagesList: { } data })
            set.productsList ??= new Json?[smsMin.Count, data.Count];
    }

    public void checkToInitProductsWithCouponsList(yourKuvoData set)
    {
        if (set is { smsMinPackagesList: { } smsMin, dataPackagesList: { } data } && couponsList != null)
            set.productsWithCouponsList ??= new Json?[smsMin.Count, data.Count, couponsList.Count];
    }

    /// <summary>Marks the packages of this pair, and no others, as the backend will from now on.</summary>
    public void MarkSaved(Combination saved)
    {
        foreach (
            var package in Sets.SelectMany(set => (set.smsMinPackagesList ?? Json.Missing).Concat(set.dataPackagesList ?? Json.Missing))
        )
            if (package["status"] == Combination.Saved)
                package["status"] = "";
        saved.SmsMinPackage.Record["status"] = saved.DataPackage.Record["status"] = Combination.Saved;
    }
}

/// <summary>A package of minutes and SMS with one of internet, by their places in a set's lists.</summary>
public sealed record Combination(yourKuvoData Set, int SmsMinIndex, int DataIndex)
{
    public const string Saved = "selected";

    public OfferRecord SmsMinPackage => new(Set.smsMinPackagesList![SmsMinIndex]);
    public OfferRecord DataPackage => new(Set.dataPackagesList![DataIndex]);
    public bool IsSaved => SmsMinPackage.Status == Saved && DataPackage.Status == Saved;

    public bool WasSearched => Set.productsList![SmsMinIndex, DataIndex] != null;

    /// <summary>The bundle that the two make; null before the search, and when that found none.</summary>
    public OfferRecord? Product => Set.productsList![SmsMinIndex, DataIndex]?[0] is { Kind: JsonKind.Object } product ? new(product) : null;

    public bool productExists => Product != null;
    public string ProductId => Set.getProductId(SmsMinIndex, DataIndex);

    public CouponPricedOffer? PricedWith(int couponIndex) =>
        couponIndex != CouponChooser.None && Set.productsWithCouponsList![SmsMinIndex, DataIndex, couponIndex] is { } offer
            ? new(offer)
            : null;

    /// <summary>The pass that comes with the bundle.</summary>
    public Pass? Pass =>
        Product is { } product && product.Characteristic("contains_pass") == "true"
            ? new(product.Characteristic("pass_short_text"), product.Characteristic("pass_image"))
            : null;
}

public sealed record Pass(string Text, string Picture);
