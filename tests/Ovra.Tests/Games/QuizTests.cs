/*
 * Plays the quiz through its buttons, level by level, and checks the questions, the clock and the
 * bonus booked on the line. InLevel signs in and opens a level, and Answer chooses an option,
 * sends it and moves on to the next question. To answer right or wrong on purpose, Choose looks up
 * the right option in the operator's own quiz. AnswerAll and ReachLast enter the level themselves
 * and need the quiz open outside any level.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Operator.Games.Quiz;
using Xunit;

namespace Ovra.Tests.Games;

public class QuizTests
{
    static async Task<TestApp> InLevel(string level, Action<Operator.Customer>? line = null)
    {
        var app = await TestApp.SignedIn(line: line);
        await app.Open("UNGame");
        await Enter(app, level);
        return app;
    }

    static async Task Enter(TestApp app, string level)
    {
        await app.Use("StartGame");
        await app.Use(level, then: "answerQuestionButton");
    }

    /// <summary>Up to the verdict on the last question, all of them right.</summary>
    internal static async Task AnswerAll(TestApp app, string level)
    {
        await ReachLast(app, level);
        await app.Use("answerQuestionButton", then: "correctPopup");
    }

    /// <summary>Up to the last question, whose answer is chosen and not sent yet.</summary>
    internal static async Task ReachLast(TestApp app, string level)
    {
        // A level has five questions: four are answered in the loop, and the fifth is left with
        // its option chosen.
        await Enter(app, level);
        for (var question = 1; question < 5; question++)
            await Answer(app, right: true);
        await Choose(app, right: true);
    }

    static async Task Answer(TestApp app, bool right)
    {
        await Choose(app, right);
        await app.Use("answerQuestionButton", then: right ? "correctPopup" : "incorrectPopup");
        await app.Use("nextQuestionButton");
    }

    static async Task Choose(TestApp app, bool right)
    {
        await app.Reach("answerQuestionButton");
        // Nothing is chosen yet on a new question, so there must be nothing to send.
        Assert.False(app.Find("answerQuestionButton")!.IsEffectivelyEnabled);
        var (question, options) = QuizDesk.Open(app.Line().Quiz!);
        // Reads as (option == question.Right) == right. If the right option is the third, true
        // finds index 2 and presses OptionC, while false finds the first wrong one and presses
        // OptionA.
        await app.Use("Option" + (char)('A' + Array.FindIndex(options, option => option == question.Right == right)));
    }

    /// <summary>
    /// Four of five are enough for the 200 MB, and three are not. Who already had the bonus that
    /// day still passes with five, but gets no more data.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(4, false, "You won 200 MB!", "quizFinishedSuccessIcon", 200)]
    [InlineData(3, false, "another go", "quizFinishedFailIcon", 0)]
    [InlineData(5, true, "You passed!", "quizFinishedSuccessIcon", 0)]
    public async Task Four_right_answers_bring_the_bonus_once_a_day(int right, bool wonBefore, string title, string icon, int mb)
    {
        await using var app = await InLevel(
            "quiz-2",
            line =>
            {
                if (wonBefore)
                    line.QuizBonuses["quiz-2"] = new(2026, 5, 4);
            }
        );

        for (var question = 1; question <= 5; question++)
            await Answer(app, question <= right);

        await app.Sees("quizFinishedTitle", title);
        Assert.True(app.Shows(icon));
        Assert.Equal(4300 + mb, app.Line().DataLeft);
        await app.Use("playAgainButton", then: "StartGame");
    }

    [AvaloniaFact]
    public async Task A_refused_bonus_can_be_claimed_again()
    {
        await using var app = await InLevel("quiz-1");
        // Set up before the questions, as the bonus is claimed by itself once the last one is
        // done.
        app.RefuseNext("prepareQuizActivateBonus", 429);
        for (var question = 1; question <= 5; question++)
            await Answer(app, right: true);

        await app.Use("ErrorTryAgain", then: "quizFinishedSuccessIcon");

        Assert.Equal(4300 + 100, app.Line().DataLeft);
    }

    [AvaloniaTheory]
    [InlineData("closeGame")]
    [InlineData("NewMM")]
    public async Task Who_leaves_after_the_last_answer_has_won_the_bonus_all_the_same(string way)
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("UNGame");
        // Stops at the verdict on the fifth answer, before the level is closed. Both ways out must
        // lead to one claim, neither none nor two.
        await AnswerAll(app, "quiz-2");

        if (way == "closeGame")
            await app.Use(way, then: "quizFinishedSuccessIcon");
        else
            await app.Open(way);

        await app.Until(() => app.Line().DataLeft == 4300 + 200, "the bonus");
        Assert.Equal(1, app.Asked("prepareQuizActivateBonus"));
    }

    /// <summary>
    /// The first case fails on sending the second answer and must stay at 2/5 after the retry. The
    /// second fails on fetching the third question and must arrive at 3/5.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("preparePutQuizzQuestionOptions", "answerQuestionButton", "correctPopup")]
    [InlineData("prepareGetQuizzQuestionOptions", "nextQuestionButton", "answerQuestionButton")]
    public async Task A_question_that_fails_for_a_moment_does_not_cost_the_level(string request, string button, string then)
    {
        await using var app = await InLevel("quiz-1");
        await Answer(app, right: true);
        await Choose(app, right: true);
        if (button == "nextQuestionButton")
            await app.Use("answerQuestionButton", then: "correctPopup");
        app.RefuseNext(request, 503);

        await app.Use(button, then: "errorMessagePanel");
        await app.Use("ErrorTryAgain", then);

        await app.Sees("questionsActualTotal", button == "nextQuestionButton" ? "3/5" : "2/5");
    }

    [AvaloniaTheory]
    [InlineData("ErrorTryAgain")]
    [InlineData("answerQuestionButton")]
    public async Task A_lost_verdict_costs_neither_the_level_nor_its_bonus(string button)
    {
        const string answer = "preparePutQuizzQuestionOptions";
        await using var app = await InLevel("quiz-2");
        for (var question = 1; question <= 5; question++)
        {
            await app.Sees("questionsActualTotal", $"{question}/5");
            await Choose(app, right: true);
            // The operator has the answer, but its verdict gets lost. Sending it again, from the
            // panel or with the button behind it, must lead on to the next question without
            // counting twice or as wrong.
            app.LoseAnswer(answer);
            await app.Use("answerQuestionButton", then: "errorMessagePanel");
            app.LeaveAlone(answer);
            if (button != "ErrorTryAgain")
                app.PressBack();
            await app.Use(button);
        }
        await app.Sees("quizFinishedTitle", "You won 200 MB!");
    }

    [AvaloniaFact]
    public async Task Without_levels_the_quiz_says_so()
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite("prepareGetQuizzTypes", _ => new JsonArray());
        await app.Open("UNGame");
        await app.Use("StartGame", then: "NoLevels");
        // An empty list is a proper answer, so there is nothing to read again.
        Assert.False(app.Shows("ReadAgain"));
    }

    [AvaloniaFact]
    public async Task A_level_that_was_left_while_its_question_was_on_its_way_stays_closed()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("UNGame");
        await app.Use("StartGame");
        var answer = app.Hold("prepareGetQuizzQuestionOptions");
        await app.Use("quiz-1");
        // Back must be pressed while the request is under way. The late question may then not open
        // the level, which must still open when it is chosen anew.
        await app.Until(() => app.Held == 1, "the question's request");
        app.PressBack();
        answer();
        await app.Quiet();
        Assert.False(app.Shows("answerQuestionButton"));
        await app.Use("StartGame");
        await app.Use("quiz-1", then: "answerQuestionButton");
    }

    [AvaloniaFact]
    public async Task A_question_whose_time_cannot_be_read_has_no_clock()
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetQuizzQuestionOptions",
            question =>
            {
                // Without a readable end there is no time to count down, yet the question can
                // still be answered.
                question["validityPeriod"]!["toDate"]!["date"] = "soon";
                return question;
            }
        );
        await app.Open("UNGame");
        await Enter(app, "quiz-1");
        Assert.False(app.Shows("secLeftTmp"));
        await Answer(app, right: true);
    }

    [AvaloniaFact]
    public async Task When_the_time_is_up_a_marked_option_does_not_count()
    {
        await using var app = await InLevel("quiz-1");
        // Marked but not sent. When the 20 seconds are over it earns no points, even if A happens
        // to be the right one.
        await app.Use("OptionA");

        app.Time.Advance(TimeSpan.FromSeconds(20));

        await app.Sees("timeOverPopup", "Time is up");
        Assert.Equal(("0", "0"), (app.TextOf("secLeftTmp"), app.TextOf("pointsAmountTmp")));
        await app.Use("nextQuestionButton");
        await app.Sees("questionsActualTotal", "2/5");
    }

    [AvaloniaFact]
    public async Task A_closed_level_stops_its_clock_and_the_next_one_starts_afresh()
    {
        await using var app = await InLevel("quiz-1");
        await Answer(app, right: true);
        await app.Sees("questionsActualTotal", "2/5");

        await app.Use("closeGame");
        // Longer than a question lasts. Had the closed level's clock gone on, it would have sent
        // an answer for the second question, and the count below would be 2.
        app.Time.Advance(TimeSpan.FromMinutes(1));
        await app.Use("quiz-3", then: "answerQuestionButton");

        Assert.Equal(
            ("1/5", "0", "Expert"),
            (app.TextOf("questionsActualTotal"), app.TextOf("pointsAmountTmp"), app.TextOf("quizTypeName"))
        );
        Assert.Equal(1, app.Asked("preparePutQuizzQuestionOptions"));
    }
}
