/*
 * Registers the programme's three scenes with the app, each with a function that makes the view
 * and its controller for the scene given. The rewards scene gets two recipes, one for subscribers
 * and one for others, and RewadKnNonKNChecker runs just one of them. Both build the shop first,
 * because the header and the history are built on it.
 */
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Loyalty.Gift;
using Ovra.Loyalty.History;
using Ovra.Loyalty.Shop;
using Ovra.Loyalty.Tasks;
using Ovra.Loyalty.Transfer;

namespace Ovra.Loyalty;

/// <summary>The loyalty programme: the rewards, and a new member's welcome.</summary>
static class LoyaltyScenes
{
    /// <summary>
    /// Only stores the functions; no controller is made until a scene calls for one.
    /// </summary>
    public static void Register(OvraApp app)
    {
        app.Scenes.Add(
            SceneNames.Reward,
            scene => new RewardView
            {
                DataContext = new RewadKnNonKNChecker(
                    app.General,
                    app.Store,
                    () => ForSubscribers(app, scene),
                    () => ForOthers(app, scene)
                ),
            }
        );
        app.Scenes.Add(
            SceneNames.RewardGift,
            scene => new RewardGiftView
            {
                DataContext = new RewardGiftController(scene, app.Requests, app.Texts, app.Navigation, app.Sounds),
            }
        );
        app.Scenes.Add(
            SceneNames.KnMore,
            scene => new OnBoardingView { DataContext = new knMoreMainController(scene, app.Requests, app.Texts, app.Navigation) }
        );
    }

    static RewardHeader ForSubscribers(OvraApp app, Scene scene)
    {
        var shop = new RewardController(scene, app.Requests, app.Texts, app.Store, app.General);
        // Takes the shop made above, so tasks, history and header all work with the same one.
        var tasks = new RewardChallengesController(scene, app.Requests, app.Texts, app.Store, shop);
        var transfer = new ShareKCoinsManager(scene, app.Requests, app.Texts, app.Store, app.Contacts, app.Navigation);
        return new RewardHeaderMenuManager(scene, app.Store, app.Texts, shop, History(app, scene, shop), tasks, transfer);
    }

    static RewardHeader ForOthers(OvraApp app, Scene scene)
    {
        var shop = new RewardNonKorvanetController(scene, app.Requests, app.Texts);
        return new RewardNonKorvanetHeaderMenuManager(scene, shop, History(app, scene, shop));
    }

    /// <summary>
    /// Both recipes use this. The history and its two lists take their texts from the shop, so the
    /// page is not read again for them.
    /// </summary>
    static HistorySplash History(OvraApp app, Scene scene, RewardShop shop)
    {
        var history = new HistorySplash(
            shop.Texts,
            new HistoryMngr(scene, app.Requests, shop.Texts),
            new Redemed(scene, app.Requests, shop.Texts)
        );
        // When the shop reports that coins have moved, both lists read again, but a list the
        // customer has not yet opened ignores it.
        shop.CoinsMoved += history.Refresh;
        return history;
    }
}
