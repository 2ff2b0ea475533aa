using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>The ticket draw: daily gifts, prizes, and orders for more tickets.</summary>
public sealed partial class HttpCollections
{
    const string ExtraTicketsText = "Ju sapo fituat kuponin Ide dhuratash - 15% ulje dhe 10 bileta per shorteun.";
    const string ExtraTicketsOffer = "Dëshiron më shumë bileta? Bli 1 GB dhe përfito 20 bileta shtesë për shorteun e madh.";

    public WebRequest prepareGetKN20PromoDailyCatalog() =>
        CampaignCatalog($"tmf-api/recommendation/v4/queryProductRecommendation?relatedParty.id={msisdn}&type=2020_daily_catalog");

    public WebRequest prepareGetKN20PromoPricesCatalog() =>
        CampaignCatalog($"tmf-api/recommendation/v4/queryProductRecommendation?relatedParty.id={msisdn}&type=2020_prizes_catalog");

    public WebRequest prepareKN20PromoOrderHandling(string productId) =>
        CampaignOrder(
            ProductOrder("selfcare", [OrderItem(productId, "add", ("productOffering", Json.Object(("id", ""))))], type: "free").Write()
        );

    public WebRequest prepareKN20DoubleTicketsPromoOrderHandling(string productId) =>
        CampaignOrder(
            ProductOrder("selfcare", [OrderItem("", "add", ("productOffering", Json.Object(("id", productId))))], type: "free").Write()
        );

    /// <param name="JSONBody">A whole order, as the reply to the free gift's order gave it.</param>
    public WebRequest prepareKN20PromoOrderHandlingWithMoney(string JSONBody) => CampaignOrder(JSONBody);

    public WebRequest prepareKN20PromoOrderHandlingWithMoneyFromDashboard(string productId, string giftId) =>
        CampaignOrder(
            ProductOrder(
                    "youth",
                    [
                        OrderItem(
                            productId,
                            "add",
                            (
                                "itemPrice",
                                Json.Array([Tree(("price.dutyFreeAmount.unit", "Leke"), ("price.dutyFreeAmount.value", 100.0m))])
                            ),
                            ("productOffering", Json.Object(("id", giftId), ("name", ExtraTicketsOffer)))
                        ),
                    ],
                    description: ExtraTicketsText,
                    type: "paid"
                )
                .Write()
        );

    WebRequest CampaignCatalog(Address address) =>
        WithPromoHeader(Get(Eu2WorkingEnviroment, address, Kn("youth", "promo").With("Accept", "application/json")));

    WebRequest CampaignOrder(string order) =>
        WithPromoHeader(
            Request(
                "POST",
                Eu2WorkingEnviroment.hostName,
                $"tmf-api/productOrderingManagement/v4/productOrder",
                X("youth", "promo2020")
                    .With("kn-country-code", "al")
                    .With("Accept", "application/json")
                    .With("Authorization", "Bearer " + Eu2WorkingEnviroment.client_token),
                order,
                Tail.Language | Tail.ContentType
            )
        );

    /// <summary>
    /// Adds the header that the Configuration document names while a campaign runs. A text that makes no header, or would
    /// replace one of the request's own, adds none.
    /// </summary>
    WebRequest WithPromoHeader(WebRequest request)
    {
        var (header, isOn) = from.ReadText("20_Promo", "promo_header");
        if (
            isOn == "true"
            && header.ToLowerInvariant().Split(':') is [{ Length: > 0 } name, var value, ..]
            && name.All(c => char.IsAsciiLetterOrDigit(c) || "!#$%&'*+-.^_`|~".Contains(c))
            && value.All(c => c is >= ' ' and <= '~' or '\t')
            && !request.Headers.Has(name)
        )
            request.Headers[name] = value;
        return request;
    }
}
