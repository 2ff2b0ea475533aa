using System.Diagnostics;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Rendering.Composition;
using Avalonia.Threading;
using Avalonia.VisualTree;
using Ovra.Design;
using Ovra.Design.Touch;
using Ovra.Engine;
using Xunit;

namespace Ovra.Tests;

// What a customer sees, and waits for.
partial class TestApp
{
    /// <summary>A control that is shown, by its automation id or name.</summary>
    public Control? Find(string id) =>
        window
            .GetVisualDescendants()
            .OfType<Control>()
            .FirstOrDefault(c => (AutomationProperties.GetAutomationId(c) == id || c.Name == id) && c.IsEffectivelyVisible);

    public bool Shows(string id) => Find(id) != null;

    public string TextOf(string id) =>
        Find(id) switch
        {
            TextBox box => box.Text ?? "",
            TextBlock text => Words(text),
            { } other => string.Join(
                " ",
                other.GetVisualDescendants().OfType<TextBlock>().Where(t => t.IsEffectivelyVisible).Select(Words)
            ),
            null => "",
        };

    static string Words(TextBlock text) =>
        (text.Inlines is { Count: > 0 } parts ? parts.Text : text.Text)?.Replace(Amounts.NoBreak, ' ') ?? "";

    public Task Sees(string id, string text) =>
        Until(() => Says(TextOf(id), text), $"\"{text}\" in {id}", () => $"it says \"{TextOf(id)}\"");

    public Task Sees(string id) => Until(() => Shows(id), id);

    /// <summary>Figures count whole: "2,500 ALL" does not say "500".</summary>
    static bool Says(string shown, string text)
    {
        for (var at = shown.IndexOf(text, StringComparison.Ordinal); at >= 0; at = shown.IndexOf(text, at + 1, StringComparison.Ordinal))
            if (!IsCut(shown, at, -1) && !IsCut(shown, at + text.Length - 1, 1))
                return true;
        return false;
    }

    /// <summary>The figure that has a digit here goes on in this direction.</summary>
    static bool IsCut(string shown, int digit, int step)
    {
        char Sign(int steps) => shown.ElementAtOrDefault(digit + steps * step);
        return char.IsAsciiDigit(Sign(0)) && (char.IsAsciiDigit(Sign(1)) || Sign(1) is ',' or '.' && char.IsAsciiDigit(Sign(2)));
    }

    /// <summary>Waits for what the app does by itself; moves time in small steps so that its own waits pass.</summary>
    public async Task Until(Func<bool> condition, string what, Func<string>? instead = null)
    {
        var patience = Stopwatch.StartNew();
        for (var steps = 0; ; steps++)
        {
            Settle();
            if (condition())
                return;
            // A busy machine takes fewer steps in the same time, and the app's own waits, of which a wheel's spin is the longest, pass by steps.
            if (patience.Elapsed > TimeSpan.FromSeconds(steps < 1500 ? 90 : 10))
                Assert.Fail(
                    $"Waited in vain for {what} on {Scene}{(instead == null ? "" : ": " + instead())}.\n{string.Join('\n', App.Log.Lines.Where(l => !l.StartsWith("HttpCollections")).TakeLast(8))}\n{Refusals}"
                );
            await Task.Delay(2);
            Time.Advance(TimeSpan.FromMilliseconds(20));
        }
    }

    string Refusals =>
        string.Join(
            '\n',
            Operator
                .Received.Where(r => r.Answer.Status >= 400)
                .TakeLast(3)
                .Select(r => $"{r.Name} {r.Answer.Status}: {System.Text.Encoding.UTF8.GetString(r.Answer.Body)}")
        );

    internal void Settle()
    {
        Dispatcher.UIThread.RunJobs();
        AvaloniaHeadlessPlatform.ForceRenderTimerTick();
        Dispatcher.UIThread.RunJobs();
    }

    /// <summary>Taps find what has been drawn, and a frame still on its way holds back the one with the latest layout.</summary>
    void Draw()
    {
        Dispatcher.UIThread.RunJobs();
        var frame = ElementComposition.GetElementVisual(window)!.Compositor.RequestCompositionBatchCommitAsync();
        while (!frame.Rendered.IsCompleted)
            Settle();
    }

    /// <summary>The screen as a picture file, to look at.</summary>
    public void Photograph(string path)
    {
        Settle();
        window.CaptureRenderedFrame()!.Save(path, new Avalonia.Media.Imaging.PngBitmapEncoderOptions());
    }

    /// <summary>What a long list holds, shown or not.</summary>
    public List<T> Rows<T>(string list = "Rows") => [.. ((LongList)Find(list)!).ItemsSource!.Cast<T>()];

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

    public Task ReadAgain(Scene? before) => Until(() => App.Stage.Current != before, "the screen being read again");
}
