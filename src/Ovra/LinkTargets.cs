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
                ? new("SignIn", new IdentityOpening(code, state))
                : null,
            "mainMenu" => new("NewMM", new BubbleOpening(link.Text)),
            "balance" => new("BalanceCheck"),
            "billing" => new("Billing"),
            "davuzezed" => new("makeKuvo", new OwnBundleOpening()),
            "portofolio" => new("Portofolio", new PortofolioOpening(link.Segments[1..])),
            _ when link.Keyword.StartsWith("portofolio_", StringComparison.Ordinal) => int.TryParse(
                link.Path["portofolio_".Length..],
                NumberStyles.Integer,
                CultureInfo.InvariantCulture,
                out var tab
            )
                ? new("Portofolio", new PortofolioOpening([], tab))
                : null,
            "ovrapass" => new("OvraPass"),
            "knzonki" => new("Zonki"),
            "sparetire" => new("sTire"),
            "mycoupons" => new("MyCoupons"),
            "reward" => new("Reward"),
            "rewardChallenges" => new("Reward", new ChallengesOpening()),
            "videdevizor" => new("VidedEvizor"),
            "videdEvizorDonation" => new("VidedEvizor", new DonationOpening()),
            "videdEvizorShareProduct" => new("VidedEvizor", new ProductOpening(link.Text[(link.Text.LastIndexOf('=') + 1)..])),
            "event" => new("Events"),
            "pelko" => new("Events", new ContestOpening()),
            "mainevent" => new("MainEvent"),
            "tarvoSpace" => new("TarvoSpace"),
            "20ViteKorvanet" => new("20_20"),
            "spin" => new("SpinTheWheel"),
            "gamePlay" => new("Gameplay"),
            "referral" => new("Referal"),
            "support" => new("ContactUs"),
            _ when link.Path.Contains("profile", StringComparison.Ordinal) => new("VidedEvizor", new OwnProfileOpening()),
            // Any screen can be named directly; a name that is none changes nothing.
            var scene => new(scene),
        };
}
