/*
 * Leads a new member from the closed gift box to the rewards. Opening the screen asks for the
 * coins, the gifts and the interests side by side; openGift then asks for the gift again,
 * activates it and fills the same three texts with the outcome. Continue waits for the interests
 * and either shows their chips or goes straight to the rewards. The chips write their choice into
 * the Json that userPreferences holds, and saving picks the chosen ones from there.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Loyalty.Gift;

/// <summary>A new member's first visit: the gift, then the question for their interests.</summary>
public sealed partial class RewardGiftController(
    Scene scene,
    Requests requests,
    SplashReader reader,
    SceneTransitioner navigation,
    Sounds sounds
) : Screen(scene, requests)
{
    const int MostChips = 6;

    static readonly Handling Usual = new() { AfterRefusal = Handling.OnlyClose };

    /// <summary>
    /// The interests as the backend sent them. The chips change the "status" of these same entries,
    /// which is how a choice reaches the request.
    /// </summary>
    Json userPreferences = Json.Missing;
    /// <summary>
    /// Kept so that Continue can wait for the reading that OnOpen started; complete from the start,
    /// so waiting is harmless before that.
    /// </summary>
    Task interestsRead = Task.CompletedTask;

    public PageTexts Texts { get; } = reader.Page("more");

    [ObservableProperty]
    public partial string Title { get; private set; } = "";

    [ObservableProperty]
    public partial string Description { get; private set; } = "";

    [ObservableProperty]
    public partial string Info { get; private set; } = "";

    [ObservableProperty]
    public partial bool IsOpened { get; private set; }

    /// <summary>Something has come out of the box.</summary>
    [ObservableProperty]
    public partial bool HasGift { get; private set; }

    [ObservableProperty]
    public partial bool IsAsking { get; private set; }

    [ObservableProperty]
    public partial IReadOnlyList<RewardPreferencesManager> Chips { get; private set; } = [];
    public Prompt preferencesSubmitedSuccesfullyPanel { get; } = new();

    protected override void OnOpen()
    {
        Title = Texts["more_welcome_tittle"];
        Description = Texts["more_welcome_description"];
        Run(getRewardProfile);
        Run(getGift);
        interestsRead = Run(getPreferences);
    }

    [RelayCommand]
    public void goToReward() => navigation.openReward();

    // ---- the gift

    async Task getRewardProfile()
    {
        // IsOpened is looked at after the answer has come: if the box was opened meanwhile, Info
        // belongs to the gift and a late profile must not overwrite it.
        if (await Ask(Http.prepareRewardGetUserProfile(), LoyaltyAccount.Reading) is not { } record || IsOpened)
            return;
        var coins = new LoyaltyAccount(record).Coins;
        Info = coins != "" ? Texts.Fill("more_welcome_coins", coins) : "";
    }

    /// <summary>Only to tell early when gifts cannot be had.</summary>
    Task getGift() => Tell(Http.prepareRewardGetGift(), Usual with { Blocks = false });

    [RelayCommand]
    public Task openGift() => Run(requestOpenGift);

    /// <summary>
    /// Runs in three steps: ask for the gifts, activate the first, then show it. A failure in
    /// either request leaves IsOpened false, so the customer can tap the box again.
    /// </summary>
    async Task requestOpenGift()
    {
        if (IsOpened || await Ask(Http.prepareRewardGetGift(), Usual with { Resends = true }) is not { } gifts)
            return;
        if (gifts[0] is not { Exists: true } gift)
        {
            // An empty answer also counts as opened, so a further tap asks for nothing. HasGift
            // stays false, which tells this case from a real gift.
            IsOpened = true;
            Title = Texts["more_welcome_no_gift_title"];
            Description = Texts["more_welcome_no_gift"];
            Info = "";
            return;
        }
        // The box opens only on a gift that is on the line.
        if (await RewardActivateProduct(gift) == null)
            return;
        IsOpened = true;
        HasGift = true;
        Title = Texts["more_welcome_bonus_tittle"];
        Description = Texts.Fill("more_welcome_bonus_data", gift["name"]);
        // A gift without an end date gives "" here, and then the line about validity is left
        // empty.
        var until = Days.Shown(gift["parts"]["productOffering"][0]["toDate"]["date"]);
        Info = until != "" ? Texts.Fill("more_welcome_validity", until) : "";
        sounds.Play(Effect.Unlock);
    }

    Task<Json?> RewardActivateProduct(Json product) =>
        Place(
            Http.prepareRewardActivateProduct(product),
            new Order("welcome gift") { SeenAt = Whereabouts.Balance, AfterRefusal = Handling.OnlyClose }
        );

    // ---- the interests

    async Task getPreferences()
    {
        // When this fails, Chips stays empty and Continue passes over the question.
        if (await Ask(Http.prepareRewardGetPreferences(), Usual with { Blocks = false }) is not { } found)
            return;
        userPreferences = found[0]["relatedPreference"];
        // The list is built here and now, so each shown interest is set to "inactive" before the
        // customer can choose. Each chip gets the command's notifier, because HasChosen depends on
        // the chips and the button would otherwise not follow them.
        Chips =
        [
            .. userPreferences
                .Take(MostChips)
                .Select(interest => new RewardPreferencesManager(interest, requestSaveUpdatePreferencesCommand.NotifyCanExecuteChanged)),
        ];
    }

    /// <summary>Without interests there is nothing to ask.</summary>
    [RelayCommand]
    async Task Continue()
    {
        // Without this wait, a quick tap would find Chips still empty and take a slow answer for
        // no interests at all.
        await interestsRead;
        // The screen may have closed during the wait; going on would then navigate from a screen
        // the customer has left.
        if (Closed.IsCancellationRequested)
            return;
        if (Chips.Count > 0)
            goToPreferences();
        else
            goToReward();
    }

    void goToPreferences() => IsAsking = true;

    bool HasChosen => Chips.Any(chip => chip.isActive);

    // Copies: the request blanks their names, and a refused one may be sent again.
    [RelayCommand(CanExecute = nameof(HasChosen))]
    public Task requestSaveUpdatePreferences() =>
        Run(() => submitPreferences(Json.Array(userPreferences.Where(i => i["status"] == "active").Select(i => i.Copy()))));

    /// <summary>
    /// The confirmation comes only after the backend has accepted; otherwise the question stays,
    /// with the chips as they were chosen.
    /// </summary>
    async Task submitPreferences(Json requestedPreferences)
    {
        if (await Tell(Http.prepareRewardSubmitPreferences(requestedPreferences), Handling.Stay))
            showSubmitedPreferencesPopUp();
    }

    void showSubmitedPreferencesPopUp()
    {
        preferencesSubmitedSuccesfullyPanel.Tell(
            Texts["more_survey_confirmation"],
            Texts["more_survey_confirmation_description"],
            Texts["more_ok"],
            goToReward
        );
        // The customer gets to the rewards without touching the prompt too: its button and this
        // delay lead to the same place.
        RunTaskAfterDelay(2, goToReward);
    }
}

/// <summary>The chip of one interest. It starts unchosen, whatever the backend had.</summary>
public sealed partial class RewardPreferencesManager : ObservableObject
{
    /// <summary>
    /// Shared with the controller's userPreferences, not a copy of it: what is written here is what
    /// gets sent.
    /// </summary>
    readonly Json interest;
    readonly Action changed;

    public RewardPreferencesManager(Json interest, Action changed)
    {
        this.interest = interest;
        this.changed = changed;
        interest["status"] = "inactive";
    }

    /// <summary>Interests come without pictures: those that we know get a sticker of their own.</summary>
    public string Art =>
        interest["id"][0]["value"].Text switch
        {
            "food" => "S.Pizza",
            "line" => "S.Bolt",
            "fun" => "S.Popcorn",
            "music" => "S.Headphones",
            "books" => "S.Book",
            "tech" => "S.Watch",
            _ => "S.Star",
        };
    public string preferenceName => interest["name"];

    [ObservableProperty]
    public partial bool isActive { get; private set; }

    [RelayCommand]
    public void changePreferenceStatus()
    {
        isActive = !isActive;
        interest["status"] = isActive ? "active" : "inactive";
        // Comes last, since it makes the command ask HasChosen again, which reads the new
        // isActive.
        changed();
    }
}
