using System.Diagnostics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.Layout;
using Avalonia.Threading;
using Ovra.Engine;
using Ovra.Operator;

namespace Ovra.Desktop;

/// <summary>A window like a phone's screen, and the phone that text messages arrive on.</summary>
sealed partial class PhoneWindow : Window
{
    const double RoomForBoth = 740;
    readonly PhoneMessages messages;
    MessagesPhone? phone;
    long left = Stopwatch.GetTimestamp();

    public PhoneWindow(OvraApp app, LocalOperator? local)
    {
        InitializeComponent();
        Screen.Child = new AppView(app);
        app.Stage.Frames.Attach(this);
        app.Stage.Left += (_, _) => left = Stopwatch.GetTimestamp();
        app.Stage.Opened += scene => TimeFirstFrame(app, scene);
        messages = new PhoneMessages(app.Device, PutPhoneAway);
        app.Device.Links.LinkActivated += _ => PutPhoneAway();
        // Before the app hears of the key: the phone lies on top.
        AddHandler(KeyDownEvent, (_, e) =>
        {
            if (e.Key != Key.Escape || !Scrim.IsVisible) return;
            e.Handled = true;
            PutPhoneAway();
        }, RoutingStrategies.Tunnel);
        Scrim.PointerPressed += (_, _) => PutPhoneAway();
        if (local != null)
            local.SmsSent += (number, sender, text) => Dispatcher.UIThread.Post(() =>
            {
                messages.Arrived(number, sender, text);
                Place();
                phone?.ShowNewest();
            });
    }

    /// <summary>The customer sees a screen that has just opened.</summary>
    public event Action? ScreenDrawn;

    /// <summary>Tells the log when a screen has really been drawn.</summary>
    async void TimeFirstFrame(OvraApp app, Scene scene)
    {
        var began = left;
        var drawn = await Drawing.Done(this);
        if (app.Stage.Current != scene) return; // only passed through
        app.Log.Write("Frame", $"{scene.Name} drawn after {Stopwatch.GetElapsedTime(began, drawn).TotalMilliseconds:0} ms");
        ScreenDrawn?.Invoke();
    }

    protected override void OnSizeChanged(SizeChangedEventArgs e)
    {
        base.OnSizeChanged(e);
        Place();
    }

    void PutPhoneAway()
    {
        messages.Seen();
        Place();
    }

    /// <summary>The phone lies beside the app where there is room, and over it while something new has come.</summary>
    void Place()
    {
        var beside = Bounds.Width >= RoomForBoth;
        Scrim.IsVisible = !beside && messages.HasNew;
        if (Screen.Child is AppView app) app.IsCovered = Scrim.IsVisible;
        Screen.Margin = beside ? new Thickness(0, 0, 350, 0) : default;
        if (phone == null)
        {
            if (!beside && !messages.HasNew) return;
            phone = new MessagesPhone { DataContext = messages };
            phone.Closed += PutPhoneAway;
            Room.Children.Add(phone);
        }
        phone.IsVisible = beside || messages.HasNew;
        phone.HorizontalAlignment = beside ? HorizontalAlignment.Right : HorizontalAlignment.Center;
        phone.Margin = beside ? new Thickness(0, 0, 12, 0) : default;
    }
}
