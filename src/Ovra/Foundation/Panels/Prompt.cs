using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;

namespace Ovra.Foundation.Panels;

/// <summary>A panel that tells something or asks a question; a <see cref="PromptLayer"/> shows it. Each showing replaces the last one whole.</summary>
public sealed partial class Prompt : ObservableObject
{
    Action? yes,
        no;

    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    [ObservableProperty]
    public partial string Title { get; private set; } = "";

    [ObservableProperty]
    public partial string Text { get; private set; } = "";

    /// <summary>What the question is about, set apart: the bundle that would be replaced.</summary>
    [ObservableProperty]
    public partial string Subject { get; private set; } = "";

    /// <summary>The buttons' labels; a button without one is not there.</summary>
    [ObservableProperty]
    public partial string YesText { get; private set; } = "";

    [ObservableProperty]
    public partial string NoText { get; private set; } = "";

    /// <param name="then">Runs however the panel is put away.</param>
    public void Tell(string title, string text, string button, Action? then = null) => Ask(title, text, button, then, "", then);

    /// <param name="no">Also runs when the panel is put away without an answer.</param>
    public void Ask(string title, string text, string yesText, Action? yes, string noText, Action? no = null, string subject = "")
    {
        Title = title;
        Text = text;
        Subject = subject;
        YesText = yesText;
        NoText = noText;
        this.yes = yes;
        this.no = no;
        IsOpen = true;
    }

    [RelayCommand]
    void Yes() => Answer(yes);

    [RelayCommand]
    void No() => Answer(no);

    // One answer a showing, also while the panel is still fading.
    void Answer(Action? answer)
    {
        yes = null;
        no = null;
        IsOpen = false;
        answer?.Invoke();
    }
}
