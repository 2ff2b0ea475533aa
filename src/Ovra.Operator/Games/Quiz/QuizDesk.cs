/*
 * Runs a quiz round step by step as calls come in: Start puts a new QuizRound on the customer,
 * then Ask and Judge take turns for five questions, and Finish settles the bonus. The round holds
 * the state they share: the number of its Verdicts tells which question is next, and a set AskedAt
 * tells that this question is open. The questions are not stored in it, since Open works them out
 * again from the seed. A call that does not fit the current step gets the answer from Over and
 * leaves the round as it was.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.Games.Quiz;

/// <summary>Asks the quiz's questions, judges the answers by its own clock, and pays each level's bonus once a day.</summary>
sealed class QuizDesk
{
    const int Asked = 5,
        ToPass = 4,
        Points = 10;

    /// <summary>For the way to the phone and back.</summary>
    static readonly TimeSpan Grace = TimeSpan.FromSeconds(5);

    readonly LocalOperator local;

    public QuizDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareOpenQuizEvent", _ => Answer.Ok());
        local.On("prepareGetQuizzTypes", Levels);
        local.On("prepareStartQuizEvent", Start);
        local.On("prepareGetQuizzQuestionOptions", call => InRound(call, Ask));
        local.On("preparePutQuizzQuestionOptions", call => InRound(call, Judge));
        local.On("prepareQuizActivateBonus", call => InRound(call, Finish));
    }

    DateTimeOffset Now => local.Time.GetUtcNow();

    /// <summary>
    /// A level that was never won yields the default DateOnly, 1 January of year 1, which does not
    /// equal today.
    /// </summary>
    bool HasBonus(Customer player, QuizLevel level) => player.QuizBonuses.GetValueOrDefault(level.Id) == local.Today;

    Answer Levels(Call call) =>
        Answer.Ok(
            new JsonArray([
                .. QuizLevel.All.Select(
                    (level, index) =>
                    {
                        var record = new Offering(
                            level.Id,
                            call.Say(level.Name),
                            call.Say($"Fito {level.BonusMb} MB", $"Win {level.BonusMb} MB")
                        )
                        {
                            Characteristics = [("no_of_questions", Asked.ToString())],
                        }.ToJson();
                        // Levels are numbered from 1 in the order of QuizLevel.All, so moving a
                        // level there changes its number here.
                        record["category"]![0]!["listHierarchyId"] = (index + 1).ToString();
                        if (HasBonus(call.Customer!, level))
                            record["shortDescription"] = call.Say("Fituar sot", "Won today");
                        return record;
                    }
                ),
            ])
        );

    static Answer? Start(Call call)
    {
        if (QuizLevel.All.All(level => level.Id != call["levelId"]))
            return null;
        // Replaces any round the customer still had. The old id then no longer matches in InRound,
        // so late calls for that round are turned away.
        var round = call.Customer!.Quiz = new("quiz-" + Guid.NewGuid().ToString("N"), call["levelId"], Random.Shared.Next());
        return Answer.Ok(new JsonObject { ["id"] = Records.Id(round.Id) });
    }

    /// <summary>
    /// Guards the three steps of a round: the handler runs only if the call names the round that
    /// the customer started last. The level is looked up by the id kept in the round, and First
    /// throws if no level has that id.
    /// </summary>
    static Answer InRound(Call call, Func<Call, QuizRound, QuizLevel, Answer> answer) =>
        call.Customer!.Quiz is { } round && round.Id == call["sessionId"]
            ? answer(call, round, QuizLevel.All.First(level => level.Id == round.Level))
            : Over(call);

    static Answer Over(Call call) =>
        Answer.Refused(call.Say("Ky raund ka mbaruar. Nise nivelin nga e para.", "This round is over. Please start the level again."));

    /// <summary>The question that is open in a round, with its options as they are shown.</summary>
    internal static (Question Question, Words[] Options) Open(QuizRound round)
    {
        // The same seed gives the same draws, so Ask and Judge see the same question and the same
        // order of options. This holds only while the shuffles below run in the same order over
        // the same data.
        var chance = new Random(round.Seed);
        // Spreads into a new array, because Shuffle works in place and would otherwise reorder the
        // list that all rounds share.
        Question[] questions = [.. QuizLevel.All.First(level => level.Id == round.Level).Questions];
        chance.Shuffle(questions);
        var options = Array.ConvertAll(questions, question => (Words[])[question.Right, .. question.Wrong]);
        // Shuffles the options of the whole level and not just of the open question, so that each
        // call draws the same numbers, whichever question is open.
        foreach (var some in options)
            chance.Shuffle(some);
        // With two verdicts given, index 2 is the third question. The level must have more
        // questions than there are verdicts.
        return (questions[round.Verdicts.Count], options[round.Verdicts.Count]);
    }

    Answer Ask(Call call, QuizRound round, QuizLevel level)
    {
        // The app names the question it wants, counted from 1: after two verdicts only "3" is
        // accepted, and after five none is.
        if (round.Verdicts.Count == Asked || call.Asked("type") != (round.Verdicts.Count + 1).ToString())
            return Over(call);
        var (question, options) = Open(round);
        // Asking again for the open question keeps the first moment, so a repeated call does not
        // buy more time. The period sent below leaves out the grace.
        var from = round.AskedAt ??= Now;
        static JsonObject Date(DateTimeOffset moment) =>
            new() { ["date"] = moment.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture) };
        return Answer.Ok(
            new JsonObject
            {
                ["name"] = "Q" + call.Asked("type"),
                ["desc"] = call.Say(question.Text),
                ["validityPeriod"] = new JsonObject { ["fromDate"] = Date(from), ["toDate"] = Date(from.AddSeconds(level.Seconds)) },
                ["relatedProductOffering"] = new JsonArray([
                    .. options.Select(
                        (option, i) =>
                            new JsonObject
                            {
                                ["id"] = Records.Id($"OPTION-{i + 1}"),
                                ["type"] = "",
                                ["desc"] = call.Say(option),
                            }
                    ),
                ]),
            }
        );
    }

    Answer Judge(Call call, QuizRound round, QuizLevel level)
    {
        // AskedAt is cleared once a question is judged, so an answer sent twice, or before its
        // question was asked, is not judged. The number must also be that of the open question.
        if (
            round.AskedAt is not { } asked
            || call.Json!["category"]![0]!["listHierarchyId"]!.ToString() != (round.Verdicts.Count + 1).ToString()
        )
            return Over(call);
        var (question, options) = Open(round);
        // The answer is read by position, so the app must send the options back in the order that
        // Ask gave them. With nothing selected FindIndex gives -1, and chosen becomes null.
        var chosen = options.ElementAtOrDefault(
            call.Json["relatedProductOffering"]!.AsArray().ToList().FindIndex(option => option?["type"]?.ToString() == "selected")
        );
        // No choice counts as "timeover", just as a late one does. At 20 seconds a question, an
        // answer after exactly 25 seconds still counts and anything later does not, even if it is
        // right.
        var (status, title) =
            chosen == null || Now > asked.AddSeconds(level.Seconds) + Grace ? ("timeover", call.Say("Koha mbaroi", "Time is up"))
            : chosen == question.Right ? ("correct", call.Say("E saktë!", "That's right!"))
            : ("incorrect", call.Say("Jo kësaj here", "Not this time"));
        // Adding the verdict moves the round on to the next question, so Open must have run before
        // this.
        round.Verdicts.Add(status);
        round.AskedAt = null;

        // The points are the round's total so far, not those of this question: three right answers
        // give 30.
        var verdict = Records.Characteristics(("no_of_points", (Right(round) * Points).ToString()));
        var solution = status == "correct" ? "" : call.Say($"Përgjigjja: {question.Right.Al}. ", $"The answer: {question.Right.En}. ");
        verdict["status"] = status;
        verdict["desc"] = title;
        verdict["shortDescription"] = solution + call.Say(question.Fact);
        return Answer.Ok(verdict);
    }

    static int Right(QuizRound round) => round.Verdicts.Count(verdict => verdict == "correct");

    Answer Finish(Call call, QuizRound round, QuizLevel level)
    {
        if (round.Verdicts.Count < Asked)
            return Over(call);
        var player = call.Customer!;
        var right = Right(round);
        static Answer End(string status, string title, string text) =>
            Answer.Ok(
                new JsonObject
                {
                    ["status"] = status,
                    ["name"] = title,
                    ["desc"] = text,
                }
            );

        if (right < ToPass)
            return End(
                "failed",
                call.Say("Provoje edhe një herë", "Give it another go"),
                call.Say(
                    $"Gjete {right} nga {Asked}. Për bonusin të duhen {ToPass}.",
                    $"You got {right} of {Asked}. The bonus takes {ToPass}."
                )
            );
        // A round that has paid skips this branch. HasBonus is true for it by then, and without
        // the HasPaid test a repeated call would be told "completed" instead of "passed".
        if (!round.HasPaid && (!player.IsSubscriber || HasBonus(player, level)))
            return End(
                "completed",
                call.Say("E kalove!", "You passed!"),
                player.IsSubscriber
                    ? call.Say(
                        "Bonusin e këtij niveli e ke marrë sot. Nesër të pret një tjetër.",
                        "You have had this level's bonus today. Another one waits tomorrow."
                    )
                    : call.Say(
                        "Me një numër Korvanet do të kishe fituar edhe internet.",
                        "With a Korvanet number you would have won data too."
                    )
            );
        // The first call marks the round and the day and adds the bundle. A repeated call finds
        // HasPaid set and only gets the same message again.
        if (!round.HasPaid)
        {
            round.HasPaid = true;
            player.QuizBonuses[level.Id] = local.Today;
            player.Bundles.Add(new(round.Id, new("Bonusi i kuizit", "Quiz bonus"), Now.AddDays(3)) { DataMb = new(level.BonusMb) });
        }
        return End(
            "passed",
            call.Say($"Fitove {level.BonusMb} MB!", $"You won {level.BonusMb} MB!"),
            call.Say("Janë tashmë në linjën tënde dhe vlejnë 3 ditë.", "They are on your line already, good for 3 days.")
        );
    }
}
