using System.Globalization;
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

    [ObservableProperty]
    public partial ReceiptContent? Content { get; set; }

    /// <summary>Null until it has been read.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(ShowsCredit))]
    public partial Quantity? Credit { get; set; }

    /// <summary>A postpaid line pays nothing from credit.</summary>
    public bool ShowsCredit => Credit != null && !shop.IsPostpaid;

    /// <summary>How it is paid, or what is left of the credit afterwards.</summary>
    [ObservableProperty]
    public partial string Outlook { get; private set; } = "";

    /// <summary>False where the customer has yet to choose how to pay.</summary>
    public bool KnowsPayment { get; init; } = true;

    public IReadOnlyList<ReceiptLine> LinesOf(IEnumerable<OfferRecord> components) =>
        [.. components.Select(part => new ReceiptLine(part.Name, part.IsUnlimited ? shop.UnlimitedText : part.Desc))];

    partial void OnContentChanged(ReceiptContent? value) => LookAhead();

    partial void OnCreditChanged(Quantity? value) => LookAhead();

    void LookAhead()
    {
        if (shop.IsPostpaid)
            Outlook = Texts["kuvo_receipt_on_bill"];
        else if (KnowsPayment && Number(Credit) - Number(Content?.Price) is { } left)
        {
            var amount = string.Create(CultureInfo.InvariantCulture, $"{Math.Abs(left):0.##} {Credit!.Unit}");
            Outlook = Texts.Fill(left < 0 ? "kuvo_receipt_missing" : "kuvo_receipt_left", amount);
        }
        else
            Outlook = "";
    }

    static decimal? Number(Quantity? money) =>
        decimal.TryParse(money?.Amount, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
}

/// <param name="Lines">What the bundle contains.</param>
/// <param name="Amounts">How the price comes about.</param>
/// <param name="Remark">Small print under the ticket.</param>
public sealed record ReceiptContent(
    IReadOnlyList<ReceiptLine> Lines,
    IReadOnlyList<ReceiptLine> Amounts,
    Quantity Price,
    string Validity = "",
    string Remark = ""
);
