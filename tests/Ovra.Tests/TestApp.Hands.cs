using System.Reflection;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Input;
using Avalonia.Threading;
using Avalonia.VisualTree;
using Ovra.Design.Controls;
using Ovra.Design.Touch;

namespace Ovra.Tests;

// What a customer does.
partial class TestApp
{
    static readonly Type touches = typeof(AvaloniaHeadlessPlatform).Assembly.GetType(
        "Avalonia.Headless.IHeadlessWindow",
        throwOnError: true
    )!;
    static readonly PropertyInfo surface = typeof(TopLevel).GetProperty("PlatformImpl")!;

    Point finger;

    /// <summary>Nobody taps what has only just come: what costs something would not take it.</summary>
    public void Tap(string id, double across = 0.5)
    {
        if (Find(id) is { } control && Pause(control) is var pause && pause > TimeSpan.Zero)
        {
            Draw();
            Time.Advance(pause);
        }
        TapAtOnce(id, across);
    }

    /// <summary>Where a control is, whatever lies over it.</summary>
    public void TapThrough(string id)
    {
        var control = Find(id)!;
        finger = control.TranslatePoint(new(control.Bounds.Width / 2, control.Bounds.Height / 2), window)!.Value;
        TapAgain(after: 0);
    }

    /// <summary>Where the last tap was, whatever is there now.</summary>
    public void TapAgain(double after)
    {
        Time.Advance(TimeSpan.FromSeconds(after));
        Draw();
        Touch("MouseDown", finger, MouseButton.Left);
        Settle();
        LetGo();
    }

    /// <summary>How long a control has to have stood still before it takes a tap.</summary>
    public static TimeSpan Pause(Control control) => control.GetSelfAndVisualAncestors().OfType<Control>().Max(Settled.Pause);

    public void TapAtOnce(string id, double across = 0.5)
    {
        Press(id, across);
        LetGo();
    }

    /// <summary>Lays a finger on a control and keeps it there.</summary>
    /// <param name="across">0 is its left edge, 1 its right one.</param>
    public void Press(string id, double across = 0.5)
    {
        var control = Find(id) ?? throw new InvalidOperationException($"There is no {id} to tap on {Scene}.");
        Draw();
        finger = control.TranslatePoint(new Point(control.Bounds.Width * across, control.Bounds.Height / 2), window)!.Value;
        if (!control.IsEffectivelyEnabled)
            throw new InvalidOperationException($"{id} is disabled.");
        if (window.InputHitTest(finger) is not Visual hit || hit != control && !control.IsVisualAncestorOf(hit))
            throw new InvalidOperationException(
                $"{id} cannot be tapped: {(window.InputHitTest(finger) as Control)?.GetType().Name} {(window.InputHitTest(finger) as Control)?.Name} lies over it at {finger}."
            );
        Touch("MouseDown", finger, MouseButton.Left);
        Settle();
    }

    // The window's own methods of these names draw up to twenty frames for every event while anything on the screen moves.
    void Touch(string how, Point at, object with)
    {
        Settle();
        touches
            .GetMethod(how)!
            .Invoke(surface.GetValue(window), [at, with, .. how == "MouseMove" ? (object[])[] : [RawInputModifiers.None]]);
        Dispatcher.UIThread.RunJobs();
    }

    /// <summary>Moves the finger that presses.</summary>
    public void Pull(double right, double down)
    {
        var from = finger;
        for (var i = 1; i <= 8; i++)
            Touch("MouseMove", finger = from + new Vector(right, down) * i / 8, RawInputModifiers.LeftMouseButton);
        Settle();
    }

    public void LetGo()
    {
        Touch("MouseUp", finger, MouseButton.Left);
        Settle();
    }

    public void Type(string id, string text)
    {
        var box = Find(id) as TextBox ?? throw new InvalidOperationException($"There is no text box {id} on {Scene}.");
        box.Focus();
        box.SelectAll();
        if (text == "")
            window.KeyPress(Key.Delete, RawInputModifiers.None, PhysicalKey.Delete, null);
        else
            window.KeyTextInput(text);
        Settle();
    }

    /// <summary>Types on, wherever the keyboard is.</summary>
    public void TypeOn(string text)
    {
        window.KeyTextInput(text);
        Settle();
    }

