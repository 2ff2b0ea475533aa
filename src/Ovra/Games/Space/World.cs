namespace Ovra.Games.Space;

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
    double behind = Step / 2;

    public Camera Camera { get; } = new();

    /// <summary>Takes the steps that fit into the time of a frame, and keeps the rest for the next one.</summary>
    /// <returns>How many.</returns>
    public int Advance(double seconds)
    {
        var steps = 0;
        for (behind += seconds; behind >= Step; behind -= Step, steps++) Tick();
        return steps;
    }

    public void Tick()
    {
        now++;
        // By index: nodes and tasks are added on the way.
        for (var i = 0; i < nodes.Count; i++)
            if (nodes[i].IsActive) nodes[i].Touch();
        for (var i = 0; i < nodes.Count; i++)
            if (nodes[i].IsActive) nodes[i].Update();
        var kept = 0;
        for (var i = 0; i < tasks.Count; i++)
        {
            var task = tasks[i];
            if (task.Life == task.Owner.Life && (task.Due > now || Resume(ref task))) tasks[kept++] = task;
        }
        tasks.RemoveRange(kept, tasks.Count - kept);
    }

    internal void Add(Node node) => nodes.Add(node);

    internal void Start(Node owner, IEnumerator<float> steps)
    {
        var task = new Waiting(owner, owner.Life, steps, 0);
        if (Resume(ref task)) tasks.Add(task);
    }

    bool Resume(ref Waiting task)
    {
        if (!task.Steps.MoveNext()) return false;
        // A hair less: 0.05 seconds are three steps, not four.
        task.Due = now + Math.Max(1, (long)Math.Ceiling(task.Steps.Current / Step - 0.01));
        return true;
    }

    record struct Waiting(Node Owner, int Life, IEnumerator<float> Steps, long Due);
}
