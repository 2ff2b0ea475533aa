/*
 * Lists the roads that order bundles and add-ons from the scene "makeKuvo". Three helpers, Own,
 * ReadyMade and Extra, fix the scene and the usual success panel, and each entry adds its request
 * and taps. Where a road differs in its line, number or success, a with expression changes the
 * copy.
 */
using Ovra.Tests.Bundles;

namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    /// <summary>
    /// Spread in before the purchase steps, because the coupon has to be chosen before the order is
    /// made.
    /// </summary>
    static readonly string[] Coupon = ["openCouponsBtn", "STUDENT200"];

    /// <summary>
    /// The last step of a road must be the one that sends its request. A replacement therefore ends
    /// with PromptYes, and Shop.WithMainBundle gives the line the bundle that brings up this
    /// question. The hybrid number adds a choice between balance and bill, which then becomes the
    /// ordering tap.
    /// </summary>
    static OrderRoad[] Bundles =>
        [
            Own("an own bundle", "prepareActivateBundle", ["BuyButton", "receiptACtivateButton"]),
            Own("an own bundle in place of another", "prepareReplaceBundle", ["BuyButton", "receiptACtivateButton", "PromptYes"]) with
            {
                Line = Shop.WithMainBundle,
            },
            Own("an own bundle with a coupon", "prepareActivateBundleWithCoupon", [.. Coupon, "BuyButton", "receiptACtivateButton"]),
            Own("a special offer", "prepareActivateBundle", ["cvmOfferBadge", "specialOferReceiptActivateBTN"]),
            ReadyMade("a ready-made bundle", "prepareHeroActivateBundle", ["Buy HERO-SUMMER", "ReceiptBuyNowBtn"]),
            ReadyMade(
                "a ready-made bundle in place of another",
                "prepareHeroReplaceBundle",
                ["Buy HERO-SUMMER", "ReceiptBuyNowBtn", "PromptYes"]
            ) with
            {
                Line = Shop.WithMainBundle,
            },
            ReadyMade(
                "a ready-made bundle with a coupon",
                "prepareActivateBundleWithCoupon",
                [.. Coupon, "Buy HERO-SUMMER", "ReceiptBuyNowBtn"]
            ),
            ReadyMade(
                "a ready-made bundle with a coupon, in place of another",
                "prepareReplaceBundleWithCoupon",
                [.. Coupon, "Buy HERO-SUMMER", "ReceiptBuyNowBtn", "PromptYes"]
            ) with
            {
                Line = Shop.WithMainBundle,
            },
            ReadyMade("a personal offer", "prepareHeroActivateCVMBundle", ["CVMPromoOfferBtn", "CvmYes"]) with
            {
                Number = TestApp.Postpaid,
            },
            ReadyMade(
                "a personal offer in place of another",
                "prepareHeroReplaceCVMBundle",
                ["CVMPromoOfferBtn", "CvmYes", "PromptYes"]
            ) with
            {
                Line = Shop.WithMainBundle,
            },
            Extra("an add-on", ["goToExtraPackages", "AddOnTile", "openActivationPanel", "activateBundle"]),
            Extra("a roaming bundle", ["goToRoamingPackages", "RoamingTile", "openActivationPanel", "activateBundle"]) with
            {
                Success = "roamingSuccessPanel",
            },
            Extra(
                "an add-on from credit",
                ["goToExtraPackages", "AddOnTile", "openActivationPanel", "activateBundle", "PayFromBalance"]
            ) with
            {
                Number = TestApp.Hybrid,
            },
            Extra("an add-on on the bill", ["goToExtraPackages", "AddOnTile", "openActivationPanel", "activateBundle", "PayByBill"]) with
            {
                Number = TestApp.Hybrid,
            },
        ];

    /// <summary>
    /// Puts OwnSide ahead of the given steps, so the entries start from the side for own bundles.
    /// </summary>
    static OrderRoad Own(string name, string request, string[] way) =>
        new(name, request, "makeKuvo", ["OwnSide", .. way]) { Success = "activationOkPanel" };

    static OrderRoad ReadyMade(string name, string request, string[] way) =>
        new(name, request, "makeKuvo", way) { Success = "heroActivatedSuccesfullyPanel" };

    /// <summary>
    /// Add-ons and roaming share one request, so only the taps tell these roads apart.
    /// </summary>
    static OrderRoad Extra(string name, string[] way) =>
        new(name, "prepareActivatePromotionalProduct1", "makeKuvo", way) { Success = "addOnSuccessPanel" };
}
