using System.Globalization;
using Ovra.Events;
using Ovra.Foundation.Links;
using Ovra.Foundation.Navigation;
using Ovra.Home;
using Ovra.Loyalty;
using Ovra.Marketplace;
using Ovra.Offers;
using Ovra.SignIn;

namespace Ovra;

/// <summary>Which screen each keyword of a link opens, and on what.</summary>
static class LinkTargets
{
    /// <summary>Null for a link that lacks what its keyword needs.</summary>
    public static Target? Of(Link link) =>
        link.Keyword switch
        {
            "authenticate" => link.Query("code") is { Length: > 0 } code && link.Query("state") is { Length: > 0 } state
                ? new(SceneNames.SignIn, new IdentityOpening(code, state))
                : null,
            "mainMenu" => new(SceneNames.NewMM, new BubbleOpening(link.Text)),
            "balance" => new(SceneNames.BalanceCheck),
            "billing" => new(SceneNames.Billing),
            "davuzezed" => new(SceneNames.makeKuvo, new OwnBundleOpening()),
            "portofolio" => new(SceneNames.Portofolio, new PortofolioOpening(link.Segments[1..])),
            _ when link.Keyword.StartsWith("portofolio_", StringComparison.Ordinal) => int.TryParse(
                link.Path["portofolio_".Length..],
                NumberStyles.Integer,
                CultureInfo.InvariantCulture,
                out var tab
            )
                ? new(SceneNames.Portofolio, new PortofolioOpening([], tab))
                : null,
            "ovrapass" => new(SceneNames.OvraPass),
            "knzonki" => new(SceneNames.Zonki),
            "sparetire" => new(SceneNames.sTire),
            "mycoupons" => new(SceneNames.MyCoupons),
            "reward" => new(SceneNames.Reward),
            "rewardChallenges" => new(SceneNames.Reward, new ChallengesOpening()),
            "videdevizor" => new(SceneNames.VidedEvizor),
            "videdEvizorDonation" => new(SceneNames.VidedEvizor, new DonationOpening()),
            "videdEvizorShareProduct" => new(SceneNames.VidedEvizor, new ProductOpening(link.Text[(link.Text.LastIndexOf('=') + 1)..])),
            "event" => new(SceneNames.Events),
            "pelko" => new(SceneNames.Events, new ContestOpening()),
            "mainevent" => new(SceneNames.MainEvent),
            "tarvoSpace" => new(SceneNames.TarvoSpace),
            "20ViteKorvanet" => new(SceneNames._20_20),
            "spin" => new(SceneNames.SpinTheWheel),
            "gamePlay" => new(SceneNames.Gameplay),
            "referral" => new(SceneNames.Referal),
            "support" => new(SceneNames.ContactUs),
            _ when link.Path.Contains("profile", StringComparison.Ordinal) => new(SceneNames.VidedEvizor, new OwnProfileOpening()),
            // Any screen can be named directly; a name that is none changes nothing.
            var scene => new(scene),
        };
}
