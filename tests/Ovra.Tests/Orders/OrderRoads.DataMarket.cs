/*
 * Lists the ways to the data market's orders and to a donation: the request each one sends, the
 * scene it starts in and the steps up to the button that orders. OnSale gives a road its Prepare
 * when a listing has to stand in the market before the first step. All gathers these roads with
 * those of the other features, and tests pick one by its name.
 */
using Ovra.Foundation.Navigation;

namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    /// <summary>
    /// A step such as receiverInput=0691000003 fills the field on the left with the text on the
    /// right.
    /// </summary>
    static OrderRoad[] DataMarket =>
        [
            new(
                "a bundle for a friend",
                "prepareTransferVidedEvizor",
                "VidedEvizor",
                "GIFT-1GB",
                "receiverInput=0691000003",
                "ValidateTransfer",
                "ConfirmTransfer"
            )
            {
                Opening = new DataMarketOpening(),
                Success = "SuccesfullTransferPanel: Sent!",
            },
            new("data for KCoins", "prepareBuyTheProduct", "VidedEvizor", "BuyBtn", "DATA-250MB", "DATA-X", "ConfirmBuy")
            {
                Opening = new DataMarketOpening(),
                Prepare = OnSale(TestApp.Hybrid),
                Success = "sellAndbuySuccessPanel: It's yours!",
            },
            new("data put up for sale", "prepareSellProduct", "VidedEvizor", "SellBtn", "DATA-250MB", "SellAction", "ConfirmSell")
            {
                Opening = new DataMarketOpening(),
                Success = "sellAndbuySuccessPanel: You're on the market!",
            },
            new("data taken back", "prepareSellCancelProduct", "VidedEvizor", "SellBtn", "CancelListing", "PromptYes")
            {
                Opening = new DataMarketOpening(),
                Prepare = OnSale(TestApp.Prepaid),
                Success = "sellProductCanceledMessage",
            },
            new("a donation", "prepareDonate", "VidedEvizor", "books", "Donate")
            {
                Opening = new DonationOpening(),
                Success = "DonationSuccessPanel: Thank you!",
            },
        ];

    static Func<TestApp, Task> OnSale(string seller) =>
        app =>
        {
            var now = app.Time.GetUtcNow();
            // The id DATA-X is also a step of the buying road, so the two change together. Dates
            // are counted from the app's clock: put up 30 days ago with 2 days to go, the listing
            // is still running.
            app.Operator.State.DataListings.Add(new("DATA-X", "3556" + seller, "Somebody", 250, 55, now.AddDays(-30), now.AddDays(2)));
            return Task.CompletedTask;
        };
}
