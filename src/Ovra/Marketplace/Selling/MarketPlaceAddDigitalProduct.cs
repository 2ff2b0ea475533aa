using Ovra.Backend;
using Ovra.Values;

namespace Ovra.Marketplace.Selling;

public sealed class MarketPlaceAddDigitalProduct : AddForm
{
    readonly CouponBatch batch;

    public MarketPlaceAddDigitalProduct(MarketServices market)
        : base(market, ProductKind.Digital)
    {
        batch = new(Texts, market.Files);
        batch.PropertyChanged += (_, _) => validateSubmitBtn();
    }

    public override object Extras => batch;

    protected override bool IsComplete => base.IsComplete && batch.IsComplete;

    protected override Task publishBtnPresser() =>
        sellDigitalProducts([.. batch.Coupons.Select(c => new digitalCouponDetails(c.Code, c.Serial))]);

    Task sellDigitalProducts(List<digitalCouponDetails> digitalCouponsDetails) =>
        Publish(
            Http.prepareSellDigitalProducts(
                productNameIF,
                descriptionIF,
                "",
                Chooser.CategoryId,
                Chooser.SubCategoryId,
                digitalCouponsDetails,
                PhoneNumbers.Sent(msisdnIF) ?? msisdnIF,
                Prices.Write(isLong: true),
                IsKorvanetProduct,
                KorvanetBundleName,
                [""],
                tagManager.Selected
            )
        );
}
