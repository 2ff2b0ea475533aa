/*
 * Counts down the life of a sent PIN, offers another when it runs out, and checks the one that was
 * typed or came by SMS. StartCountdown notes the time, and PinValidityTimer works out what is left
 * from it until zero. ValidoPin stores the PIN, then SendPin sends it and goes on to
 * checkIfUserAlreadyRegistered. IsValidating keeps a second check from starting while one is under
 * way.
 */
using System.Text.RegularExpressions;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Requesting;
using Ovra.Platform;

namespace Ovra.SignIn;

/// <summary>The countdown, the resend and the check of the PIN.</summary>
public sealed partial class ValidatePin
{
    const int PinLength = 5;

    /// <summary>When the code was sent, on a clock that nobody can set.</summary>
    long sentAt;
    /// <summary>
    /// Keeps two timers from running at once. It starts out completed, so the first StartCountdown
    /// passes the test.
    /// </summary>
    Task countdown = Task.CompletedTask;

    /// <summary>
    /// The life of a code in seconds. With 0 the timer ends on its first pass and offers the resend
    /// at once.
    /// </summary>
    [ObservableProperty]
    public partial int pinValidityTime { get; private set; }

    [ObservableProperty]
    public partial int counterValue { get; private set; }

    /// <summary>What is left of the time, as part of a circle.</summary>
    [ObservableProperty]
    public partial double SweepAngle { get; private set; }

    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(ValidoPinCommand))]
    public partial string inputiPIN { get; set; } = "";

    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(ValidoPinCommand))]
    public partial bool IsValidating { get; private set; }

    [ObservableProperty]
    public partial bool resendPinBtn { get; private set; }

    [ObservableProperty]
    public partial string pinErrorTv { get; private set; } = "";

    [ObservableProperty]
    public partial bool pinNotValidPanel { get; set; }

    [ObservableProperty]
    public partial string PinNotValidText { get; private set; } = "";

    /// <summary>The PIN was right.</summary>
    [ObservableProperty]
    public partial bool successBall { get; private set; }

    [ObservableProperty]
    public partial bool loadingCircle { get; private set; }

    void StartCountdown()
    {
        // Renewed even while a timer runs: that loop reads it again on its next pass and counts
        // from the new time.
        sentAt = Scene.Time.GetTimestamp();
        if (countdown.IsCompleted)
            countdown = Run(PinValidityTimer);
    }

    async Task PinValidityTimer()
    {
        while (true)
        {
            // Worked out from the elapsed time on each pass, so late wake-ups do not add up. With
            // 60 seconds of validity and 14.3 gone, 45.7 are left: the counter shows 46 and the
            // angle is 276.
            var left = pinValidityTime - Scene.Time.GetElapsedTime(sentAt).TotalSeconds;
            counterValue = Math.Max(0, (int)Math.Ceiling(left));
            // Without the test for 0 the division would give NaN.
            SweepAngle = pinValidityTime == 0 ? 0 : 360.0 * counterValue / pinValidityTime;
            resendPinBtn = counterValue == 0;
            if (resendPinBtn)
                return;
            // The last wait is shorter: with 0.4 seconds left it waits only that long, so the
            // resend is not offered late.
            await Wait(Math.Min(1, left));
        }
    }

    [RelayCommand]
    public Task resendPin() => Run(ResendSendMsisdnGetPin);

    async Task ResendSendMsisdnGetPin()
    {
        var request = Http.prepareSendMsisdnGetPin();
        loadingCircle = true;
        try
        {
            // Leaving here or on a refusal skips the lines after the finally block, so the typed
            // PIN and the countdown stay as they were.
            if (await Try(request, new Handling { Blocks = false, TryAgain = () => resendPinCommand.Execute(null) }) is not { } reply)
                return;
            if (!reply.IsSuccess)
            {
                Refused(request, reply, Handling.Stay with { Reports = false });
                return;
            }
        }
        finally
        {
            loadingCircle = false;
        }
        inputiPIN = pinErrorTv = ""; // the former code is no longer good
        resendPinBtn = false;
        StartCountdown();
    }

    void OnSMSReceived(string sender, string text)
    {
        // Only the first web address in the message is tried; a message without one is ignored.
        if (WebAddress().Match(text) is { Success: true } address)
            HandlePinUrl(address.Value);
    }

    void HandlePinUrl(string url)
    {
        // An address that ends in /12345 gives 12345; one that ends in a slash gives an empty
        // text, which the length test drops.
        var pin = url[(url.LastIndexOf('/') + 1)..];
        // A received code needs exactly five characters, while ValidoPin accepts a typed one from
        // four.
        if (pin.Length != PinLength || IsValidating || IsRegistering)
            return;
        inputiPIN = pin;
        ValidoPinCommand.Execute(null);
    }

    /// <summary>Whatever goes wrong, the typed PIN stays. No token is sent, so a 401 is a refusal like any other.</summary>
    static readonly Handling Answering = Handling.StaySignedOut with { Blocks = false };

    bool CanValidate => !IsValidating;

    [RelayCommand(CanExecute = nameof(CanValidate))]
    public Task ValidoPin() =>
        Run(async () =>
        {
            if (inputiPIN.Length <= 3)
            {
                pinErrorTv = Texts["pin_verification_short_pin"];
                return;
            }
            // Stored before sending, because SendPin reads it back from the store for the login
            // check.
            store.Set(Cons.authUserPIN, inputiPIN);
            ClosePanels();
            pinErrorTv = "";
            IsValidating = loadingCircle = true;
            try
            {
                await SendPin();
            }
            finally
            {
                // Runs on failure too; otherwise CanValidate would stay false and the command
                // disabled.
                IsValidating = loadingCircle = false;
            }
        });

    async Task SendPin()
    {
        if (await Try(Http.prepareSendPin(), Answering) is not { } reply)
            return;
        if (reply.IsSuccess)
        {
            successBall = true;
            // Uses the stored PIN, since the field can be edited while the reply is awaited.
            await checkIfUserAlreadyRegistered(store.Text(Cons.authUserPIN), "");
            return;
        }
        // Only another code can help, and there is room for it.
        if (reply.IsFinal)
            inputiPIN = "";
        // This code opens a panel with the backend's message, in addition to the error line set
        // below for each refusal.
        if (reply.ErrorCode == "13")
        {
            PinNotValidText = reply.Message;
            pinNotValidPanel = true;
        }
        pinErrorTv = Reason(reply);
    }

    /// <summary>
    /// The path part excludes blanks, so the match stops where the next word of the message begins.
    /// </summary>
    [GeneratedRegex(@"https?:\/\/(?:www\.)?[-a-zA-Z0-9@:%._\+~#=]{1,256}\.[a-zA-Z0-9()]{1,6}\b(?:[-a-zA-Z0-9()@:%_\+.~#?&\/=]*)")]
    private static partial Regex WebAddress();
}
