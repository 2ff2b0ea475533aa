/*
 * Shows the signed-in customer from what the store holds and refreshes it from the backend when
 * the screen opens. The constructor fills the fields at once, so something can be shown before a
 * reply arrives. A reply is written to the store first and then shown through ShowProfile, which
 * the edit controller also calls after a save. The store is thus the common source of both, and
 * whoever changes it has to call ShowProfile for the change to appear here.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.SignIn.Shared;
using Ovra.Values;

namespace Ovra.SignIn.SettingsScreen;

/// <summary>Who is signed in, and the way to the profile and to the student card.</summary>
public sealed partial class MyAccountController : Screen
{
    readonly PreferenceStore store;
    readonly Analytics analytics;

    public MyAccountController(Scene scene, Requests requests, PreferenceStore store, SplashReader reader, Analytics analytics)
        : base(scene, requests)
    {
        this.store = store;
        this.analytics = analytics;
        Texts = reader.Page("settings");
        LimitReached = reader.getStringFromSplash("privacy", "myAccount_limitreached");
        // Only "show", in any letter case, turns the student card on; any other text leaves it
        // off.
        HasStudentCard = reader
            .getStringFromSplash("StudentCard", "student_card_registration_enable")
            .Equals("show", StringComparison.OrdinalIgnoreCase);
        // The stored number stands until a profile has been read, which then brings its own.
        phoneNumber = PhoneNumbers.Readable(store.Text(Cons.authUserMsisdn));
        ShowProfile();
        // The form closes the panel through this callback when it has finished.
        studentCard = new StudentCardForm(scene, requests, reader) { Finished = closeStudentCardPanel };
    }

    public PageTexts Texts { get; }
    public StudentCardForm studentCard { get; }

    [ObservableProperty]
    public partial string phoneNumber { get; private set; }

    [ObservableProperty]
    public partial string fullName { get; private set; } = "";

    [ObservableProperty]
    public partial string Initial { get; private set; } = "";

    [ObservableProperty]
    public partial string PictureAddress { get; private set; } = "";

    [ObservableProperty]
    public partial int initial_fb_changes { get; private set; }

    [ObservableProperty]
    public partial int remaining_fb_changes { get; private set; }

    /// <summary>The counter has been read.</summary>
    [ObservableProperty]
    public partial bool HasCounter { get; private set; }
    public string LimitReached { get; }

    [ObservableProperty]
    public partial bool IsLimitReached { get; private set; }

    /// <summary>Student cards can be registered here.</summary>
    public bool HasStudentCard { get; }

    [ObservableProperty]
    public partial bool studentCardPanel { get; set; }

    /// <summary>Somebody who has just registered comes here before any other screen has read the name.</summary>
    protected override bool OpensWithScene => store.Text(Cons.localProfileFirstName) == "";

    /// <summary>
    /// Each opening reads the profile again, and the stored values stay visible meanwhile.
    /// </summary>
    protected override void OnOpen() => Run(getYouthProfile);

    async Task getYouthProfile()
    {
        // TryAgain starts this same read from the beginning.
        var handling = new Handling
        {
            Reports = false,
            Resends = true,
            TryAgain = () => Run(getYouthProfile),
        };
        // Without a reply or an existing profile, both the store and the fields keep what they
        // had.
        if (
            await Ask(Http.prepareGetYouthProfile(), handling) is not { } reply
            || new YouthProfile(reply[0]) is not { Exists: true } profile
        )
            return;
        // Has to come before ShowProfile, which takes the name and the picture from the store.
        store.Change(profile.Store);
        phoneNumber = PhoneNumbers.Readable(profile.PhoneNumber);
        ShowProfile();
        // Both counts are needed. If either cannot be read, neither is taken over and HasCounter
        // keeps its value, though the name and picture are already up to date.
        if (Count("initial_fb_changes") is not { } initial || Count("remaining_fb_changes") is not { } remaining)
            return;
        initial_fb_changes = initial;
        remaining_fb_changes = remaining;
        // With 3 initial and 0 remaining changes the limit is reached; with 1 remaining it is not.
        IsLimitReached = remaining == 0;
        // Set last, so that whoever reacts to it finds the numbers and the limit already in place.
        HasCounter = true;

        // Null stands for a count that could not be read, which keeps it apart from a real 0.
        int? Count(string name) => Figures.ReadWhole(profile[name]["value"]);
    }

    /// <summary>Shows what is stored of the customer.</summary>
    public void ShowProfile()
    {
        var first = store.Text(Cons.localProfileFirstName);
        // Trim removes the space left by a missing part: "Ana" with no last name gives "Ana", and
        // two empty names give an empty text.
        fullName = $"{first} {store.Text(Cons.localProfileLastName)}".Trim();
        Initial = GeneralFunctions.Initial(first);
        PictureAddress = store.Text(Cons.localProfilePicUrl);
    }

    [RelayCommand]
    public void openStudentCardPanel()
    {
        // Tracked at each opening through this command; setting studentCardPanel directly would go
        // unnoticed.
        analytics.Track("EventsScene", "EventType", "Student_Card");
        studentCardPanel = true;
    }

    [RelayCommand]
    public void closeStudentCardPanel() => studentCardPanel = false;
}
