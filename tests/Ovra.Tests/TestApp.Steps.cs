using Avalonia.Controls;
using Avalonia.VisualTree;
using Ovra.Design.Touch;
using Ovra.Engine;
using Ovra.Operator;

namespace Ovra.Tests;

partial class TestApp
{
    // ---- what the operator knows

    public Customer Line(string number = Prepaid) => Operator.State.Customers["3556" + number];

    /// <summary>The requests of this name that have been answered, oldest first.</summary>
    public List<Call> Calls(string name) => [.. Operator.Received.Where(r => r.Name == name).Select(r => r.Call)];

    public int Asked(string name) => Calls(name).Count;

    /// <param name="request">A part of its name or address.</param>
    public void RefuseNext(string request, int status = 500)
    {
        Operator.Switches.Only = request;
        Operator.Switches.Status = status;
        Operator.Switches.Refusals = 1;
    }

    /// <summary>A list that takes every analytics event from now on, as its name and value.</summary>
    public List<string> Events()
    {
        List<string> events = [];
        App.Analytics.Tracked += (name, _, value) => events.Add($"{name} {value}".Trim());
        return events;
    }

    // ---- a patient customer

    bool IsBlocked => App.Requests.Loading.IsShown;

    public Task Idle() => Until(() => !IsBlocked, "the end of the waiting");

    /// <summary>
    /// Waits out what a screen asks in the background too, which would otherwise move things under the finger or meet a
    /// refusal that was meant for another request. It takes some steps of silence, since one answer leads to the next question.
    /// </summary>
    public Task Quiet()
    {
        var silent = 0;
        return Until(() => (silent = Volatile.Read(ref underWay) == 0 ? silent + 1 : 0) > 3, "the last answer");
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

    /// <summary>What a long list holds, shown or not.</summary>
    public List<T> Rows<T>(string list = "Rows") => [.. ((LongList)Find(list)!).ItemsSource!.Cast<T>()];

    /// <summary>Reads the error panel and presses its button.</summary>
    public async Task Refusal(string text)
    {
        await Sees("errorMessagePanel", text);
        await Use("ErrorTryAgain");
    }

    public Task ReadAgain(Scene? before) => Until(() => App.Stage.Current != before, "the screen being read again");

    /// <summary>Lets a screen's own wait pass, after which it is opened afresh or left.</summary>
    public Task MovesOnAfter(double seconds)
    {
        var before = App.Stage.Current;
        Time.Advance(TimeSpan.FromSeconds(seconds));
        return ReadAgain(before);
    }
}
