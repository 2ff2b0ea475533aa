using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Design.Controls;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;

namespace Ovra.Bundles.Buying;

/// <summary>What the customer reads before buying. Each filling replaces the last one whole.</summary>
public sealed partial class BundleReceipt(ShopServices shop, string priceLabel, string creditLabel) : ObservableObject
{
    PageTexts Texts => shop.ShopTexts;

    public string PriceLabel => priceLabel;
    public string CreditLabel => creditLabel;

    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(HasPrice))]
    public partial ReceiptContent? Content { get; set; }

    /// <summary>Nobody buys without knowing for how much.</summary>
    public bool HasPrice => Content is { Price.IsNumber: true };

    /// <summary>Null until it has been read.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(ShowsCredit))]
    public partial Quantity? Credit { get; set; }

    /// <summary>A postpaid line pays nothing from credit.</summary>
    public bool ShowsCredit => Credit != null && shop.Line.HasCredit;

    /// <summary>How it is paid, or what is left of the credit afterwards.</summary>
    [ObservableProperty]
    public partial string Outlook { get; private set; } = "";

    /// <summary>What the credit lacks for the price, or that the price is no figure.</summary>
    [ObservableProperty]
    public partial string Missing { get; private set; } = "";

    /// <summary>False where the customer has yet to choose how to pay.</summary>
    public bool KnowsPayment { get; init; } = true;

    partial void OnContentChanged(ReceiptContent? value) => LookAhead();

    partial void OnCreditChanged(Quantity? value) => LookAhead();

    void LookAhead()
    {
        var left = KnowsPayment && shop.Line.HasCredit ? Credit?.Figure - Content?.Price.Figure : null;
        // Left over from somebody's sums: nobody is short of that.
        if (left is > -0.005m and < 0)
            left = 0;
        var isUnclear = Content != null && !HasPrice;
        Missing =
            isUnclear ? Texts["kuvo_receipt_no_price"]
            : left < 0 ? Texts.Fill("kuvo_receipt_missing", Money(-left.Value))
            : "";
        Outlook =
            isUnclear ? ""
            : !shop.Line.HasCredit ? Texts["kuvo_receipt_on_bill"]
            : left >= 0 ? Texts.Fill("kuvo_receipt_left", Money(left.Value))
            : "";
    }

    string Money(decimal figure) => $"{TextHelperTools.Grouped(figure)} {Credit!.Unit}";
}

/// <param name="Name">What is bought.</param>
/// <param name="Lines">What it contains.</param>
/// <param name="Amounts">How the price comes about.</param>
/// <param name="Remark">Small print under the ticket.</param>
public sealed record ReceiptContent(
    string Name,
    IEnumerable<ReceiptLine> Lines,
    IReadOnlyList<ReceiptLine> Amounts,
    Quantity Price,
    string Validity = "",
    string Remark = ""
);
