/*
 * Fetches the customer's invitation code, stores it for the next visit, and lets it be copied or
 * shared. Opening the screen starts the request, and a stored code can be used meanwhile. With no
 * code, IsAsking decides whether the screen is waiting or has to say that the code is missing.
 * Sharing and copying both put the code on the clipboard and can end in TellCopied, whose notice
 * removes itself.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Share;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Invite;

/// <summary>The customer's own code, to copy and to send to friends.</summary>
public sealed partial class RefferalInviteFriend(
    Scene scene,
    Requests requests,
    SplashReader reader,
    PreferenceStore store,
    Device device,
    ShareSheet share
) : Screen(scene, requests)
{
    /// <summary>
    /// Numbers the notices, so that a removal can tell whether a newer one has taken over.
    /// </summary>
    int copies;

    public PageTexts Texts { get; } = reader.Page("referral");

    /// <summary>The code of an earlier visit until this one's arrives; "" while none is known.</summary>
    [
        ObservableProperty,
        NotifyPropertyChangedFor(nameof(IsWaiting), nameof(IsMissing)),
        NotifyCanExecuteChangedFor(nameof(ShareReferalCodeCommand), nameof(CopyCommand))
    ]
    public partial string referralCode { get; private set; } = store.Text(Cons.loggedInUserReferalCode);

    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsWaiting), nameof(IsMissing))]
    public partial bool IsAsking { get; private set; }
    public bool IsWaiting => referralCode == "" && IsAsking;
    public bool IsMissing => referralCode == "" && !IsAsking;

    [ObservableProperty]
    public partial bool codeCopied { get; private set; }

    protected override void OnOpen() => GetReferallCodeCommand.Execute(null);

    [RelayCommand]
    public Task GetReferallCode() =>
        Run(async () =>
        {
            IsAsking = true;
            try
            {
                await AskForCode();
            }
            finally
            {
                // Runs on failure too; otherwise a screen without a code would wait for ever.
                IsAsking = false;
            }
        });

    async Task AskForCode()
    {
        var request = Http.prepareGetReferalCode();
        // Trying again reads the whole screen: its friends may have failed too.
        var handling = new Handling { Blocks = false, Reports = false };
        // No reply and a 401 both end here without a report from this method; other failures go on
        // to Refused.
        if (await Try(request, handling) is not { Status: not 401 } reply)
            return;
        if (!reply.IsSuccess)
            Refused(request, reply, handling);
        else if (reply.Body["id"][0]["value"].Text is { Length: > 0 } code)
            store.Set(Cons.loggedInUserReferalCode, referralCode = code);
        else
            Requests.Unreadable(Scene, request, reply, handling);
    }

    bool HasCode => referralCode != "";

    [RelayCommand(CanExecute = nameof(HasCode))]
    public Task ShareReferalCode() =>
        Run(async () =>
        {
            share.ShareText(Texts["referral_share_code_text"].Replace("{0}", referralCode));
            await device.Clipboard.SetText(referralCode);
            // Not awaited: the command would stay busy, and so disabled, until the sheet is put
            // away.
            _ = Run(TellAfterSharing);
        });

    /// <summary>The sheet lies over this screen and its messages. Who copies the whole invitation there is told so there.</summary>
    async Task TellAfterSharing()
    {
        // Closing the screen ends the wait, so no notice follows it.
        await share.PutAway.WaitAsync(Closed);
        if (share.Done == "")
            TellCopied();
    }

    [RelayCommand(CanExecute = nameof(HasCode))]
    Task Copy() =>
        Run(async () =>
        {
            await device.Clipboard.SetText(referralCode);
            TellCopied();
        });

    void TellCopied()
    {
        codeCopied = true;
        _ = Run(removeCopiedPanel);
    }

    async Task removeCopiedPanel()
    {
        // Copies at 0 and 1 seconds: the first wakes at 2, finds copies at 2 instead of its own 1
        // and leaves the notice; the second removes it at 3.
        var mine = ++copies;
        await Wait(2);
        if (mine == copies)
            codeCopied = false;
    }
}
