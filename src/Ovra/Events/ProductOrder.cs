using Ovra.Engine;
using Ovra.Foundation.Records;

namespace Ovra.Events;

/// <summary>An order as the backend answers it: what was granted, and perhaps an offer to go on with.</summary>
public sealed record ProductOrder(Json Reply)
{
    Json Line => Reply["productOrderItem"][0];

    /// <summary>What the backend tells the customer about the order.</summary>
    public string Description => Reply["description"];

    /// <summary>Nothing is offered without a price to show.</summary>
    public bool HasOffer => Line["productOffering"].Count > 0 && Amount["value"] != "";
    public string OfferName => Line["productOffering"]["name"];

    /// <summary>For an event's QR code, its serial.</summary>
    public string OfferId => Line["productOffering"]["id"];

    public string PriceText => $"{Quantity.Price(Amount["value"], Amount["unit"])}";

    /// <summary>The body that orders the offer: the reply itself, so that exactly what the backend has offered is bought.</summary>
    public string FollowUp => Reply.Write();

    Json Amount => Line["itemPrice"][0]["price"]["dutyFreeAmount"];
}