    /// <summary>On the birth-date panel that a form has opened, or opens now.</summary>
    public void ChooseBirthDate(int year, int month = 5, int day = 14)
    {
        if (!Shows("okBtn"))
            Tap("BirthDate");
        foreach (var (list, value) in ((string, int)[])[("dropdownYear", year), ("dropdownMonth", month), ("dropdownDay", day)])
            ((ComboBox)Find(list)!).SelectedItem = value.ToString();
        Tap("okBtn");
    }

    public void Resize(double width, double height)
    {
        window.Width = width;
        window.Height = height;
        Settle();
    }

    /// <summary>With the right mouse button.</summary>
    public void AskForMenu(string id)
    {
        var control = Find(id)!;
        var middle = control.TranslatePoint(new(control.Bounds.Width / 2, control.Bounds.Height / 2), window)!.Value;
        Touch("MouseDown", middle, MouseButton.Right);
        Touch("MouseUp", middle, MouseButton.Right);
        Settle();
    }

    public void TapFinger(string id)
    {
        LayFinger(id)();
        Settle();
    }

    /// <summary>Long enough for a word to be selected, or for the menu of one that is.</summary>
    public async Task HoldFinger(string id)
    {
        var lift = LayFinger(id);
        // By the clock on the wall, the only one that the toolkit knows.
        await Task.Delay(Application.Current!.PlatformSettings!.HoldWaitDuration + TimeSpan.FromMilliseconds(200));
        Settle();
        lift();
        Settle();
    }

    Action LayFinger(string id)
    {
        Draw();
        var control = Find(id)!;
        var middle = control.TranslatePoint(new(control.Bounds.Width / 2, control.Bounds.Height / 2), window)!.Value;
        var touch = window.TouchBegin(middle);
        return () => window.TouchEnd(touch, middle);
    }

    /// <summary>Another window comes to the front, until this one is shown again.</summary>
    public void LookAway()
    {
        window.Hide();
        Settle();
    }

    public void LookBack()
    {
        window.Show();
        Settle();
    }

    public void PressBack() => Press(Key.Escape, PhysicalKey.Escape);

    public void PressEnter() => Press(Key.Enter, PhysicalKey.Enter);

    void Press(Key key, PhysicalKey physical)
    {
        window.KeyPress(key, RawInputModifiers.None, physical, null);
        window.KeyRelease(key, RawInputModifiers.None, physical, null);
        Settle();
    }

    /// <summary>Waits for a control, and scrolls to it.</summary>
    public async Task Reach(string id)
    {
        await Until(() => Shows(id) && !IsBlocked, id);
        Find(id)!.BringIntoView();
        Settle();
    }

    /// <summary>Taps a control as soon as it can be tapped.</summary>
    /// <param name="then">What the tap brings up.</param>
    public async Task Use(string id, string? then = null)
    {
        await Until(() => Find(id) is { IsEffectivelyEnabled: true } && !IsBlocked, id);
        Find(id)!.BringIntoView();
        Settle();
        Tap(id);
        if (then != null)
            await Until(() => Shows(then) && !IsBlocked, then);
    }

    /// <summary>While pictures are being sent.</summary>
    public async Task GoOnMeanwhile()
    {
        await Sees("GoOnMeanwhile");
        Tap("GoOnMeanwhile");
        await Idle();
    }

    /// <summary>Buys the power-up.</summary>
    public async Task CatchFlower()
    {
        await Sees("Flower");
        Tap("Flower");
    }

    /// <summary>Chooses an option of a drop-down by its text.</summary>
    public void Pick(string list, string option)
    {
        var box = (ComboBox)Find(list)!;
        box.SelectedItem = box.Items.First(item => item!.ToString() == option);
        Settle();
    }

    /// <summary>Scrolls on, along the area that holds <paramref name="list"/>, until something has happened.</summary>
    public Task ScrollUntil(string list, Func<bool> condition, string what) =>
        Until(
            () =>
            {
                if (condition())
                    return true;
                Find(list)?.FindAncestorOfType<Scroll>()?.Offset += new Avalonia.Vector(120, 120);
                Settle();
                // A list rests for a second between its pages.
                Time.Advance(TimeSpan.FromSeconds(0.2));
                return false;
            },
            what
        );

    /// <summary>Reads the error panel and presses its button.</summary>
    public async Task Refusal(string text)
    {
        await Sees("errorMessagePanel", text);
        await Use("ErrorTryAgain");
    }

    /// <summary>Lets a screen's own wait pass, after which it is opened afresh or left.</summary>
    public Task MovesOnAfter(double seconds)
    {
        var before = App.Stage.Current;
        Time.Advance(TimeSpan.FromSeconds(seconds));
        return ReadAgain(before);
    }
}
