/*
 * Ends the customer's stay, by logging out or by closing the account. To close it the customer
 * chooses a listed reason or writes one; each change of choice or text makes the command check
 * again whether it may run. The reason is stripped of unsupported signs and sent, and the finished
 * panel opens when the backend accepts it.
 */
using System.Text.RegularExpressions;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Requesting;

namespace Ovra.SignIn.SettingsScreen;

/// <summary>Logging out, and giving the account up.</summary>
public sealed partial class navManager
{
    /// <summary>The phone forgets the customer: keys, texts, language and pictures.</summary>
    [RelayCommand]
    public void AppLogout()
    {
        // The session is cleared before the sign-in screen opens, so that screen does not start
        // with the old customer's data.
        session.SignOut();
        navigation.openSignIn();
    }

    [ObservableProperty]
    public partial bool OptOutPan { get; set; }

    /// <summary>The account is gone.</summary>
    [ObservableProperty]
    public partial bool OptOutFinishedPan { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<OptOutReason> OptOutReasons { get; private set; } = [];

    [ObservableProperty]
    public partial string OtherReason { get; set; } = "";

    [ObservableProperty]
    public partial bool IsOtherReason { get; private set; }

    [RelayCommand]
    void OpenOptOut() => OptOutPan = true;

    /// <summary>
    /// "Price|Coverage||" gives Price and Coverage, as empty parts are dropped, and then the
    /// free-text answer.
    /// </summary>
    void BuildOptOutReasons()
    {
        var labels = Texts["settings_optout_reasons"]
            .Split('|', StringSplitOptions.RemoveEmptyEntries)
            .Select(label => new OptOutReason(label, isOther: false));
        // The free-text answer has to stay last, because the handler below finds it by position.
        OptOutReasons = [.. labels, new OptOutReason(Texts["settings_optout_reason_other"], isOther: true)];
        // The command cannot see changes inside a reason, so each one has to announce them.
        foreach (var reason in OptOutReasons)
            reason.PropertyChanged += (_, _) =>
            {
                IsOtherReason = OptOutReasons[^1].IsChosen;
                AppOptOutCommand.NotifyCanExecuteChanged();
            };
    }

    /// <summary>
    /// The first chosen reason counts. A listed one gives its label, the free-text one gives what
    /// was typed, and no choice gives an empty text.
    /// </summary>
    string ChosenReason =>
        OptOutReasons.FirstOrDefault(r => r.IsChosen) is { IsOther: false } reason ? reason.Label
        : IsOtherReason ? OtherReason
        : "";

    partial void OnOtherReasonChanged(string value) => optOutReasonsInputFieldValueChanged();

    /// <summary>
    /// Typing can make the reason valid or empty, so the command is checked at each change.
    /// </summary>
    void optOutReasonsInputFieldValueChanged() => AppOptOutCommand.NotifyCanExecuteChanged();

    /// <summary>
    /// Spaces alone are no reason.
    /// </summary>
    bool HasReason => ChosenReason.Trim() != "";

    [RelayCommand(CanExecute = nameof(HasReason))]
    public Task AppOptOut() =>
        Run(async () =>
        {
            // "Too slow, really!" is sent as "Too slow really": signs outside the pattern are
            // removed, not replaced.
            var request = Http.prepareRequestOptOut(OtherSigns().Replace(ChosenReason, ""));
            // A refusal leaves the finished panel closed and the reasons as they were, so the
            // customer can send again.
            OptOutFinishedPan = await Tell(request, Handling.StayRenewing);
        });

    /// <summary>What the backend's notes cannot carry.</summary>
    [GeneratedRegex("[^a-zA-Z0-9 -]")]
    private static partial Regex OtherSigns();
}

/// <summary>One answer to why somebody leaves.</summary>
public sealed partial class OptOutReason(string label, bool isOther) : ObservableObject
{
    public string Label => label;

    /// <summary>The customer says it in own words.</summary>
    public bool IsOther => isOther;

    [ObservableProperty]
    public partial bool IsChosen { get; set; }
}
