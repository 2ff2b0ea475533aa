using Avalonia.Controls;
using Ovra.Engine;
using Ovra.Foundation.Texts;

namespace Ovra.Foundation.Bubbles;

/// <summary>The bubbles that the home screen knows by name, in the order in which they stand.</summary>
public enum HomeBubble
{
    balance,
    videdevizor,
    davuzEzed,
    cocacola,
    video,
    Q8Advertising,
    TarvoSpace,
    MysteryBox,
    Donation,
    ShenValentin,
    CodeX,
    OnlineGaming,
    Tidal,
    FlowerBox,
    AgoraLiveStream,
}

/// <summary>The panels that the features have for their bubbles. A home screen offers others itself.</summary>
public sealed class BubblePanels
{
    readonly Dictionary<HomeBubble, (Func<string> Title, Func<Scene, Control> Make)> panels = [];

    public void Add(HomeBubble bubble, Func<string> title, Func<Scene, Control> make) => panels.Add(bubble, (title, make));

    /// <summary>A bubble that only tells about a screen and leads there.</summary>
    /// <param name="key">With "_title", "_headline", "_text" and "_button" behind it, the keys of its texts.</param>
    /// <param name="art">The key of its sticker.</param>
    public void Invite(HomeBubble bubble, Func<PageTexts> texts, string key, string art, Action go) =>
        Add(bubble, () => texts()[key + "_title"], _ => new InvitationView { DataContext = new Invitation(texts(), key, art, go) });

    internal BubblePanel? For(HomeBubble bubble, Scene scene) =>
        panels.TryGetValue(bubble, out var panel) ? new(panel.Title(), () => panel.Make(scene)) : null;
}

/// <summary>What a tap on a bubble does: it opens a panel, or does something on the spot.</summary>
public abstract class BubbleTarget;

/// <summary>Something that needs no panel, such as an order.</summary>
public sealed class BubbleAction(Action run) : BubbleTarget
{
    public void Run() => run();
}

/// <summary>A panel with a look of its own, made when it is first shown.</summary>
public sealed class BubblePanel(string title, Func<Control> make) : BubbleTarget
{
    public string Title => title;
    public Control View => field ??= make();

    public void Show() => (View.DataContext as IReadsWhenShown)?.Shown();
}

/// <summary>The controller of a panel that reads its content afresh each time its bubble opens.</summary>
public interface IReadsWhenShown
{
    void Shown();
}
