using CommunityToolkit.Mvvm.ComponentModel;

namespace Ovra.Engine;

/// <summary>One area of a screen: what it shows and what the customer can do there. It ends with its scene.</summary>
public abstract class Controller : ObservableObject
{
    readonly CancellationTokenSource closing = new();
    bool opened;

    protected Controller(Scene scene)
    {
        Scene = scene;
        scene.Add(this);
    }

    public Scene Scene { get; }

    protected CancellationToken Closed => closing.Token;

    /// <summary>False for an area that is hidden at first: whoever shows it calls <see cref="Open"/>.</summary>
    protected virtual bool OpensWithScene => true;

    protected virtual void OnOpen() { }

    protected virtual void OnClose() { }

    /// <summary>The back key, once nothing lies over the screen. True when this area has answered it.</summary>
    protected virtual bool OnBack() => false;

    internal bool Back() => OnBack();

    internal void OpenWithScene()
    {
        if (OpensWithScene)
            Open();
    }

    /// <summary>Opens the area at its first showing; later calls do nothing.</summary>
    public void Open()
    {
        if (opened || closing.IsCancellationRequested)
            return;
        opened = true;
        OnOpen();
    }

    internal void Close()
    {
        try
        {
            if (opened)
                OnClose();
        }
        finally
        {
            closing.Cancel();
        }
    }

    /// <summary>Runs a task of this area: its end with the scene is normal, everything else is reported.</summary>
    protected virtual async Task Run(Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (OperationCanceledException) when (closing.IsCancellationRequested) { }
        catch (Exception e)
        {
            Scene.Stage.Report(e);
        }
    }

    protected Task Wait(double seconds) => Task.Delay(TimeSpan.FromSeconds(seconds), Scene.Time, Closed);

    /// <summary>Runs <paramref name="work"/> once after a while, unless the scene has closed by then.</summary>
    protected void RunTaskAfterDelay(double seconds, Action work) =>
        _ = Run(async () =>
        {
            await Wait(seconds);
            work();
        });
}
