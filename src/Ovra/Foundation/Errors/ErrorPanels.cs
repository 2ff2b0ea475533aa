using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Foundation.Errors;

/// <summary>The panel that tells what went wrong. Every screen shares it. Its button says "try again" only where it tries again.</summary>
public partial class errorMessagePanelV2Manager(SplashReader texts, PageTexts ownTexts, Stage stage) : ObservableObject
{
    Action? tryAgainAction;
    bool triesAgain;

    [ObservableProperty]
    public partial bool IsShown { get; set; }

    [ObservableProperty]
    public partial string title { get; private set; } = "";

    [ObservableProperty]
    public partial string description { get; private set; } = "";

    [ObservableProperty]
    public partial string tryAgainBtnText { get; private set; } = "";

    /// <summary>A page and a key whose text, if there is one, stands as the title until the scene closes.</summary>
    public (string Page, string Key) CustomTitle { get; set; }

    /// <summary>A scene opens: texts as its language has them, and a button that only closes.</summary>
    public void SetUp()
    {
        IsShown = false;
        CustomTitle = default;
        tryAgainAction = null;
        triesAgain = false;
    }

    /// <summary>
    /// The button belongs to the latest failure alone. Were an order's second try to stay on it, a press meant for what failed since
    /// would order as well.
    /// </summary>
    void TryAgain(Action action, bool isRetry = true)
    {
        tryAgainAction = action;
        triesAgain = isRetry && action != Handling.OnlyClose;
    }

    /// <summary>Put away without its button, which does nothing that the customer could decline.</summary>
    public void PutAway()
    {
        if (!triesAgain)
            tryAgainAction?.Invoke();
    }

    /// <summary>What the backend says. Without a word of its own it would only puzzle, so the general one stands in.</summary>
    public string Explained(string message) => message != "" ? message : texts.getFaultFromSplash("general_error");

    void Show(string text)
    {
        var custom = CustomTitle.Page == null ? "" : texts.getStringFromSplash(CustomTitle.Page, CustomTitle.Key);
        title = custom != "" ? custom : texts.getFaultFromSplash("error_panel_title");
        tryAgainBtnText = triesAgain ? texts.getFaultFromSplash("error_panel_try_again_button") : ownTexts["understood"];
        description = Explained(text);
        IsShown = true;
    }

    [RelayCommand]
    public void ButtonPresser()
    {
        IsShown = false;
        tryAgainAction?.Invoke();
    }

    /// <param name="action">Without one the screen is read again.</param>
    /// <param name="isFinal">Asking again would change nothing: the action only moves on.</param>
    public void handleV1ErrorMessagePanel(Json reply, Action? action = null, bool isFinal = false)
    {
        TryAgain(action ?? Reload, isRetry: !isFinal);
        Show(reply["message"]);
    }

    void Reload() => stage.Reload();

    public void handleErrorMessagePanelWithoughtBackendResponseWithGeneralCallback() => General(Reload);

    /// <summary>The general error with an action of the screen's own.</summary>
    public void General(Action action)
    {
        TryAgain(action);
        Show("");
    }

    public void handleContentForErrorMessagePanelWithoughtBackendResponseWithoughtCallback() => Show("");

    public void specificErrorCustomMessage(string text) => Show(text);

    /// <summary>For what is wrong with a form: the button closes the panel, whatever an earlier failure wanted of it.</summary>
    /// <param name="then">Leads to what has to be put right.</param>
    public void Complain(string text, Action? then = null)
    {
        tryAgainAction = then;
        triesAgain = false;
        Show(text);
        // Nothing has been tried yet that could have failed.
        if (CustomTitle.Page == null)
            title = ownTexts["not_yet"];
    }

    /// <summary>For what has been refused: the button closes the panel, and has the screen's own word on it.</summary>
    public void specificErrorCustomMessage(string text, string button)
    {
        tryAgainAction = null;
        triesAgain = false;
        Show(text);
        tryAgainBtnText = button;
    }

    internal void ShowTitle(string text, Action action)
    {
        tryAgainAction = action;
        triesAgain = true;
        Show("");
        title = text;
        description = "";
    }
}

/// <summary>For screens whose error panel only closes: what they show stays.</summary>
public sealed class V2ErrorMessagePanelScript(errorMessagePanelV2Manager panel)
{
    public void handleV1ErrorMessagePanel(Json reply) => panel.handleV1ErrorMessagePanel(reply, Handling.OnlyClose);

