/*
 * Exercises giving coins to another number, from the form on the rewards page to the balances on
 * both sides. Most tests start from `AtTransfer`, which seeds the remembered numbers and waits for
 * the form; they then type a receiver, pick an amount where it matters, and confirm. Results are
 * read from the screen, from the operator's lines and from the stored list of latest numbers.
 * Other tests alter or refuse the operator's answers to see how the form copes without usable
 * amounts.
 */
using Avalonia.Headless.XUnit;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Loyalty;

public class TransferTests
{
    /// <summary>
    /// Stores the recent numbers before the form is opened, so that the form finds them there, and
    /// returns once the amounts have arrived. The caller takes over the app and must dispose of it.
    /// </summary>
    static async Task<TestApp> AtTransfer(string recent = "")
    {
        var app = await Rewards.Open();
        app.Store.Set(Cons.rewardTransferKcoinsLatestNumbers, recent);
        app.Tap("sharingKCoinBTN");
        await app.Sees("Amount10");
        await app.Idle();
        return app;
    }

    /// <summary>
    /// National, without the leading zero, and international with 00: all three spellings must end
    /// up as the same 355691000003.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("0691000003"), InlineData("691000003"), InlineData("00355691000003")]
    public async Task The_friend_gets_the_coins_and_the_sender_pays_the_fee(string typed)
    {
        await using var app = await AtTransfer();

        app.Type("receiverInput", typed);
        app.Tap("Amount50");
        Assert.Equal("3", app.TextOf("transactionFee"));
        app.Tap("transferBtn");
        app.Tap("confrimYes");

        await app.Sees("congratsContainer", "50 KCoins went to +355691000003");
        // The sender pays 50 plus the fee of 3, so 120 becomes 67; the friend receives the full
        // 50, so 35 becomes 85.
        Assert.Equal((67, 85), (app.Line().Coins, app.Line(TestApp.Hybrid).Coins));
        // Each number is stored with a comma before it, so even the first entry leaves a leading
        // comma that readers of the list must skip.
        Assert.Equal(",355691000003", app.Store.Text(Cons.rewardTransferKcoinsLatestNumbers));
        await app.MovesOnAfter(4);
    }

    [AvaloniaFact]
    public async Task Coins_given_to_a_postpaid_friend_show_in_their_rewards()
    {
        await using var app = await AtTransfer();
        app.Type("receiverInput", "0691000002");
        app.Tap("Amount50");
        app.Tap("transferBtn");
        app.Tap("confrimYes");
        await app.Sees("congratsContainer", "50 KCoins went to");
        // The same app is handed to the receiver, whose rewards page must show the coins that the
        // operator has just booked.
        await app.HandOver(TestApp.Postpaid);

        await app.Open("Reward");

        await app.Sees("userCoins", "50");
        await app.Sees("sharingKCoinBTN");
        await app.Sees("500 MB", "40");
        // Partners go on treating such a line.
        Assert.DoesNotContain("80", app.TextOf("Free coffee"));
    }

    [AvaloniaFact]
    public async Task What_is_no_mobile_number_gets_no_confirmation()
    {
        await using var app = await AtTransfer();

        // Empty, far too short and cut off: each must stop before the confirmation. Closing the
        // error puts the focus back in the input, ready for the next round.
        foreach (var typed in (string[])["", "7", "069100"])
        {
            app.Type("receiverInput", typed);
            app.Tap("transferBtn");
            await app.Sees("errorMessagePanel", "06X XXX XXXX");
            app.Tap("ErrorTryAgain");
            Assert.True(app.Find("receiverInput")!.IsFocused);
            Assert.False(app.Shows("confirmTransactionPanel"));
        }
    }

    [AvaloniaFact]
    public async Task A_refusal_keeps_the_form_and_remembers_nobody()
    {
        await using var app = await AtTransfer();

        app.Type("receiverInput", "0699999999");
        // No amount is tapped, yet the confirmation opens, so one is already chosen when the form
        // appears.
        app.Tap("transferBtn");
        app.Tap("confrimYes");
        await app.Sees("errorMessagePanel", "does not collect");
        app.Tap("ErrorTryAgain");

        Assert.Equal("0699999999", app.TextOf("receiverInput"));
        Assert.Equal("", app.Store.Text(Cons.rewardTransferKcoinsLatestNumbers));
    }

    [AvaloniaFact]
    public async Task Amounts_that_did_not_come_can_be_asked_for_again()
    {
        await using var app = await Rewards.Open();
        // Only the next request is refused, so `ReadAgain` gets a proper answer and then
        // disappears.
        app.RefuseNext("GetTransferKCoinsConfigs");
        await app.Use("sharingKCoinBTN", then: "errorMessagePanel");
        app.PressBack();

        await app.Use("ReadAgain", then: "Amount10");

        Assert.False(app.Shows("ReadAgain"));
    }

    [AvaloniaTheory]
    [InlineData(1, true), InlineData(4, false)]
    public async Task An_amount_that_nobody_can_read_is_not_offered(int unreadable, bool hasOthers)
    {
        await using var app = await Rewards.Open();
        app.Rewrite(
            "prepareRewardGetTransferKCoinsConfigs",
            options =>
            {
                // Taking the first characteristic away makes an option unreadable. With one
                // spoilt, 10 drops out and 25, 50 and 100 remain; with all four spoilt, the form
                // offers `ReadAgain` and the transfer button is disabled.
                foreach (var option in options.AsArray().Take(unreadable))
                    option!["parts"]!["adjustmentSpecification"]!["characteristicsValue"]!.AsArray().RemoveAt(0);
                return options;
            }
        );

        await app.Use("sharingKCoinBTN", then: hasOthers ? "Amount25" : "ReadAgain");

        Assert.Equal(hasOthers ? "25 50 100" : "", app.TextOf("kCoinTypeItemsContainer"));
        Assert.Equal(hasOthers, app.Find("transferBtn")!.IsEffectivelyEnabled);
    }

    [AvaloniaFact]
    public async Task The_shortcuts_are_the_three_latest_numbers()
    {
        // The list runs from oldest to newest and holds 0011 twice. Its later place counts, so the
        // three latest distinct numbers are 0013, 0014 and 0011, shown in that order.
        await using var app = await AtTransfer(",355691000011,355691000012,355691000013,355691000014,355691000011");

        app.Tap("recentContactsCategoryManager");
        Assert.Matches(@"^\D*355 69 100 0013\D*355 69 100 0014\D*355 69 100 0011\D*$", app.TextOf("recentNumbersContainer"));
        app.Tap("+355 69 100 0014");

        // A shortcut fills the input in national form, 0691000014, although it is stored with the
        // country code.
        Assert.Equal("0691000014", app.TextOf("receiverInput"));
        Assert.False(app.Shows("recentNumbersContainer"));
    }

    [AvaloniaFact]
    public async Task The_document_can_take_the_button_away()
    {
        await using var app = await Rewards.Open();
        app.App.Texts.Item("zonki", "zonki_transfer_icon")["type"] = "hide";

        // The page was built before the text document changed, so it has to be reloaded to pick up
        // "hide". The search icon then proves that the page is up and only the button is missing.
        app.App.Stage.Reload();
        app.Settle();

        Assert.True(app.Shows("searchIcon"));
        Assert.False(app.Shows("sharingKCoinBTN"));
    }
}
