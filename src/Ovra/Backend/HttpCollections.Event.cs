/*
 * Builds the web requests for events: lists, bookings, votes, tickets, QR codes and a partner's
 * coupon. Requests of the first kind go to paymentVoucher, where the category in the query picks
 * the action (getEvents, bookEvent, 15_off, vote_up) and redeemerId names the customer. Those of
 * the second kind read the catalogue's productOffering, and send tickets, votes and draws through
 * OrderEvent as a product order. Methods read msisdn and selectedLanguage when they are called, so
 * both must be set by then.
 */
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>Events: what is on, tickets, votes and draws, the codes shown at the entrance, and a partner's codes.</summary>
public sealed partial class HttpCollections
{
    // ---- events as vouchers

    const string EventsVoucher = "7F47534AAB381128E053020011AC7C44";

    public WebRequest prepareGetYouthEventsCategories() => VoucherEvents("youth_events");

    public WebRequest prepareGetPelkoParticipants() => VoucherEvents("youth_pelko");

    /// <summary>
    /// The operator goes into the headers through X and not into the query, where type and
    /// channelId stay youth_events. The header is thus the sole difference between the categories
    /// and the participants, and a change to the query here affects both lists.
    /// </summary>
    WebRequest VoucherEvents(string @operator) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?type=youth_events&channelId=youth_events&category=getEvents&id={EventsVoucher}&redeemerId={msisdn}",
            X("youth_events", @operator, selectedLanguage)
        );

    /// <summary>
    /// The id passes through Ordered before it enters the query, as it does for votes and product
    /// orders. prepareGetDiscount sends its id as received, so an id in the form that suits one
    /// method is not treated alike by the other.
    /// </summary>
    public WebRequest prepareBookEvent(string eventId) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?type=youth_events&channelId=youth_events&category=bookEvent&redeemerId={msisdn}&id={Ordered(eventId)}",
            X("youth_events", "youth_events", selectedLanguage)
        );

    /// <summary>For events that want an e-mail address.</summary>
    public WebRequest prepareJoinEvent(string eventId, string userEmail) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"public/paymentVoucherAPI-zonki/paymentVoucher?id={Ordered(eventId)}&redeemerId={msisdn}&type=youth_events&channelId=youth_events&category=bookEvent&partyId={userEmail}",
            X("youth_events", "youth_events", selectedLanguage)
        );

    public WebRequest prepareGetDiscount(string eventId) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?id={eventId}&redeemerId={msisdn}&type=youth_events&channelId=youth_events&category=15_off",
            X("youth_events", "youth_events", selectedLanguage)
        );

    /// <summary>
    /// The three event QR requests share one address and differ in their headers and in the first
    /// two arguments of QrDocument: a fixed code twice here, "qr_code" twice for the featured
    /// event, "qr_code" and the event category for a ticket. The third argument is the voucher or
    /// serial to be shown.
    /// </summary>
    public WebRequest prepareGetUsersEventQRCode(string qrID) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/documentAPI/v2/document",
            X("youth_events", "youth_events", selectedLanguage),
            QrDocument("41923648", "41923648", qrID)
        );

    public WebRequest prepareVotePelkoParticipant(string participantId) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?id={Ordered(participantId)}&redeemerId={msisdn}&channelId=youth_pelko&type=youth_events&category=vote_up",
            X("youth", "youth_pelko", selectedLanguage)
        );

    public WebRequest prepareGetOnlineGamingTournament() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?id=A2622D574BFF0AB7E05357BEE9C32DCF&redeemerId={msisdn}&type=youth_events&channelId=youth_events&category=getEvents",
            X("youth_events", "youth_events", selectedLanguage)
        );

    // ---- the featured event

    public WebRequest prepareGetYouthEvent() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?id={EventsVoucher}&redeemerId={msisdn}&type=youth_events&channelId=youth_events&category=getEvents",
            X("youth", "mivra", selectedLanguage).With("system", "youth_events").With("operator", "youth_events")
        );

    /// <summary>
    /// Books with the same query parameters as prepareBookEvent, in another order. What differs is
    /// the headers: X gets selfcare and mivra, after which system and operator are set to
    /// youth_events.
    /// </summary>
    public WebRequest prepareBookEventAction(string eventId) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/paymentVoucherAPI/paymentVoucher?id={Ordered(eventId)}&redeemerId={msisdn}&type=youth_events&channelId=youth_events&category=bookEvent",
            X("selfcare", "mivra", selectedLanguage).With("system", "youth_events").With("operator", "youth_events")
        );

    public WebRequest prepareGetEventQRCode(string voucherId) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/documentAPI/v2/document",
            X("facebook", "facebook_app", selectedLanguage),
            QrDocument("qr_code", "qr_code", voucherId)
        );

    // ---- events of the catalogue

    Headers EventCatalogue => Kn("youth", "xp", null).With("kn-project", "xp").With("X-Source-CountryCode", selectedLanguage);

    public WebRequest prepareGetYouthEventsCategoriesNew() =>
        Get(Eu2WorkingEnviroment, $"tmf-api/productCatalogManagement/v4/productOffering", EventCatalogue);

    /// <summary>
    /// Participants are offerings too, picked out by type and event. For the id 42 the query is
    /// type=VotingEvent&amp;event.id=42; without it, the same address gives
    /// prepareGetYouthEventsCategoriesNew its answer.
    /// </summary>
    public WebRequest prepareGetYouthVotingEventParticipants(string eventId) =>
        Get(
            Eu2WorkingEnviroment,
            $"tmf-api/productCatalogManagement/v4/productOffering?type=VotingEvent&event.id={eventId}",
            EventCatalogue
        );

    /// <summary>
    /// A ticket has no participant, so the product gets the filler name "string". The payment key
    /// is spelled paymentMethod here but payment_method for votes and draws; keep both spellings.
    /// The price goes through NumberOf, where votes and draws pass 0.
    /// </summary>
    public WebRequest preparebookTicket(string eventID, string eventCategory, string paymentMethod, Json paymentValue) =>
        OrderEvent(
            eventID,
            eventCategory,
            Json.Object(("name", "string")),
            [("paymentMethod", paymentMethod), ("Category", "event")],
            NumberOf(paymentValue)
        );

    /// <param name="action">"vote", "draw" by e-mail address, or "drawLuna" and "ticketLuna", which give a ticket for a draw.</param>
    public WebRequest prepareVoteParticipantOrDraw(string eventID, string eventCategory, string participantOrEmailId, string action) =>
        action is "drawLuna" or "ticketLuna"
            ? OrderEvent(
                eventID,
                eventCategory,
                Json.Object(("name", participantOrEmailId)),
                [("payment_method", "airtime")],
                0,
                "subscriber",
                "drawticket"
            )
            : OrderEvent(
                eventID,
                eventCategory,
                Json.Object(("id", participantOrEmailId), ("name", "string")),
                [("payment_method", "airtime")],
                0
            );

    /// <summary>
    /// Shared by tickets, votes and draws; the caller supplies what identifies the product, its
    /// characteristics and its price. drawLuna and ticketLuna also set the role "subscriber" and
    /// the description "drawticket", while the others keep the defaults.
    /// </summary>
    WebRequest OrderEvent(
        string eventID,
        string eventCategory,
        Json product,
        (string Name, string Value)[] characteristics,
        Json price,
        string role = "string",
        string? description = null
    )
    {
        // Added to the product that the caller built, which is why callers pass a fresh object
        // with just a name or an id. The pair payment_method and airtime becomes one entry with
        // that name and value.
        product["productCharacteristic"] = Json.Array(characteristics.Select(c => Json.Object(("name", c.Name), ("value", c.Value))));
        // The price is a list of one entry. The dotted names nest, so a vote with price 0 gives
        // price, in it taxIncludedAmount, and in that the unit "string" and the value 0.
        product["productPrice"] = Json.Array([Tree(("price.taxIncludedAmount.unit", "string"), ("price.taxIncludedAmount.value", price))]);
        // The product must be complete by now, since OrderItem takes it into the order. The
        // category is lowered independently of the device's culture: "TICKET" gives "ticket" under
        // Turkish settings too, where culture-aware lowering would give a dotless i.
        return Post(
            Eu2WorkingEnviroment,
            $"tmf-api/productOrderingManagement/v4/productOrder",
            EventCatalogue,
            ProductOrder(
                "youth",
                [OrderItem(Ordered(eventID), "add", ("product", product))],
                role,
                "string",
                eventCategory.ToLowerInvariant(),
                description
            )
        );
    }

    public WebRequest prepareGenerateQR_TicketEvent(string serial, string eventCategory) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/documentAPI/v2/document",
            X("youth_events", "youth_events", selectedLanguage),
            QrDocument("qr_code", eventCategory, serial)
        );

    // ---- a partner's codes

    public WebRequest prepareColaCoupon(string promoCode) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"public/securityTokenAPI-cola/v2/validateSecurityToken/{promoCode}",
            X("youth", "donation", selectedLanguage),
            Tree(
                ("id[0].value", "coca_cola_id"),
                ("id[0].schemeAgencyName", "Korvanet"),
                ("id[0].schemeName", "Payment Voucher ID"),
                ("name", "Coca Cola Code"),
                ("desc", "Coca Cola Code"),
                ("type", "token"),
                ("category[0].value", "Cola"),
                ("category[0].listHierarchyId", "Korvanet"),
                ("roles.requestor.id", Id(msisdn, "Requestor ID")),
                ("roles.requestor.name", ""),
                ("roles.requestor.desc", ""),
                ("roles.requestor.type", ""),
                ("roles.requestor.category[0].value", ""),
                ("roles.requestor.category[0].listHierarchyId", "Korvanet"),
                ("roles.requestor.status", "")
            )
        );
}
