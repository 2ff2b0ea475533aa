using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Platform;
using Ovra.SignIn.Shared;

namespace Ovra.SignIn;

/// <summary>The ways to an account for a number that has none, up to the code of the friend who invited the customer.</summary>
public sealed partial class ValidatePin
{
    [ObservableProperty]
    public partial bool connectToChannelsPanel { get; set; }

    [ObservableProperty]
    public partial bool TermsAndConds { get; set; }

    [ObservableProperty]
    public partial bool PrivacyStatement { get; set; }

    [ObservableProperty]
    public partial bool studentCardPanel { get; set; }

    [ObservableProperty]
    public partial bool idCardPanel { get; set; }

    [ObservableProperty]
    public partial bool notYouthPanel { get; set; }

    [ObservableProperty]
    public partial string notYouthTv { get; private set; } = "";

    public StudentCardForm StudentCard => studentCard;
    public IdCardForm IdCard => idCard;

    /// <summary>Student cards can be registered here.</summary>
    public bool studentCardBtn { get; } =
        reader.getStringFromSplash("StudentCard", "student_card_registration_enable").Equals("show", StringComparison.OrdinalIgnoreCase);

    /// <summary>The number has been proved: a code that comes now is for something else, and the forms still need the right one.</summary>
    bool IsRegistering => connectToChannelsPanel || idCardPanel || TermsAndConds || PrivacyStatement || session.IsSignedIn;

    void PrepareForms()
    {
        studentCard.Registered = SignInStudent;
        studentCard.Finished = LeaveStudentCard;
        idCard.NotYouth = message =>
        {
            resetAllPanels();
            notYouthTv = message;
            notYouthPanel = true;
        };
    }

    public void connectToFb() => connectToChannelsPanel = true;

    [RelayCommand]
    public void openTermsAndCondititons()
    {
        connectToChannelsPanel = false;
        TermsAndConds = true;
    }

    [RelayCommand]
    public void closeTermsAndCondititons()
    {
        TermsAndConds = false;
        connectToChannelsPanel = true;
    }

    [RelayCommand]
    public void openPrivacyStatement()
    {
        connectToChannelsPanel = false;
        PrivacyStatement = true;
    }

    [RelayCommand]
    public void closePrivacyStatement()
    {
        PrivacyStatement = false;
        connectToChannelsPanel = true;
    }

    [RelayCommand]
    public void openStudentCardPanel() => studentCardPanel = true;

    public void closeStudentCardPanel() => studentCardPanel = false;

    [RelayCommand]
    public void openIdCardPanel() => idCardPanel = true;

    public void closeIdCardPanel() => idCardPanel = false;

    public void resetAllPanels()
    {
        referalPanel = notYouthPanel = connectToChannelsPanel = false;
        pinErrorTv = "";
    }

    // ---- student card

    /// <summary>Who has just registered.</summary>
    string newcomer = "";

    bool SignInStudent(Json reply)
    {
        if (Value(reply, "token") == "")
            return false;
        session.SignIn(keys => StoreSession(keys, reply, "token"));
        newcomer = studentCard.studentName;
        if (AsksForFriend)
            FriendQuestion.Keep(Requests.UnderWay, newcomer);
        connectToChannelsPanel = false;
        RunTaskAfterDelay(4, LeaveStudentCard);
        return true;
    }

    /// <summary>After a while, or as soon as the customer has read that it worked.</summary>
    void LeaveStudentCard()
    {
        if (!studentCardPanel)
            return;
        studentCard.informationPopUp = false;
        closeStudentCardPanel();
        if (AsksForFriend)
            referalPanel = true;
        else
            navigation.openMainMenu();
    }

    bool AsksForFriend => !reader.getStringFromSplashConfig("allow_only_korvanet").Equals("false", StringComparison.OrdinalIgnoreCase);

    // ---- the friend's code

    [ObservableProperty]
    public partial bool referalPanel { get; set; }

    [ObservableProperty]
    public partial string inputiReferal { get; set; } = "";

    /// <summary>
    /// What the backend says against the code. It stays while another is typed: without it the buttons would move, and have to stand
    /// still again before they take the Enter key.
    /// </summary>
    [ObservableProperty]
    public partial string ReferralError { get; private set; } = "";

    /// <summary>The code was refused when it came a second time: the first may have counted, though its answer got lost.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(ReferralSkipText), nameof(ReferralButtonText))]
    public partial bool MayHaveCounted { get; private set; }
    public string ReferralSkipText => Texts[MayHaveCounted ? "referral_go_on" : "referral_skip"];
    public string ReferralButtonText => Texts[MayHaveCounted ? "referral_again" : "referral_button"];

    [RelayCommand]
    public Task validoReferal() =>
        Run(async () =>
        {
            store.Set(Cons.ReferalCodeReceived, inputiReferal);
            if (inputiReferal == "")
                skipReferal();
            else
                await getReferalValidation();
        });

    [RelayCommand]
    public void skipReferal()
    {
        FriendQuestion.Forget(Requests.UnderWay);
        navigation.openScene(SceneNames.welcomeScreen, new WelcomeOpening(newcomer));
    }

    bool isAnswerLost;

    async Task getReferalValidation()
    {
        var request = Http.prepareGetReferalValidation();
        ReferralError = "";
        loadingCircle = true;
        try
        {
            var order = new Order("friend's code")
            {
                Blocks = false,
                Resends = true,
                AskAgain = () => validoReferalCommand.Execute(null),
            };
            var result = await TryPlace(request, order);
            if (result.IsDone)
                skipReferal();
            isAnswerLost |= result.End == OrderEnd.Unknown;
            if (result.Refusal is not { } reply)
                return;
            MayHaveCounted = isAnswerLost;
            ReferralError = Reason(reply);
            Requests.Report(Scene, request, reply);
        }
        finally
        {
            loadingCircle = false;
        }
    }
}

/// <summary>
/// The question for a friend's code is asked once, so it waits for its answer also when the window closes: the next start opens this
/// screen with it.
/// </summary>
public sealed record FriendQuestion(string FirstName)
{
    const string Kind = "friend";

    public static FriendQuestion? In(UnderWay underWay) =>
        underWay.Of(Kind) is [var question, ..] ? new FriendQuestion(question.Content["firstName"]) : null;

    public static void Keep(UnderWay underWay, string firstName) => underWay.Keep(Kind, "", Json.Object(("firstName", firstName)));

    public static void Forget(UnderWay underWay) => underWay.Forget(Kind, "");
}

/// <summary>Whom the welcome screen greets.</summary>
public sealed record WelcomeOpening(string FirstName);
