/*
 * Lists the ways to the orders made in the games: the stairs, the planets and the quiz. Many of
 * them exist only in the middle of a game, so a road first sets the customer's state through Line
 * or plays up to the right moment through Prepare. Player does the former for the stairs, InFlight
 * the latter for the planets, and the playing itself is borrowed from the games' own tests. A
 * change to the prizes there shows up in the amounts expected here.
 */
using Ovra.Operator;
using Ovra.Tests.Games;

namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    /// <summary>
    /// Quiz is a single road and goes in as it is, while the two lists are spread.
    /// </summary>
    static OrderRoad[] Games => [.. Stairs, .. Planets, Quiz];

    /// <summary>A line that has had today's plays of the stairs already.</summary>
    static Action<Customer> Player(int megabytes = 40, int plays = 3) =>
        line =>
            line.Stairs = new()
            {
                Megabytes = megabytes,
                Plays = plays,
                Refilled = new(2026, 5, 3),
            };

    /// <summary>
    /// The roads to a prize raise the megabytes to 500 and keep the 3 plays. The runs take Player's
    /// defaults, 40 MB and 3 plays, and so start from a line that has plays left.
    /// </summary>
    static OrderRoad[] Stairs =>
        [
            new("more plays of the stairs", "prepareActivateZelvoGameProductElement", "Gameplay", "buyLivesBtn", "buyLivesPopupBalanceBtn")
            {
                // Zero plays, so that the road begins with a line that has used up its day.
                Line = Player(plays: 0),
                Success = "bundleActivatedSucessfullyPanel: Your new plays are ready",
            },
            new("the stairs' prize", "prepareActivateGameBoundle", "Gameplay", "PrizeBtn", "TakePrize")
            {
                Line = Player(megabytes: 500),
                Success = "bundleActivatedSucessfullyPanel: on your line",
            },
            new("the stairs' prize doubled", "prepareActivateDoubleAmountGameBoundle", "Gameplay", "MBBar", "TakeDoubledPrize")
            {
                Line = Player(megabytes: 500),
                Success = "bundleActivatedSucessfullyPanel: on your line",
            },
            new("a character", "prepareGameProductRedeem", "Gameplay", "CharacterBtn", "Next", "unlockButton", "PromptYes")
            {
                Success = "selectButon",
            },
            new("a run for megabytes", "prepareStartGame", "Gameplay", "playBtn") { Line = Player(), Success = "gameplayUI" },
            new("a run for fun", "prepareStartGameFree", "Gameplay", "playFreeBtn")
            {
                Line = Player(),
                Success = "gameplayUI",
                MayAskAgain = true,
            },
        ];

    /// <summary>
    /// The picks are the planets chosen one after another. Without any, the flight waits at its
    /// first choice, which is where the road to a single planet needs it.
    /// </summary>
    static Func<TestApp, Task> InFlight(params int[] picks) =>
        async app =>
        {
            // The lessons have to be out of the way before the flying starts; the roads that begin
            // at the scene itself skip them as their first step.
            await app.Use("SkipLessons");
            await PlanetGameTests.Fly(app, picks);
        };

    /// <summary>
    /// The picks 1, 1, 1 win 170 MB, and the doubled prize is therefore 2 x 170 = 340 MB. Other
    /// picks would change both texts.
    /// </summary>
    static OrderRoad[] Planets =>
        [
            new("a flight", "prepareTSStartGame", "TarvoSpace", "SkipLessons", "Play") { Success = "Planet10" },
            new("another flight", "prepareActivateBuyLivesTarvospaceGameBoundle", "TarvoSpace", "SkipLessons", "buyLivesPanelLekBtn")
            {
                Line = PlanetGameTests.HasFlown,
                Success = "Play",
            },
            new("a planet", "prepareTSgetSelectedOptionDetails", "TarvoSpace", "Planet11")
            {
                Prepare = InFlight(),
                Success = "TotalScore: 20 MB",
                MayAskAgain = true,
            },
            new("a flight's prize", "prepareTSActivateReward", "TarvoSpace", "TakePrize")
            {
                Prepare = InFlight(1, 1, 1),
                Success = "WinPanel: 170 MB",
                MayAskAgain = true,
            },
            new("a flight's prize doubled", "prepareActivateDoubleAmountTarvospaceGameBoundle", "TarvoSpace", "doubleAmmountPanelLekBtn")
            {
                Prepare = InFlight(1, 1, 1),
                Success = "doubleAmmountActivatedSuccesfullyPanel: 340 MB",
            },
        ];

    /// <summary>
    /// The whole level is answered beforehand, so the one step left is the button that asks for the
    /// bonus.
    /// </summary>
    static OrderRoad Quiz =>
        new("the quiz's bonus", "prepareQuizActivateBonus", "UNGame", "nextQuestionButton")
        {
            Prepare = app => QuizTests.AnswerAll(app, "quiz-2"),
            Success = "quizFinishedTitle: You won 200 MB!",
            MayAskAgain = true,
        };
}
