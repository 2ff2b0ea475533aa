/*
 * Lists the ways to a top-up by card, for oneself and for a friend, both with the phone made ready
 * by CheckDevicesAtOnce.
 */
namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    static OrderRoad[] Money =>
        [
            new("a top-up by card", "prepareTopUpMe", "TopUp", "rechargeBtn")
            {
                Prepare = CheckDevicesAtOnce,
                Success = "successPanel: Your credit is topped up",
            },
            new("a top-up by card for a friend", "prepareTopUpMe", "TopUp", "FriendTab", "receiverInput=0691000003", "rechargeBtn")
            {
                Prepare = CheckDevicesAtOnce,
                Success = "successPanel: has gone to 0691000003",
            },
        ];

    /// <summary>
    /// Sets a switch on the test phone before the steps are taken; nothing is awaited, so the task
    /// is already complete.
    /// </summary>
    static Task CheckDevicesAtOnce(TestApp app)
    {
        app.Phone.HasFastPages = true;
        return Task.CompletedTask;
    }
}
