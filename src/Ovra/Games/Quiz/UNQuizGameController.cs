/*
 * Runs a quiz level from its start to its bonus. Opening the screen loads the levels; picking one
 * starts a session at the backend, and then question, answer and verdict alternate until IsLast
 * sends the next button to the bonus instead. The session id is the thread through it all:
 * requests carry it, and a question that arrives for another session is dropped. A question ends
 * by an answer or by the countdown, and both go through PutAnswerQuestion, which stops the clock
 * first. The flags isBonusDue and mayBeJudged carry what a lost reply or an early exit must not
 * lose.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Games.Quiz;

/// <summary>The quiz: a level, its questions against the clock, and a bonus. Questions, verdicts and points are the backend's.</summary>
public sealed partial class UNQuizGameController : SessionScreen
{
    /// <summary>A level whose last question has been answered, as it waits for its bonus.</summary>
    public const string Level = "level";

    /// <summary>
    /// Shared by the requests here except the bonus, which goes out as an Order.
    /// </summary>
    static readonly Handling Asking = InSession with { Reports = false };

    readonly GeneralFunctions general;
    readonly SceneTransitioner navigation;
    readonly Sounds sounds;
    readonly DebugLog log;
    /// <summary>
    /// Empty while no level is being played. Leaving a level empties it, which is how a late
    /// question is recognised as no longer wanted.
    /// </summary>
    string sessionGUID = "";
    /// <summary>
    /// The question on screen as it was received. PutAnswerQuestion sends its options, name and
    /// text back with the answer, so it must change together with the panel.
    /// </summary>
    Json asked = Json.Missing;

    /// <summary>The last question has been judged, and the level's bonus has not been won yet.</summary>
    bool isBonusDue;

    /// <summary>An answer has gone out whose verdict never came: the backend may have judged it.</summary>
    bool mayBeJudged;

    public UNQuizGameController(
        Scene scene,
        Requests requests,
        SplashReader reader,
        GeneralFunctions general,
        SceneTransitioner navigation,
        Sounds sounds,
        DebugLog log
    )
        : base(scene, requests)
    {
        this.general = general;
        this.navigation = navigation;
        this.sounds = sounds;
        this.log = log;
        Texts = reader.Page("UnGame");
        currentUNGameQuestionManager = new(ToggleValueChanged);
        Clock = new(scene.Time);
        // The view binds to the properties that ShowTime derives, not to the clock, so each change
        // of Left has to be passed on.
        Clock.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(Clock.Left))
                ShowTime();
        };
    }

    public PageTexts Texts { get; }
    public UNGameQuestionManager currentUNGameQuestionManager { get; }
    Countdown Clock { get; }

    [ObservableProperty]
    public partial bool logoanim { get; private set; }

    [ObservableProperty]
    public partial bool chooseLevelPanel { get; private set; }

    [ObservableProperty]
    public partial IReadOnlyList<UNQuizLevelTypeManager> levelTypesContainer { get; private set; } = [];

    /// <summary>The backend has answered, and has none.</summary>
    [ObservableProperty]
    public partial bool HasNoLevels { get; private set; }

    [ObservableProperty]
    public partial bool quizPanel { get; private set; }

    [ObservableProperty]
    public partial int currentQuestionNumber { get; private set; }

    [ObservableProperty]
    public partial int typeLevelQuestionsAmount { get; private set; }

    [ObservableProperty]
    public partial string pointsAmountTmp { get; private set; } = "";

    /// <summary>The question has a time limit that can be read.</summary>
    [ObservableProperty]
    public partial bool HasClock { get; private set; }

    [ObservableProperty]
    public partial string secLeftTmp { get; private set; } = "";

    [ObservableProperty]
    public partial double totalTimeSliderTime { get; private set; }

    /// <summary>The seconds that have passed.</summary>
    [ObservableProperty]
    public partial double timeSlider { get; private set; }

    [ObservableProperty]
    public partial bool IsTimeShort { get; private set; }

    [ObservableProperty]
    public partial bool answerQuestionButton { get; private set; }

    [ObservableProperty]
    public partial bool CanAnswer { get; private set; }

    [ObservableProperty]
    public partial bool nextQuestionButton { get; private set; }

    [ObservableProperty]
    public partial bool playAgainButton { get; private set; }

    protected override void OnOpen()
    {
        Run(OpenQuiz);
        Run(GetQuizTypes);
    }

    // Whoever is led away before claiming the bonus has won it all the same.
    protected override void OnClose()
    {
        // CancellationToken.None lets the claim outlive the screen that places it, and without
        // blocking it does not hold up whatever is shown next. It needs sessionGUID to be still
        // set, since Bonus builds its claim from it.
        if (isBonusDue)
            _ = Requests.Place(Scene, Http.prepareQuizActivateBonus(sessionGUID), Bonus with { Blocks = false }, CancellationToken.None);
    }

    /// <summary>
    /// Steps back by one layer: out of the level, then out of the choice of levels. False means
    /// that neither was open and nothing was done here.
    /// </summary>
    protected override bool OnBack()
    {
        if (quizPanel)
            closeGame();
        else if (chooseLevelPanel)
        {
            chooseLevelPanel = false;
            sessionGUID = "";
        }
        else
            return false;
        return true;
    }

    // ---- before a level

    async Task OpenQuiz()
    {
        await Tell(Http.prepareOpenQuizEvent(), Asking);
        PlayLogoAnim();
    }

    async Task GetQuizTypes()
    {
        var response = await Ask(Http.prepareGetQuizzTypes(), Asking);
        PlayLogoAnim();
        // Set before the reply is looked at, so that it also stands when AddQuizTypes throws. Only
        // a list that was read completely clears it.
        HasFailed = true;
        if (response == null)
            return;
        AddQuizTypes(response);
        HasFailed = false;
        HasNoLevels = levelTypesContainer.Count == 0;
    }

    [RelayCommand]
    Task ReadLevelsAgain() => Run(GetQuizTypes);

    /// <exception cref="ArgumentException">Two levels have the same number.</exception>
    void AddQuizTypes(Json response)
    {
        // Sorts the cards by their number whatever order they arrive in: 3, 1, 2 is shown as 1, 2,
        // 3. A level without a readable number is left out, and the old list stays until the new
        // one is complete.
        var levels = new SortedList<int, UNQuizLevelTypeManager>();
        foreach (var level in response.Select(record => new UNQuizLevelTypeManager(record, Start)))
            if (level.Number is { } number)
                levels.Add(number, level);
        levelTypesContainer = [.. levels.Values];
    }

    /// <summary>
    /// Both opening requests end here. The first to return sets the flag; setting it again changes
    /// nothing.
    /// </summary>
    void PlayLogoAnim() => logoanim = true;

    [RelayCommand]
    public void StartGame() => chooseLevelPanel = true;

    [RelayCommand]
    public void MoreOfSDGS() => general.openSceneForDeepLink(Texts["un_game_home_learn_about_sdgs_url"]);

    [RelayCommand]
    public void RulesClickHere() => general.openSceneForDeepLink(Texts["un_game_rules_link"]);

    void Start(UNQuizLevelTypeManager level)
    {
        currentUNGameQuestionManager.quizTypeName = level.Name;
        // Not null here: the card calls back only when its number of questions is known. IsLast
        // depends on this value, so it is set before the first question is asked for.
        typeLevelQuestionsAmount = level.Questions!.Value;
        Run(() => StartQuizzEvent(level.Id));
    }

    async Task StartQuizzEvent(string levelId)
    {
        // Comes before the new session is requested, so that an unclaimed bonus of an earlier
        // level is not overtaken by it.
        await Settle(Level);
        if (await Ask(Http.prepareStartQuizEvent(levelId), Asking) is not { } session)
            return;
        // Reached only with a session in hand; after a failure the fields keep their former
        // values.
        sessionGUID = GameStart.IdOf(session);
        isBonusDue = false;
        pointsAmountTmp = "0";
        await GetQuestionOptions(sessionGUID, 1);
    }

    // ---- a question

    async Task GetQuestionOptions(string sessionId, int questionNr)
    {
        // Repeats this very question with the values of this call, not with fields that may have
        // moved on by then.
        void Again() => Run(() => GetQuestionOptions(sessionId, questionNr));
        var response = await Ask(Http.prepareGetQuizzQuestionOptions(sessionId, questionNr), Asking, Again);
        // The player may have left the level meanwhile.
        if (response != null && sessionId == sessionGUID)
            FillQuestionOptions(response, questionNr);
    }

    void FillQuestionOptions(Json response, int questionNr)
    {
        DateTime? Moment(string end) => Days.Moment(response["validityPeriod"][end]["date"], Scene.Time)?.DateTime;
        // Only the span between the two moments counts, not the moments themselves: from 12:00:00
        // to 12:00:30 gives 30 seconds. If either is unreadable the span is null, and the question
        // runs without a clock.
        var limit = Moment("toDate") - Moment("fromDate");
        var panel = currentUNGameQuestionManager;
        // Takes away the verdict of the question before, which stays up until the next one has
        // arrived.
        panel.CloseAllPopUps();
        asked = response;
        mayBeJudged = false;
        currentQuestionNumber = questionNr;
        HasClock = limit != null;
        totalTimeSliderTime = limit?.TotalSeconds ?? 0;
        panel.question = response["desc"];
        panel.questionsActualTotal = $"{questionNr}/{typeLevelQuestionsAmount}";
        panel.optionsContainer.Clear();
        foreach (var option in response["relatedProductOffering"])
            panel.AddOption(option["desc"]);
        quizPanel = true;
        answerQuestionButton = true;
        // Stays false until an option is toggled, so that an answer cannot go out with nothing
        // marked.
        CanAnswer = false;
        nextQuestionButton = false;
        // Runs on its own, so that loading the question ends here and does not last as long as the
        // countdown.
        if (limit is { } time)
            Run(() => TickCountDownSlider(time));
    }

    async Task TickCountDownSlider(TimeSpan limit)
    {
        // The end is reckoned from the device's present time plus the limit, so a device clock
        // that differs from the backend's does no harm.
        var countdown = Clock.RunUntil(Scene.Time.GetUtcNow() + limit, Closed);
        // Shows the full time at once, without waiting for the first change of Left.
        ShowTime();
        if (!await countdown)
            return;
        // What was only marked does not count, and must not look as if it did.
        foreach (var option in currentUNGameQuestionManager.optionsContainer)
            option.IsOn = false;
        // Closes the question before the verdict is there. If sending fails, PutAnswerQuestion
        // brings the answer button back. The -1 stands for no option chosen.
        EndedQuestion();
        await PutAnswerQuestion(sessionGUID, currentQuestionNumber, -1);
    }

    /// <summary>
    /// With a limit of 30 seconds and 12 left, the slider stands at 18. At 5 seconds and below the
    /// time counts as short; the tick is heard there too, but no longer at 0.
    /// </summary>
    void ShowTime()
    {
        var timeSliderTime = Clock.Left.TotalSeconds;
        secLeftTmp = $"{timeSliderTime}";
        timeSlider = Math.Max(0, totalTimeSliderTime - timeSliderTime);
        IsTimeShort = timeSliderTime <= 5;
        if (timeSliderTime is > 0 and <= 5)
            sounds.Play(Effect.Tick);
    }

    public void ToggleValueChanged()
    {
        CanAnswer = true;
        sounds.Play(Effect.Button);
    }

    [RelayCommand]
    Task Answer() => Run(() => PutAnswerQuestion(sessionGUID, currentQuestionNumber, currentUNGameQuestionManager.Chosen));

    async Task PutAnswerQuestion(string sessionId, int questionNr, int selectedOptionIndex)
    {
        // First of all, so that the time cannot run out while the answer is under way and send a
        // second one.
        Clock.Stop();
        var request = Http.preparePutQuizzQuestionOptions(
            sessionId,
            questionNr,
            selectedOptionIndex,
            asked["relatedProductOffering"],
            asked["name"],
            asked["desc"]
        );
        // Trying again keeps the session, question and option of this call, so the repeated answer
        // is the same one.
        var handling = Asking with { TryAgain = () => Run(() => PutAnswerQuestion(sessionId, questionNr, selectedOptionIndex)) };
        var reply = await (IsLast ? KeepLevelAndSend() : Try(request, handling));
        // Only after an earlier try without a verdict is a final reply read this way. The question
        // is closed without a popup or new points, and the level goes on by itself, to the bonus
        // if this was the last question.
        if (mayBeJudged && reply is { IsFinal: true })
        {
            // It was judged the first time, and only the verdict was lost.
            EndedQuestion();
            isBonusDue = IsLast;
            await GetNextQuestionOptions();
            return;
        }
        // Take has already told the player what went wrong when it returns null. A missing reply
        // or one that is not final leaves open whether the answer was judged; a final one settles
        // it.
        if (reply == null || Take(request, reply, handling) is not { } verdict)
        {
            mayBeJudged = reply is not { IsFinal: true };
            // The same answer can be sent again from the screen too, also when the time was up.
            CanAnswer = answerQuestionButton = true;
            nextQuestionButton = false;
            return;
        }
        var panel = currentUNGameQuestionManager;
        var title = verdict["desc"].Text;
        var text = verdict["shortDescription"].Text;
        // An unknown status opens no popup, but the question still ends below and its points are
        // taken over.
        switch (verdict["status"].Text)
        {
            case "correct":
                panel.showCorectPopup(title, text);
                break;
            case "incorrect":
                panel.showInCorectPopup(title, text);
                break;
            case "timeover":
                panel.showTimeOverPopup(title, text);
                break;
        }
        sounds.Play(panel.correctPopup ? Effect.Unlock : Effect.Obstacle);
        // The backend's figure replaces the one shown; nothing is added up here.
        pointsAmountTmp = GeneralFunctions.getStringFromCharacteristicsValueForObject(verdict, "no_of_points");
        EndedQuestion();
        isBonusDue = IsLast;

        // Whatever becomes of its verdict: with the last answer the level is over. That is on the disk before the answer goes out, and
        // nobody may leave the level meanwhile, as little as during the answer.
        async Task<WebReply?> KeepLevelAndSend()
        {
            using var blocking = Requests.Loading.Show();
            Requests.UnderWay.Keep(Level, sessionId, Json.Missing);
            await Requests.UnderWay.Saved();
            return await Try(request, handling);
        }
    }

    /// <summary>
    /// With 10 questions it is true from number 10 on. It reads the question on screen, so it must
    /// be asked before the next one is filled in.
    /// </summary>
    bool IsLast => currentQuestionNumber >= typeLevelQuestionsAmount;

    /// <summary>
    /// Swaps the answer button for the next button. It may run twice for one question, once when
    /// the time is up and once with the verdict, to the same effect.
    /// </summary>
    public void EndedQuestion()
    {
        Clock.Stop();
        answerQuestionButton = false;
        nextQuestionButton = true;
    }

    [RelayCommand]
    public Task GetNextQuestionOptions()
    {
        log.Write(nameof(UNQuizGameController), IsLast ? "Activate bundle" : "next question");
        // Leads on from a closed question, whether called by the button, by a lost verdict, by a
        // retry of the bonus or by closeGame. After the last question it can be repeated until the
        // bonus arrives.
        return Run(() => IsLast ? ActivateBonus(sessionGUID) : GetQuestionOptions(sessionGUID, currentQuestionNumber + 1));
    }

    // ---- after the last one

    Order Bonus =>
        new(new Claim(Level, sessionGUID).Name)
        {
            Claim = new(Level, sessionGUID),
            Resends = true,
            IsRefusalUsual = true,
            Brings = static end => end.Exists,
            AskAgain = Handling.OnlyClose,
        };

    async Task ActivateBonus(string sessionId)
    {
        // The base's Place replaces the AskAgain of Bonus with this retry, so OnlyClose applies
        // just to the claim made in OnClose. On failure the next button stays and can ask again.
        if (await Place(Http.prepareQuizActivateBonus(sessionId), Bonus, again: () => GetNextQuestionOptions()) is not { } end)
            return;
        isBonusDue = false;
        currentUNGameQuestionManager.showQuizFinishedPopup(end["name"], end["desc"], end["status"]);
        sounds.Play(currentUNGameQuestionManager.quizFinishedFailIcon ? Effect.End : Effect.Win);
        // From here on closeGame leads to the quiz's start instead of merely hiding the level.
        playAgainButton = true;
        nextQuestionButton = false;
    }

    [RelayCommand]
    public void closeGame()
    {
        // Leaving during a question must stop the countdown, or it would still send an answer when
        // it ran out.
        Clock.Stop();
        if (playAgainButton)
            navigation.openUnGame();
        else if (isBonusDue)
        {
            // As if they had gone on. When that fails, the next press closes the level.
            isBonusDue = false;
            // IsLast does not depend on the flag just cleared, so this still asks for the bonus.
            GetNextQuestionOptions();
        }
        else
        {
            // Back to what lies under the level. Without the session id, a question still on its
            // way is ignored when it arrives.
            quizPanel = false;
            sessionGUID = "";
        }
    }
}
