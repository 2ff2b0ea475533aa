using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>The packages of one type, weekly or monthly, and the products that pair them.</summary>
public sealed class yourKuvoData
{
    /// <summary>"weekly" or "monthly".</summary>
    public string packageType = "";

    /// <summary>Null until the list has arrived.</summary>
    public Json? smsMinPackagesList,
        dataPackagesList;

    /// <summary>By position in both lists: what the search for that pair answered, its product first.</summary>
    public Json?[,]? productsList;

    /// <summary>The same by coupon too: the pair as it is priced under that coupon.</summary>
    public Json?[,,]? productsWithCouponsList;

    /// <summary>The categories that the lists were loaded with.</summary>
    public string smsMinCategoryName = "",
        dataCategoryName = "";

    public bool smsMinCategoriesLoaded => smsMinPackagesList != null;
    public bool dataCategoriesLoaded => dataPackagesList != null;

    /// <summary>Of a pair whose product has been found.</summary>
    public string getProductId(int smsMinIndex, int dataIndex) => productsList![smsMinIndex, dataIndex]![0]["id"][0]["value"];
}
