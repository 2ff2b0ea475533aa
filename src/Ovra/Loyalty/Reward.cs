/*
 * Decides where the way into the rewards leads. For a subscriber it reads the loyalty profile and
 * picks the scene by status; anybody else goes to the rewards directly, without a request.
 */
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Platform;

namespace Ovra.Loyalty;

/// <summary>The way into the loyalty programme: new members are welcomed with a gift first.</summary>
public sealed class Reward(Scene scene, Requests requests, GeneralFunctions general, SceneTransitioner navigation, Analytics analytics)
    : Screen(scene, requests)
{
    string rewardSceneToOpen = "";

    public void openReward()
    {
        analytics.Track("MMbtn", "BtnName", rewardSceneToOpen);
        if (general.isNumberKorvanet())
            _ = Run(getYouthProfileForReward);
        else
            navigation.openReward();
    }

    async Task getYouthProfileForReward()
    {
        if (await Try(Http.prepareRewardGetUserProfile(), new Handling { Explains = false }) is not { Status: 200 } reply)
            return;
        // A status other than these two keeps the scene an earlier tap found. If there is none,
        // the name is still "" and nothing opens.
        rewardSceneToOpen = new LoyaltyAccount(reply.Body).status switch
        {
            "PreActive" => SceneNames.RewardGift,
            "Active" => SceneNames.Reward,
            _ => rewardSceneToOpen,
        };
        if (rewardSceneToOpen != "")
            navigation.openScene(rewardSceneToOpen);
    }
}
