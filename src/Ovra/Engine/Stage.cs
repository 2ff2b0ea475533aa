using Avalonia.Controls;
using Avalonia.Threading;
using CommunityToolkit.Mvvm.ComponentModel;

namespace Ovra.Engine;

/// <summary>Shows one scene at a time.</summary>
public sealed partial class Stage(SceneList scenes, TimeProvider time, Action<Exception> report) : ObservableObject
{
    (string Name, object? Opening)? next;
    bool hasEnded;
    long closed;

    /// <summary>The view of the scene that is open.</summary>
    [ObservableProperty]
    public partial Control? View { get; private set; }

    public Scene? Current { get; private set; }

    /// <summary>Something lies over the scene: a sheet, a panel, a web page.</summary>
    public bool IsCovered
    {
        get;
        set
        {
            if (field && !value)
                PartClosed();
            field = value;
        }
    }

    /// <summary>
    /// The last scene, or something that lay over this one or opened in it, closed less than a second ago: the back key may still be
    /// meant for that.
    /// </summary>
    public bool HasJustClosed => time.GetElapsedTime(closed) < TimeSpan.FromSeconds(1);
    public TimeProvider Time => time;
    public Frames Frames { get; } = new(report);
    public Action<Exception> Report => report;

    /// <summary>A scene has closed; true when the same one opens again.</summary>
    public event Action<Scene, bool>? Left;
    public event Action<Scene>? Opened;

    /// <summary>
    /// Opens a scene once the running handler is through. Of several loads the last one wins; an unknown name changes nothing.
    /// </summary>
    public void Load(string name, object? opening = null)
    {
        if (scenes.Find(name) is not { } known)
            return;
        var waiting = next != null;
        next = (known, opening);
        if (!waiting)
            Dispatcher.UIThread.Post(Change, DispatcherPriority.Normal);
    }

    /// <summary>Opens the current scene afresh, so that everything is read again.</summary>
    /// <param name="withOpening">Hand over once more what it was opened with.</param>
    public void Reload(bool withOpening = false)
    {
        if (Current is { } scene)
            Load(scene.Name, scene.Bookmark ?? (withOpening ? scene.Opening : null));
    }

    /// <summary>The scene has closed something that had opened in it.</summary>
    public void PartClosed() => closed = time.GetTimestamp();

    /// <summary>The back key for the scene itself. False when none of its areas wanted it.</summary>
    public bool Back() => Current?.Back() ?? false;

    void Change()
    {
        if (hasEnded)
            return;
        var (name, opening) = next!.Value;
        next = null;
        Close(again: Current?.Name == name);
        var scene = new Scene(this, name, opening);
        Current = scene;
        try
        {
            var view = scenes.Make(scene);
            scene.Open();
            View = view;
        }
        catch (Exception e)
        {
            report(e);
        }
        Opened?.Invoke(scene);
    }

    void Close(bool again)
    {
        if (Current is not { } old)
            return;
        closed = time.GetTimestamp();
        old.Close();
        try
        {
            Left?.Invoke(old, again);
        }
        catch (Exception e)
        {
            report(e);
        }
    }

    /// <summary>The window closes: the scene ends as if it had been left.</summary>
    public void End()
    {
        hasEnded = true;
        Close(again: false);
        Current = null;
        View = null;
    }
}
