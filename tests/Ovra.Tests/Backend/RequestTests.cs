/*
 * Checks the requests that HttpCollections builds, without sending them: the tests call a prepare
 * method and read the body, address or headers of the WebRequest that comes back. The Http
 * property makes a new HttpCollections at each use, over a store in a temporary folder, so a test
 * that needs one object through several calls has to keep it in a variable. xUnit makes a new
 * instance of the class for each test case, so store, folder and promoHeader are not shared
 * between cases.
 */
using System.Text;
using Microsoft.Extensions.Time.Testing;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Backend;

/// <summary>What requests do beyond their look, which the table of <see cref="WireFormatTests"/> tells.</summary>
public sealed class RequestTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("ovra-requests-").FullName;
    readonly PreferenceStore store;
    (string Value, string Text) promoHeader;

    public RequestTests() => store = new PreferenceStore(folder, "preferences");

    public void Dispose()
    {
        // The store was given this folder, so its last save comes before the folder goes.
        store.Save();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The last argument reads promoHeader when it is called, not when the object is built, so a
    /// value set later counts too.
    /// </summary>
    HttpCollections Http =>
        new(
            new HttpSources(
                store,
                new Settings(Json.Missing, new Uri("http://127.0.0.1:1/")),
                new FakeTimeProvider(),
                new DebugLog(t => t),
                "android",
                "1",
                (_, _) => promoHeader
            )
        );

    static Json Sent(WebRequest request) => Json.Read(request.Body);

    /// <summary>A refused change would otherwise leave the screen's record opposed to the operator's.</summary>
    [Fact]
    public void A_record_that_is_sent_changed_stays_as_it_was()
    {
        var coupon = Json.Read(
            """{"id":[{"value":"7"}],"name":"Coffee","desc":"Free","status":"favourite","parts":{"productOffering":[{"name":"a","desc":"b","type":"c"}]}}"""
        );
        var before = coupon.Write();
        Assert.Equal("unfavourite", Sent(Http.prepareRewardAddRemoveFavourites(coupon))["status"].Text);
        Assert.Equal("", Sent(Http.prepareRewardActivateProduct(coupon))["desc"].Text);
        var options = Json.Read("""[{"name":"a","type":"open"},{"name":"b","type":"open"}]""");
        // Position 1 is the second option, which the request shows as "selected". The call after
        // this one takes the same options with -1: had the first call changed the shared list,
        // "selected" would turn up there again.
        Assert.Equal(
            "selected",
            Sent(Http.preparePutQuizzQuestionOptions("s", 1, 1, options, "q", "d"))["relatedProductOffering"][1]["type"].Text
        );
        Assert.Equal(
            "open",
            Sent(Http.preparePutQuizzQuestionOptions("s", 1, -1, options, "q", "d"))["relatedProductOffering"][1]["type"].Text
        ); // too late
        Assert.Equal("open", options[1]["type"].Text);
        Assert.Equal(before, coupon.Write());
    }

    [Theory]
    [InlineData("500", "500")]
    [InlineData("0500", "500")]
    [InlineData("12.50", "12.50")]
    [InlineData("1,5", "1.5")]
    [InlineData("1.500", "1500")]
    [InlineData("", null)]
    [InlineData("1},\"a\":{", null)]
    public void An_amount_is_a_number_or_no_request(string typed, string? sent)
    {
        // A local function, so that the exception is thrown inside Assert.Throws. The closing
        // brace in the expected text shows that the amount is a bare number with nothing behind
        // it: "0500" gives "value":500}. A comma is a decimal mark (1,5 is 1.5), while a point
        // before three digits parts thousands (1.500 is 1500).
        WebRequest TopUp() => Http.prepareTopUpMe(typed, "t", "t", "r", "i", "e", "3", "f");
        if (sent == null)
            Assert.Throws<ArgumentException>(TopUp);
        else
            Assert.Contains($"\"value\":{sent}}}", Encoding.UTF8.GetString(TopUp().Body));
    }

    public static TheoryData<string, Func<HttpCollections, string, WebRequest>> Orders =>
        new()
        {
            { "a bundle", (http, id) => http.prepareActivateBundle(id, "weekly") },
            { "another bundle", (http, id) => http.prepareReplaceBundle("B-1", id) },
            { "an offer", (http, id) => http.prepareActivatePortofolioPegaOffer(Json.Object(("id", id)), PaymentMethod.airtime) },
            { "goods", (http, id) => http.prepareBuyProductMP(id, "physical", "1", "kcoins", "5") },
            { "a ticket", (http, id) => http.preparebookTicket(id, "event", "", "300") },
            { "a party", (http, id) => http.prepareBookEventAction(id) },
            { "a gift", (http, id) => http.prepareKN20PromoOrderHandling(id) },
            { "a box", (http, id) => http.prepareRedeemRedBox("presented", id) },
            { "data for a friend", (http, id) => http.prepareTransferVidedEvizor(id, "355691000002", "free") },
            { "a donation", (http, id) => http.prepareDonate(id, "10") },
            { "a coupon", (http, id) => http.prepareRewardGetCouponCode(id) },
            { "a reward", (http, id) => http.prepareRewardActivateProduct(Json.Object(("id", Json.Array([Json.Object(("value", id))])))) },
        };

    [Theory, MemberData(nameof(Orders))]
    public void An_order_without_an_id_is_no_request(string ordered, Func<HttpCollections, string, WebRequest> prepare)
    {
        // A request with a real id comes first and must carry it in its address or body. That
        // shows that the function puts the id to use, so the exception for the empty one is about
        // the id.
        var request = prepare(Http, "P-100");
        Assert.True((request.Address + request.BodyText).Contains("P-100"), ordered);
        Assert.Throws<ArgumentException>(() => prepare(Http, ""));
    }

    [Theory]
    [InlineData("Promo-Season:Winter", "promo-season", "winter")]
    [InlineData("authorization:Bearer mine", "Authorization", "Bearer ")]
    [InlineData("a b:c", "a b", "")]
    [InlineData("a:b\r\nc", "a", "")]
    public void A_campaign_adds_a_header_only_where_it_makes_a_sound_one(string configured, string name, string value)
    {
        // "Winter" is sent as "winter". The campaign does not replace the Authorization header,
        // which still starts with "Bearer ". A name with a space or a value with a line break
        // gives no header, and the test reads a missing header as "".
        promoHeader = (configured, "true");
        var headers = Http.prepareGetKN20PromoDailyCatalog().Headers;
        Assert.Equal(value, headers.Has(name) ? headers[name] : "");
    }

    [Fact]
    public void Picked_planets_stay_in_their_factory()
    {
        // One object serves the four calls. Positions run from 0 to 3, so -1 and 4 mark nothing.
        // The last call passes 3, and position 1, which the call before it passed, is active
        // beside it.
        var http = Http;
        static string Statuses(WebRequest request) =>
            string.Join(' ', Sent(request)["relatedProductOffering"].Select(o => o["status"].Text));
        Assert.Equal("inactive inactive inactive inactive", Statuses(http.prepareTSgetSelectedOptionDetails("g", "x", "1", -1)));
        Assert.Equal("inactive inactive inactive inactive", Statuses(http.prepareTSgetSelectedOptionDetails("g", "x", "1", 4)));
        Assert.Equal("inactive active inactive inactive", Statuses(http.prepareTSgetSelectedOptionDetails("g", "x", "1", 1)));
        Assert.Equal("inactive active inactive active", Statuses(http.prepareTSgetSelectedOptionDetails("g", "y", "1", 3)));
    }
}
