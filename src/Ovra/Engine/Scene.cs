namespace Ovra.Engine;

/// <summary>One showing of a screen: its controllers live exactly as long as it does.</summary>
public sealed class Scene
{
    readonly List<Controller> controllers = [];
    readonly object? opening;

    internal Scene(Stage stage, string name, object? opening)
    {
        Stage = stage;
        Name = name;
        this.opening = opening;
    }

    public string Name { get; }
    public Stage Stage { get; }
    public TimeProvider Time => Stage.Time;
    public Frames Frames => Stage.Frames;
    public bool IsClosed { get; private set; }

    /// <summary>The value that whoever opened this scene handed over, if it is of this kind.</summary>
    public T? OpenedWith<T>()
        where T : class => opening as T;

    /// <summary>Where the customer has got to on this screen. While there is one, every reload is opened with it.</summary>
    public object? Bookmark { get; set; }

    internal object? Opening => opening;

    internal void Add(Controller controller) => controllers.Add(controller);

    internal void Open()
    {
        // By index: an area may create another one while it opens.
        for (var i = 0; i < controllers.Count && !IsClosed; i++)
            controllers[i].OpenWithScene();
    }

    internal void Close()
    {
        IsClosed = true;
        foreach (var controller in controllers)
        {
            try
            {
                controller.Close();
            }
            // Otherwise the screen could never be left.
            catch (Exception e)
            {
                Stage.Report(e);
            }
        }
    }

    internal bool Back()
    {
        for (var i = controllers.Count - 1; i >= 0; i--)
            if (controllers[i].Back())
                return true;
        return false;
    }
}
