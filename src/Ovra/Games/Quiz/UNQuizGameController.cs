using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;
using Ovra.Foundation.Texts;

namespace Ovra.Games.Quiz;

/// <summary>The quiz: a level, its questions against the clock, and a bonus. Questions, verdicts and points are the backend's.</summary>
public sealed partial class UNQuizGameController : Screen
{
    // A level does not outlive its scene, so an expired sign-in must not have that read again.
    static readonly Handling Asking = new()
    {
        Renews = Renewal.OnEvery401,
        Resends = true,
        Reports = false,
    };

    readonly GeneralFunctions general;
    readonly SceneTransitioner navigation;
    readonly Sounds sounds;
    readonly DebugLog log;
    string sessionGUID = "";
    Json asked = Json.Missing;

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

    [ObservableProperty]
    public partial bool quizPanel { get; private set; }

    [ObservableProperty]
    public partial int currentQuestionNumber { get; private set; }

    [ObservableProperty]
    public partial int typeLevelQuestionsAmount { get; private set; }

    [ObservableProperty]
    public partial string pointsAmountTmp { get; private set; } = "";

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

    protected override bool OnBack()
    {
        if (quizPanel)
            closeGame();
        else if (chooseLevelPanel)
            chooseLevelPanel = false;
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
        if (response != null)
            AddQuizTypes(response);
    }

    [RelayCommand]
    Task ReadLevelsAgain() => Run(GetQuizTypes);

    /// <exception cref="ArgumentException">Two levels have the same number.</exception>
    void AddQuizTypes(Json response)
    {
        var levels = new SortedList<int, UNQuizLevelTypeManager>();
        foreach (var level in response.Select(record => new UNQuizLevelTypeManager(record, Start)))
            levels.Add(level.Number, level);
        levelTypesContainer = [.. levels.Values];
    }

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
        typeLevelQuestionsAmount = level.Questions!.Value;
        Run(() => StartQuizzEvent(level.Id));
    }

    async Task StartQuizzEvent(string levelId)
    {
        if (await Ask(Http.prepareStartQuizEvent(levelId), Asking) is not { } session)
            return;
        sessionGUID = session["id"][0]["value"];
        pointsAmountTmp = "0";
        await GetQuestionOptions(sessionGUID, 1);
    }

    // ---- a question

    async Task GetQuestionOptions(string sessionId, int questionNr)
    {
        if (await Ask(Http.prepareGetQuizzQuestionOptions(sessionId, questionNr), Asking) is { } response)
            FillQuestionOptions(response, questionNr);
    }

    void FillQuestionOptions(Json response, int questionNr)
    {
        DateTimeOffset Moment(string end) =>
            DateTimeOffset.Parse(response["validityPeriod"][end]["date"], CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal);
        var limit = Moment("toDate") - Moment("fromDate");
        var panel = currentUNGameQuestionManager;
        panel.CloseAllPopUps();
        asked = response;
        currentQuestionNumber = questionNr;
        totalTimeSliderTime = limit.TotalSeconds;
        panel.question = response["desc"];
        panel.questionsActualTotal = $"{questionNr}/{typeLevelQuestionsAmount}";
        panel.optionsContainer.Clear();
        foreach (var option in response["relatedProductOffering"])
            panel.AddOption(option["desc"]);
        quizPanel = true;
        answerQuestionButton = true;
        CanAnswer = false;
        nextQuestionButton = false;
        Run(() => TickCountDownSlider(limit));
    }

    async Task TickCountDownSlider(TimeSpan limit)
    {
        var countdown = Clock.RunUntil(Scene.Time.GetUtcNow() + limit, Closed);
        ShowTime();
        if (!await countdown)
            return;
        // What was only marked does not count, and must not look as if it did.
        foreach (var option in currentUNGameQuestionManager.optionsContainer)
            option.IsOn = false;
        EndedQuestion();
        await PutAnswerQuestion(sessionGUID, currentQuestionNumber, -1);
    }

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
        Clock.Stop();
        var request = Http.preparePutQuizzQuestionOptions(
            sessionId,
            questionNr,
            selectedOptionIndex,
            asked["relatedProductOffering"],
            asked["name"],
            asked["desc"]
        );
        if (await Ask(request, Asking) is not { } verdict)
            return;
        var panel = currentUNGameQuestionManager;
        var title = verdict["desc"].Text;
        var text = verdict["shortDescription"].Text;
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
        pointsAmountTmp = GeneralFunctions.getStringFromCharacteristicsValueForObject(verdict, "no_of_points");
        EndedQuestion();
    }

    public void EndedQuestion()
    {
        Clock.Stop();
        answerQuestionButton = false;
        nextQuestionButton = true;
    }

    [RelayCommand]
    public Task GetNextQuestionOptions()
    {
        var isLast = currentQuestionNumber >= typeLevelQuestionsAmount;
        log.Write(nameof(UNQuizGameController), isLast ? "Activate bundle" : "next question");
        return Run(() => isLast ? ActivateBonus(sessionGUID) : GetQuestionOptions(sessionGUID, currentQuestionNumber + 1));
    }

    // ---- after the last one

    async Task ActivateBonus(string sessionId)
    {
        // A level has one bonus, so claiming it again does no harm; reading the scene again would lose it.
        if (
            await Ask(
                Http.prepareQuizActivateBonus(sessionId),
                Asking with
                {
                    Order = "quiz " + sessionId,
                    TryAgain = () => GetNextQuestionOptions(),
                }
            )
            is not { } end
        )
            return;
        currentUNGameQuestionManager.showQuizFinishedPopup(end["name"], end["desc"], end["status"]);
        sounds.Play(currentUNGameQuestionManager.quizFinishedFailIcon ? Effect.End : Effect.Win);
        playAgainButton = true;
        nextQuestionButton = false;
    }

    [RelayCommand]
    public void closeGame()
    {
        Clock.Stop();
        if (playAgainButton)
            navigation.openUnGame();
        else
            quizPanel = false;
    }
}
