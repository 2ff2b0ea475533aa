/*
 * Checks where openReward leads for a given customer and loyalty status, and when a line may have
 * coins or hides them. The way to the rewards is run in a signed-in headless app, while the coin
 * rules get small records built by Account and need no app.
 */
using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Ovra.Loyalty;
using Ovra.Values;
using Xunit;

namespace Ovra.Tests.Home;

public class RewardTests
{
    /// <summary>
    /// The status is matched with its case: "Active" opens Reward, but "active" leads to NewMM.
    /// </summary>
    [AvaloniaTheory]
    [
        InlineData(TestApp.Prepaid, "PreActive", "RewardGift"),
        InlineData(TestApp.Prepaid, "Active", "Reward"),
        InlineData(TestApp.Prepaid, "active", "NewMM"),
        InlineData(TestApp.Guest, "", "Reward")
    ]
    public async Task The_way_to_the_rewards_leads_new_members_past_their_gift(string number, string status, string scene)
    {
        await using var app = await TestApp.SignedIn(number, line: c => c.LoyaltyStatus = status);
        var reward = new Reward(app.App.Stage.Current!, app.App.Requests, app.App.General, app.App.Navigation, app.App.Analytics);

        reward.openReward();

        if (number == TestApp.Prepaid)
            await app.Until(
                () => app.Operator.Received.Any(r => r.Name == "prepareRewardGetUserProfile"),
                "the question about the account"
            );
        // The scene alone is not enough, the loading sign must have gone too.
        await app.Until(() => app.Scene == scene && !app.App.Requests.Loading.IsShown, "the right screen");
    }

    /// <param name="balance">What the record says of the balance, as it is written there.</param>
    static Json Account(string balance) => Json.Read("""{"details": {"loyaltyAccountBalance": ?}}""".Replace("?", balance));

    /// <summary>
    /// A postpaid line needs some balance written down, and 0 counts as one. Other lines pass even
    /// with null or nothing.
    /// </summary>
    [Theory]
    [
        InlineData("prepaid", """{"value": null}"""),
        InlineData("", "{}"),
        InlineData("postpaid", """{"value": 0}"""),
        InlineData("postpaid", """{"value": "TRUE"}""")
    ]
    public void Coins_are_for_everybody(string classOfService, string balance) =>
        Assert.True(CoinEligibility.Of(Line.Of(classOfService), Account(balance)));

    /// <summary>
    /// Null, a missing value, empty text and "false" all close the account; " False" shows that
    /// neither case nor a leading space matters.
    /// </summary>
    [Theory]
    [InlineData("""{"value": null}"""), InlineData("{}"), InlineData("""{"value": ""}"""), InlineData("""{"value": " False"}""")]
    public void But_not_for_a_closed_postpaid_account(string balance) => Assert.False(CoinEligibility.Of(Line.Postpaid, Account(balance)));

    /// <summary>
    /// Narrower than eligibility: a missing value denies a postpaid line its coins but does not
    /// hide them, only an explicit null does.
    /// </summary>
    [Theory]
    [
        InlineData("postpaid", """{"value": null}""", true),
        InlineData("postpaid", "{}", false),
        InlineData("prepaid", """{"value": null}""", false)
    ]
    public void Only_a_postpaid_account_without_a_balance_hides_its_coins(string classOfService, string balance, bool hides) =>
        Assert.Equal(hides, new LoyaltyAccount(Account(balance)).HidesCoins(Line.Of(classOfService)));
}
