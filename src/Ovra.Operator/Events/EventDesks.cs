/*
 * Opens the event desks by constructing them; the instances are dropped because a desk hooks its
 * own handlers into the operator from its constructor, and those handlers keep it reachable.
 */
using Ovra.Operator.Events.Boxes;
using Ovra.Operator.Events.Draw;
using Ovra.Operator.Events.Featured;
using Ovra.Operator.Events.Listing;

namespace Ovra.Operator.Events;

/// <summary>Events and campaigns: each family has a desk of its own.</summary>
static class EventDesks
{
    public static void Open(LocalOperator local)
    {
        _ = new BoxDesk(local);
        _ = new DrawDesk(local);
        _ = new VoucherEventsDesk(local);
        _ = new CatalogueDesk(local);
        _ = new ContestDesk(local);
        _ = new PartyDesk(local);
        _ = new PartnerDesk(local);
    }

    extension(LocalOperator local)
    {
        // The operator's address has to end in a slash, as none is added here.
        public string Poster(string name) => $"{local.Address}pictures/event-{name}.png";
    }
}
