/*
 * Lists the ways to the orders that start on the home screens, the power-up and the boxes.
 */
namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    /// <summary>
    /// The last two roads send the same request from two different homes, and each home shows the
    /// success in a panel of its own.
    /// </summary>
    static OrderRoad[] Home =>
        [
            new("a power-up", "prepareActivateSummerDayPromo", "NewMM", "Flower")
            {
                // The power-up's road sets the line's data itself instead of relying on the
                // customer's usual amount.
                Line = TestApp.WithData(1024),
                Success = "closePowerUpPromoSuccessPanel",
            },
            new("a mystery box", "prepareRedeemMysteryBox", "NewMM2", "MysteryBox", "BuyMysteryBox") { Success = "CloseMysteryPrize" },
            new("the love box on the oldest home", "prepareRedeemRedBox", "NewMM2", "ShenValentin")
            {
                Success = "valentineActivatedSuccessfully: 200 MB",
            },
            new("the day's box on home", "prepareRedeemRedBox", "NewMM", "Box of the day")
            {
                Success = "loveBoxActivatedSuccessfully: 200 MB",
            },
        ];
}
