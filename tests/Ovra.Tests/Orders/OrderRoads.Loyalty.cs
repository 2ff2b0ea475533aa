/*
 * Lists the ways to the orders of the loyalty programme: gifts, shared coins, partners' codes,
 * rewards and tasks. Several roads end in the same request, so a road is told apart by its name
 * and not by what it sends.
 */
namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    /// <summary>
    /// A guest's way to a partner's code is one step shorter: choosing the coffee already sends the
    /// request, while a customer still has to press GetCoupon. The last step has to be the one that
    /// orders, as Walk hands it back for the test to press.
    /// </summary>
    static OrderRoad[] Loyalty =>
        [
            new("the welcome gift", "prepareRewardActivateProduct", "RewardGift", "giftButton")
            {
                // The gift is fetched with this line instead of the one a road otherwise signs in
                // with.
                Number = TestApp.Hybrid,
                Success = "welcomePanel: You got 1 GB",
            },
            new(
                "coins for a friend",
                "prepareRewardPostShareKcoinsTransaction",
                "Reward",
                "sharingKCoinBTN",
                "receiverInput=0691000003",
                "Amount50",
                "transferBtn",
                "confrimYes"
            )
            {
                Success = "congratsContainer: 50 KCoins went to",
            },
            new("a partner's code", "prepareRewardGetCouponCode", "Reward", "Free coffee", "GetCoupon") { Success = "couponCode: OV" },
            new("a partner's code for a guest", "prepareRewardGetCouponCode", "Reward", "Free coffee")
            {
                Number = TestApp.Guest,
                Success = "couponCode: OV",
            },
            new("a reward of the operator", "prepareRewardActivateProduct", "Reward", "500 MB", "ActivateProduct")
            {
                Success = "productActivatedSuccessfullyPopup",
            },
            new("a promotion", "prepareRewardActivateProduct", "Reward", "A month free", "ActivatePromotion")
            {
                Success = "productActivatedSuccessfullyPopup",
            },
            new("a task's coins", "prepareRewardRedeemChallenge", "Reward", "TasksTab", "task-favourites")
            {
                Line = line =>
                {
                    // The three favourites are what the task asks for, set here so that the road
                    // needn't collect them first.
                    line.FavouriteRewards = ["reward-cake", "reward-book", "reward-coffee"];
                    // The task is already started, which leaves only the fetching of its coins to
                    // the steps.
                    line.StartedTasks = ["task-favourites"];
                },
                Success = "challengeActivatedSuccessfullyPopup",
            },
        ];
}
