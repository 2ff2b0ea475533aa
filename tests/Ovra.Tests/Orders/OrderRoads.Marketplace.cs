/*
 * Lists the ways to buy and to sell in the marketplace. Buying roads let AtProduct open the
 * product and then choose how to pay; selling roads for goods and coupons let Describe fill in the
 * first page and go on from its continue button. Own data is sold without Describe, since its
 * steps choose the kind themselves and go straight on. The steps therefore only fit together with
 * the page on which the helper stops.
 */
using Avalonia.Controls;
using Ovra.Tests.Marketplace;

namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    /// <summary>
    /// The scene in which the roads of this list start.
    /// </summary>
    const string Market = "VidedEvizor";

    /// <summary>
    /// The two coupon roads differ only in the payment button: the same request has to work for
    /// KCoins and for credit.
    /// </summary>
    static OrderRoad[] Marketplace =>
        [
            new("a coupon for KCoins", "prepareBuyProductMP", Market, "kcoinPaymentDigitalButton", "ConfirmPurchase")
            {
                // The product is found by its name, so it has to be among those the test operator
                // offers.
                Prepare = app => AtProduct(app, "Film and popcorn"),
                Success = "CouponText",
            },
            new("a coupon for credit", "prepareBuyProductMP", Market, "creditPaymentButton", "ConfirmPurchase")
            {
                Prepare = app => AtProduct(app, "Film and popcorn"),
                Success = "CouponText",
            },
            new("somebody's data", "prepareBuyProductMP", Market, "kcoinPaymentKorButton", "ConfirmPurchase")
            {
                Prepare = app => AtProduct(app, "1 GB from my bundle"),
                Success = "CloseSuccess",
            },
            new(
                "goods put up for sale",
                "prepareSellPhysicalProducts",
                Market,
                "step1Continue",
                "CashToggle",
                "CashIF=900",
                "publishBtn",
                "PromptYes"
            )
            {
                Number = TestApp.Hybrid,
                KeepsTyped = true,
                Prepare = app => Describe(app, "physicalToggle"),
                Success = "productSubmitedSuccesfullyPanel",
            },
            new(
                "coupons put up for sale",
                "prepareSellDigitalProducts",
                Market,
                "step1Continue",
                "KCoinsToggle",
                "KCoinsIF=40",
                "Code1=TEA-1",
                "Serial1=001",
                "publishBtn",
                "PromptYes"
            )
            {
                Number = TestApp.Hybrid,
                KeepsTyped = true,
                Prepare = app => Describe(app, "digitalToggle"),
                Success = "productSubmitedSuccesfullyPanel",
            },
            new(
                "own data as a product",
                "prepareSellKorvanetProducts",
                Market,
                "addProductBtn",
                "korvanetToggle",
                "step1Continue",
                "publishBtn",
                "PromptYes"
            )
            {
                Number = TestApp.Hybrid,
                Success = "productSubmitedSuccesfullyPanel",
            },
        ];

    /// <summary>
    /// Ends on the product's page, with the payment still to be chosen by the road's first step.
    /// </summary>
    static async Task AtProduct(TestApp app, string name)
    {
        // The profile form stands between the market and its products, and is skipped rather than
        // filled in.
        await app.ToProfileForm();
        await app.Use("skipBtn");
        await app.OpenProduct(name);
    }

    /// <summary>
    /// The kind is the toggle to press, physicalToggle or digitalToggle. Stops before
    /// step1Continue, which is the first step of the roads that use it.
    /// </summary>
    static async Task Describe(TestApp app, string kind)
    {
        await app.Use("addProductBtn");
        await app.Use(kind);
        // Has to be set before the button is used, because the press is what makes the phone hand
        // over a picture.
        app.Phone.Picks = TestPhone.Photo(30, 20);
        await app.Use("addProductImageBtn");
        // The picture arrives some time after the press; going on at once could leave the page
        // without it.
        await app.Until(() => app.Find("imagesContainer") is ItemsControl { ItemCount: 1 }, "the photo");
        app.Type("productNameIF", "Lamp");
        app.Type("descriptionIF", "As good as new");
    }
}