    public void handleErrorMessagePanelWithoughtBackendResponseWithGeneralCallback() => panel.General(Handling.OnlyClose);
}

/// <summary>For the oldest screens: the message is the panel's title, and its button reads the screen again.</summary>
public sealed class errorMessagePanelScript(errorMessagePanelV2Manager panel, SplashReader texts, Stage stage)
{
    public void handleV1ErrorMessagePanel(Json reply) => panel.ShowTitle(reply["message"], tryAgainBtnPresser);

    public void handleErrorMessagePanelWithoughtBackendResponseWithGeneralCallback() =>
        panel.ShowTitle(texts.getFaultFromSplash("general_error"), tryAgainBtnPresser);

    public void tryAgainBtnPresser() => stage.Reload();

    public void resetTrytAgainBtn() => panel.IsShown = false;
}

/// <summary>Tells that the device is offline; its button reads the screen again.</summary>
public partial class noNetworkPanelScript(SplashReader texts, PageTexts ownTexts, Stage stage) : ObservableObject
{
    Action? again;

    [ObservableProperty]
    public partial bool IsShown { get; set; }

    [ObservableProperty]
    public partial string Title { get; private set; } = "";

    [ObservableProperty]
    public partial string Text { get; private set; } = "";

    [ObservableProperty]
    public partial string ButtonText { get; private set; } = "";

    /// <param name="action">Instead of reading the screen again.</param>
    public void Show(Action? action = null)
    {
        action ??= () => stage.Reload();
        again = IsShown ? again.With(action) : action;
        Title = texts.getFaultFromSplash("no_internet_title") is { Length: > 0 } own ? own : texts.getFaultFromSplash("error_panel_title");
        Text = texts.getFaultFromSplash("no_internet_fault");
        ButtonText = again == Handling.OnlyClose ? ownTexts["understood"] : texts.getFaultFromSplash("error_panel_try_again_button");
        IsShown = true;
    }

    [RelayCommand]
    public void tryAgainBtnPresser()
    {
        IsShown = false;
        again?.Invoke();
    }

    public void resetTrytAgainBtn() => IsShown = false;
}

static class Actions
{
    /// <summary>Both, but the same one only once: several failures of one reading are mended by one more reading.</summary>
    public static Action With(this Action? actions, Action action) =>
        actions == null ? action
        : actions.GetInvocationList().Contains(action) ? actions
        : actions + action;
}

/// <summary>Blocks the screen while something that the customer waits for is under way.</summary>
public partial class LoadingPanel(PageTexts ownTexts) : ObservableObject
{
    readonly List<Showing> showings = [];

    [ObservableProperty]
    public partial bool IsShown { get; private set; }

    [ObservableProperty]
    public partial string Text { get; private set; } = "";

    /// <summary>The customer only waits for something to read, and may leave the screen instead.</summary>
    [ObservableProperty]
    public partial bool CanBeLeft { get; private set; }

    /// <summary>The customer may go on here, and what they wait for goes on too.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(GoOnText))]
    public partial bool GoesOn { get; private set; }
    public string GoOnText => ownTexts["upload_go_on"];

    /// <summary>Shown until disposed; several may wait at once.</summary>
    /// <param name="left">For what goes on without the customer: runs when they do not wait for it.</param>
    public IDisposable Show(string text = "", bool canBeLeft = false, Action? left = null)
    {
        var showing = new Showing(this, text, canBeLeft || left != null, left);
        showings.Add(showing);
        Update();
        return showing;
    }

    public void Clear()
    {
        showings.Clear();
        Update();
    }

    [RelayCommand]
    void GoOn() => Leave();

    /// <summary>The customer waits no longer. False when that leads away from the screen: it would have nothing to show.</summary>
    public bool Leave()
    {
        var left = showings.Select(showing => showing.Left).OfType<Action>().ToList();
        Clear();
        left.ForEach(action => action());
        return left.Count > 0;
    }

    void Update()
    {
        IsShown = showings.Count > 0;
        CanBeLeft = showings.TrueForAll(showing => showing.CanBeLeft);
        GoesOn = CanBeLeft && showings.Exists(showing => showing.Left != null);
        Text = showings.LastOrDefault(s => s.Text != "")?.Text ?? "";
    }

    sealed class Showing(LoadingPanel panel, string text, bool canBeLeft, Action? left) : IDisposable
    {
        public Action? Left => left;
        public string Text => text;
        public bool CanBeLeft => canBeLeft;

        public void Dispose()
        {
            if (panel.showings.Remove(this))
                panel.Update();
        }
    }
}
