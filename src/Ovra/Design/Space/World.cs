namespace Ovra.Design.Space;

/// <summary>
/// Things in space that move in equal steps, sixty a second, whatever the display does. X points right, y up, z away.
/// A step looks for contacts, updates every active node and then resumes the tasks that are due.
/// </summary>
public sealed class World
{
    /// <summary>The seconds of one step.</summary>
    public const float Step = 1 / 60f;

    /// <summary>What a task yields to go on with the next step; any other number is seconds to wait.</summary>
    public const float NextStep = 0;

    readonly List<Node> nodes = [];
    readonly List<Waiting> tasks = [];
    long now;

    /// <summary>In steps.</summary>
    double behind;

    public Camera Camera { get; } = new();

    /// <summary>Takes the steps that fit into the time of a frame, and keeps the rest for the next one.</summary>
    /// <returns>How many.</returns>
    public int Advance(double seconds)
    {
        // Frames come a little early or late, and not quite sixty a second. One step each looks smoother than being exact.
        var frame = seconds / Step;
        behind = (frame is > 0.75 and < 1.25 ? behind * 0.92 : behind) + frame;
        var steps = behind < 0.25 ? 0 : Math.Max(1, (int)(behind + 0.25));
        behind -= steps;
        for (var i = 0; i < steps; i++)
            Tick();
        return steps;
    }

    public void Tick()
    {
        now++;
        // By index: nodes and tasks are added on the way.
        for (var i = 0; i < nodes.Count; i++)
            if (nodes[i].IsActive)
                nodes[i].Touch();
        for (var i = 0; i < nodes.Count; i++)
            if (nodes[i].IsActive)
                nodes[i].Update();
        var kept = 0;
        for (var i = 0; i < tasks.Count; i++)
        {
            var task = tasks[i];
            if (task.Life == task.Owner.Life && (task.Due > now || Resume(ref task)))
                tasks[kept++] = task;
        }
        tasks.RemoveRange(kept, tasks.Count - kept);
    }

    internal void Add(Node node) => nodes.Add(node);

    internal void Start(Node owner, IEnumerator<float> steps)
    {
        var task = new Waiting(owner, owner.Life, steps, 0);
        if (Resume(ref task))
            tasks.Add(task);
    }

    bool Resume(ref Waiting task)
    {
        if (!task.Steps.MoveNext())
            return false;
        // A hair less: 0.05 seconds are three steps, not four.
        task.Due = now + Math.Max(1, (long)Math.Ceiling(task.Steps.Current / Step - 0.01));
        return true;
    }

    record struct Waiting(Node Owner, int Life, IEnumerator<float> Steps, long Due);
}
