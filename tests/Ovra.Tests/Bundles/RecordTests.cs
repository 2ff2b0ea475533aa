/*
 * Checks how an offer read from JSON decides that it is reduced, and that a reply which is no list
 * gives an empty list, not an exception.
 */
using Ovra.Engine;
using Ovra.Foundation.Records;
using Xunit;

namespace Ovra.Tests.Bundles;

public class RecordTests
{
    /// <summary>
    /// A missing price means no reduction. A dot groups thousands inside a string ("1.100" equals
    /// 1100) but is a decimal point in a number (350.000 equals "350").
    /// </summary>
    [Theory]
    [InlineData("""{}""", false)]
    [InlineData("""{"originalPrice":{"value":900},"finalPrice":{"value":900.0}}""", false)]
    [InlineData("""{"originalPrice":{"value":1100},"finalPrice":{"value":900}}""", true)]
    [InlineData("""{"originalPrice":{"value":"1.100"},"finalPrice":{"value":1100}}""", false)]
    [InlineData("""{"originalPrice":{"value":350.000},"finalPrice":{"value":"350"}}""", false)]
    public void An_offer_is_reduced_when_it_had_another_price(string price, bool differ) =>
        Assert.Equal(differ, new OfferRecord(Json.Read("""{"parts":{"price":[""" + price + "]}}")).IsReduced);

    [Fact]
    public void A_reply_that_is_no_list_holds_no_offers() => Assert.Empty(OfferRecord.List(Json.Read("""{"message":"none"}""")));
}
