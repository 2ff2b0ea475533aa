using System.Diagnostics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.Layout;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Threading;
using Avalonia.VisualTree;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Operator;

namespace Ovra.Desktop;

/// <summary>A window like a phone's screen, and the phone that text messages arrive on.</summary>
sealed partial class PhoneWindow : Window
{
    const double RoomForBoth = 740;
    readonly PhoneMessages messages;
    readonly bool hasPhone;
    MessagesPhone? phone;

    /// <summary>The phone lies over the app, or beside it where there is room.</summary>
    bool isOut;

    /// <summary>What had the keyboard last in the app.</summary>
    IInputElement? typedInto;
    long left = Stopwatch.GetTimestamp();

    public PhoneWindow(OvraApp app, LocalOperator? local)
    {
        InitializeComponent();
        FitScreen();
        Screen.Child = new AppView(app);
        SymbolNames.Give(Room, app.Texts);
        app.Stage.Frames.Attach(this);
        app.Stage.Left += (_, _) => left = Stopwatch.GetTimestamp();
        app.Stage.Opened += scene => TimeFirstFrame(app, scene);
        hasPhone = local != null;
        messages = new PhoneMessages(app.Device, app.Texts.Page("device"), app.Stage.Time, Uncover);
        app.Device.Links.LinkActivated += _ => Uncover();
        // Before the app hears of the key: the phone lies on top.
        AddHandler(
            KeyDownEvent,
            (_, e) =>
            {
                if (!Scrim.IsVisible || e.Key != Key.Escape && IsInPhone(e.Source))
                    return;
                e.Handled = true;
                if (e.Key == Key.Escape)
                    PutPhoneAway();
            },
            RoutingStrategies.Tunnel
        );
        AddHandler(TextInputEvent, (_, e) => e.Handled |= Scrim.IsVisible, RoutingStrategies.Tunnel);
        Screen.AddHandler(GotFocusEvent, (_, e) => typedInto = e.Source as IInputElement);
        Scrim.PointerPressed += (_, _) => PutPhoneAway();
        PhoneTab.Click += (_, _) => TakePhoneOut();
        if (local != null)
            local.SmsSent += (number, sender, text) =>
                Dispatcher.UIThread.Post(() =>
                {
                    messages.Arrived(number, sender, text);
                    TakePhoneOut();
                });
    }

    /// <summary>The customer sees a screen that has just opened.</summary>
    public event Action? ScreenDrawn;

    /// <summary>Tells the log when a screen has really been drawn.</summary>
    async void TimeFirstFrame(OvraApp app, Scene scene)
    {
        var began = left;
        var drawn = await Drawing.Done(this);
        if (app.Stage.Current != scene)
            return; // only passed through
        app.Log.Write("Frame", $"{scene.Name} drawn after {Stopwatch.GetElapsedTime(began, drawn).TotalMilliseconds:0} ms");
        ScreenDrawn?.Invoke();
        // Only now the last screen is taken apart.
        await Dispatcher.UIThread.InvokeAsync(() => { }, DispatcherPriority.ApplicationIdle);
        app.Log.Write("Free", $"{scene.Name} after {Stopwatch.GetElapsedTime(began).TotalMilliseconds:0} ms");
    }

    bool IsInPhone(object? control) => control is Visual part && (part == phone || phone!.IsVisualAncestorOf(part));

    bool HasKeyboard(Visual area) => FocusManager?.GetFocusedElement() is Visual now && area.IsVisualAncestorOf(now);

    bool HasRoom(double width) => width >= RoomForBoth;

    /// <summary>The mascot, for the title bar and the task bar.</summary>
    public void DrawIcon()
    {
        const int size = 128;
        var ovi = new Sticker { Art = (DrawingGroup)this.FindResource("S.Ovi")!, Size = size * 0.9 };
        ovi.Measure(new Size(size, size));
        ovi.Arrange(new Rect(0, 0, size, size));
        var picture = new RenderTargetBitmap(new PixelSize(size, size));
        picture.Render(ovi);
        Icon = new WindowIcon(picture);
    }

    /// <summary>A screen may be lower than the window would be. The title bar needs some of it too.</summary>
    void FitScreen()
    {
        const double titleBar = 40;
        if (
            (Screens.Primary ?? Screens.All.FirstOrDefault()) is not { } screen
            || screen.WorkingArea.Height / screen.Scaling is var room && Height <= room
        )
            return;
        MinHeight = Math.Min(MinHeight, room - titleBar);
        Height = room - titleBar;
    }

    protected override void OnSizeChanged(SizeChangedEventArgs e)
    {
        base.OnSizeChanged(e);
        // Where room has come it lies beside the app. Where the room has gone, only something new is worth covering the app.
        if (HasRoom(e.NewSize.Width) != HasRoom(e.PreviousSize.Width))
            isOut = hasPhone && (HasRoom(e.NewSize.Width) || messages.HasNew);
        Place();
    }

    void TakePhoneOut()
    {
        isOut = true;
        Place();
        phone!.ShowNewest();
    }

    void PutPhoneAway()
    {
        isOut = false;
        messages.Seen();
        Place();
    }

    /// <summary>The app is needed: the phone stays only where it is not in the way.</summary>
    void Uncover()
    {
        if (Scrim.IsVisible)
            PutPhoneAway();
        else
            messages.Seen();
    }

    void Place()
    {
        var beside = isOut && HasRoom(Bounds.Width);
        var over = isOut && !beside;
        PhoneTab.IsVisible = !isOut && messages.Messages.Count > 0;
        Screen.Margin = beside ? new Thickness(0, 0, 350, 0) : default;
        if (phone == null && isOut)
        {
            phone = new MessagesPhone { DataContext = messages };
            phone.Closed += PutPhoneAway;
            // What is pressed here is not meant for the app below. Tab goes round among the messages.
            phone.KeyDown += (_, e) => e.Handled |= Scrim.IsVisible && e.Key != Key.Tab;
            Room.Children.Add(phone);
        }
        if (phone != null)
        {
            phone.IsVisible = isOut;
            phone.HorizontalAlignment = beside ? HorizontalAlignment.Right : HorizontalAlignment.Center;
            phone.Margin = beside ? new Thickness(0, 0, 12, 0) : default;
        }
        if (over != Scrim.IsVisible)
            Cover(over);
        // Put away, the phone has lost it already, or a click beside the phone has taken it.
        if (!over && !HasKeyboard(Screen) && typedInto is Visual { IsEffectivelyVisible: true })
            typedInto.Focus();
    }

    void Cover(bool over)
    {
        Scrim.IsVisible = over;
        if (over)
            phone!.Focus();
        if (Screen.Child is AppView app)
            app.IsCovered = over;
    }
}
