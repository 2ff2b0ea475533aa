/*
 * Lists the ways to the orders of events, contests and the draw, each as data that a test walks
 * step by step. Where a road needs a past, Line changes the customer and Prepare brings the app to
 * the right place, and the steps go on from there. Event and HasTakenTheDaysGift build these for
 * several situations, and DaysGift names the gift that belongs to the day on the tests' clock. The
 * draw's roads hang on that clock, so a change of its date has to be carried into both the gift's
 * name and the customer's gift days.
 */
using System.Text;
using Ovra.Foundation.Navigation;
using Ovra.Operator;
using Ovra.Tests.Events;

namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    // The tests' clock stands on the eleventh day of a round.
    const string DaysGift = "EV-DRAW-1-11";

    /// <summary>
    /// Counted from 24 April as day 1, 4 May is day 11, the day at the end of DaysGift. With 11
    /// among the gift days today's gift is gone, and the road to extra tickets can begin at the
    /// calendar instead of at the gift.
    /// </summary>
    static void HasTakenTheDaysGift(Customer line) => line.Draw = new(new(2026, 4, 24)) { Tickets = 30, GiftDays = [11] };

    /// <summary>
    /// Only wraps the name: the event is opened when the road is walked, not when the list is
    /// built.
    /// </summary>
    static Func<TestApp, Task> Event(string name) => app => app.OpenEvent(name);

    /// <summary>
    /// Some requests stand here twice because two ways lead to them, such as the draw's gift from
    /// its own scene and as a surprise from home. The bottle cap's road has its own IsDone, which
    /// looks into the body for the word valid with its quotation marks: the opening mark keeps
    /// "invalid" from passing as a yes.
    /// </summary>
    static OrderRoad[] Events =>
        [
            new("the party's place", "prepareBookEventAction", "MainEvent", "bookNowBtn", "bookAction")
            {
                // Before the colon stands the control that shows the success, after it the text
                // awaited there.
                Success = "bookedSuccessfullPanel: See you on the square",
            },
            new("a bottle cap's code", "prepareColaCoupon", "Cola", "userCode=FRESK500", "ConfirmTxt")
            {
                Success = "successPanel: You won 500 MB",
                KeepsTyped = true,
                IsDone = static answer => Encoding.UTF8.GetString(answer.Body).Contains("\"valid\""),
            },
            new("the wheel's prize", "prepareSendSpinWheelResult", "SpinTheWheel", "spinButton")
            {
                Line = static line => line.WheelDraw = new("draw", "jackpot"),
                Success = "winPanel: 200 KCoins",
            },
            new("the draw's gift", "prepareKN20PromoOrderHandling", "WanzoMeKorvanet", DaysGift)
            {
                Success = "congratsPanel: You won 20 SMS",
            },
            new("the draw's gift as a surprise", "prepareKN20PromoOrderHandling", "NewMM", "RevealFreeGift")
            {
                Prepare = static app => app.Open("WanzoMeKorvanet", new SurpriseOpening()),
                Success = "revealedSurpriseTitle: You won 20 SMS",
            },
            new(
                "tickets after the draw's gift",
                "prepareKN20PromoOrderHandlingWithMoney",
                "WanzoMeKorvanet",
                DaysGift,
                "PromptYes",
                "ContinueWithAmmount"
            )
            {
                Success = "congratsPanel: 20 more tickets",
            },
            new(
                "tickets from the draw's calendar",
                "prepareKN20PromoOrderHandlingWithMoney",
                "WanzoMeKorvanet",
                "upliftBuyExtraTicketsButton",
                "ContinueWithAmmount"
            )
            {
                Line = HasTakenTheDaysGift,
                Success = "congratsPanel: 20 more tickets",
            },
            new("doubled tickets", "prepareKN20DoubleTicketsPromoOrderHandling", "WanzoMeKorvanet", "doubleTicketsBtn", "PromptYes")
            {
                Success = "congratsPanel: doubled",
            },
            new("an event's place", "prepareBookEvent", "Events", "KorStatuses")
            {
                Prepare = Event("Sunset DJ set"),
                Success = "participationSuccessPanel: The place is yours",
            },
            new("an event's draw", "prepareJoinEvent", "Events", "KorStatuses", "emailInputField=ana@posta.al", "validoEmail")
            {
                Prepare = Event("Cinema under the stars"),
                Success = "participationSuccessPanel: You are in the draw",
            },
            new("a vote in the contest", "prepareVotePelkoParticipant", "Events", "voteButton")
            {
                Prepare = Event("Video of the week"),
                Success = "Voted: Your vote went to Era Kodra.",
            },
            new("a guest's discount", "prepareGetDiscount", "Events", "nonKorvanetBTNs", "PromptYes")
            {
                Number = TestApp.Guest,
                Prepare = Event("Cinema under the stars"),
                Success = "discountSuccessPanel: 15-",
            },
            new("an event's ticket", "preparebookTicket", "EventsNew", "BuyTicket", "PromptYes")
            {
                Prepare = Event("Castle nights"),
                Success = "SuccessPanel: The ticket is yours!",
            },
            new(
                "the draw of a catalogue event",
                "prepareVoteParticipantOrDraw",
                "EventsNew",
                "EnterDraw",
                "Email=ana@posta.al",
                "SubmitDraw"
            )
            {
                Prepare = Event("A night backstage"),
                Success = "SuccessPanel: You are in the draw!",
            },
            new("a vote for a catalogue event's participant", "prepareVoteParticipantOrDraw", "EventsNew", "Vote", "voteButton")
            {
                Prepare = Event("Video of the week"),
                Success = "SuccessPanel: counted",
            },
        ];
}
