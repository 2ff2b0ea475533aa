/*
 * Sets the operator up by constructing its desks one after another on the same LocalOperator. A
 * desk such as BoxDesk hooks its handlers into the operator from its constructor, and those
 * handlers keep it reachable, so the new objects can be discarded here. What several desks have in
 * common is held in a variable first and handed to each of them.
 */
using Ovra.Operator.Bundles;
using Ovra.Operator.DataMarket;
using Ovra.Operator.Events.Boxes;
using Ovra.Operator.Events.Draw;
using Ovra.Operator.Events.Featured;
using Ovra.Operator.Events.Listing;
using Ovra.Operator.Events.Wheel;
using Ovra.Operator.Games.Planets;
using Ovra.Operator.Games.Quiz;
using Ovra.Operator.Games.Stairs;
using Ovra.Operator.Home;
using Ovra.Operator.Invite;
using Ovra.Operator.Loyalty;
using Ovra.Operator.Marketplace;
using Ovra.Operator.Money;
using Ovra.Operator.Offers;
using Ovra.Operator.SignIn;
using Ovra.Operator.Support;

namespace Ovra.Operator;

/// <summary>Every desk of the local operator. Each says what it answers.</summary>
static class Desks
{
    /// <summary>
    /// Order can show in the answers: BoxDesk adds its box to local.ServiceBalances, which is read
    /// out in the list's order, so moving a desk that adds to it moves its entry.
    /// </summary>
    public static void Open(LocalOperator local)
    {
        // Sign-in, account and identity must work on the same instance, so it is made before them
        // and passed to all three.
        var registration = new RegistrationDesk(local);
        _ = new SignInDesk(local, registration);
        _ = new AccountDesk(local, registration);
        _ = new ConsentDesk(local);
        _ = new IdentityDesk(local, registration);

        _ = new HomeDesk(local);
        _ = new StoryDesk(local);
        _ = new OffersDesk(local);

        _ = new BoxDesk(local);
        _ = new DrawDesk(local);
        _ = new VoucherEventsDesk(local);
        _ = new CatalogueDesk(local);
        _ = new ContestDesk(local);
        _ = new PartyDesk(local);
        _ = new PartnerDesk(local);
        _ = new WheelDesk(local);

        _ = new ShopDesk(local, new CouponDesk(local));
        _ = new ExtrasDesk(local);

        // Recharges and card payments get this one bank; giving each its own would split whatever
        // the instance holds.
        var bank = new Bank(local);
        _ = new MoneyDesk(local);
        _ = new UsageDesk(local);
        _ = new BillDesk(local);
        _ = new MysteryBoxDesk(local);
        _ = new RechargeDesk(local, bank);
        _ = new CardPaymentDesk(local, bank, new CardVault(local));

        _ = new LoyaltyDesk(local);
        _ = new RewardsDesk(local);
        _ = new TasksDesk(local);
        _ = new CoinTransferDesk(local);

        _ = new TraderDesk(local);
        _ = new ShopWindowDesk(local);
        _ = new OwnShopDesk(local);
        _ = new SellingDesk(local);
        _ = new ReviewDesk(local);

        _ = new DataTradeDesk(local);
        _ = new DataGiftDesk(local);
        _ = new DonationDesk(local);

        _ = new PortfolioDesk(local);
        _ = new DealsDesk(local);
        _ = new SpareTyreDesk(local);
        _ = new VideoPassDesk(local);

        _ = new PlanetDesk(local);
        _ = new QuizDesk(local);
        _ = new StairsDesk(local);

        _ = new SupportDesk(local);
        _ = new InviteDesk(local);
    }
}
