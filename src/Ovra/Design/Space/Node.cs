using System.Numerics;

namespace Ovra.Design.Space;

/// <summary>A thing in a <see cref="Space.World"/>. It moves with its parent, and does nothing until it is activated.</summary>
public class Node
{
    readonly List<Node> children = [];

    public Node(World world)
    {
        World = world;
        world.Add(this);
    }

    public World World { get; }
    public bool IsActive { get; private set; }
    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => children;
    public Vector3 LocalPosition { get; set; }

    public Vector3 Position
    {
        get => Parent == null ? LocalPosition : Parent.Position + LocalPosition;
        set => LocalPosition = Parent == null ? value : value - Parent.Position;
    }

    /// <summary>Changes when it is put away: the tasks of an earlier life never go on.</summary>
    internal int Life { get; private set; }

    /// <param name="position">Relative to the parent, if there is one.</param>
    public void Activate(Vector3 position = default, Node? parent = null)
    {
        Detach();
        Parent = parent;
        LocalPosition = position;
        IsActive = true;
        parent?.children.Add(this);
        OnActivated();
    }

    /// <summary>Puts it away with all that it carries, and ends its tasks.</summary>
    public void Deactivate()
    {
        while (children.Count > 0)
            children[^1].Deactivate();
        Detach();
        IsActive = false;
        Life++;
    }

    /// <summary>Leaves its parent and stays where it is.</summary>
    public void Detach()
    {
        LocalPosition = Position;
        Parent?.children.Remove(this);
        Parent = null;
    }

    /// <summary>Runs a task up to its first wait, and on from there as the world steps.</summary>
    protected void Start(IEnumerator<float> task) => World.Start(this, task);

    protected virtual void OnActivated() { }

    /// <summary>Looks for contacts, before anything moves in this step.</summary>
    protected internal virtual void Touch() { }

    protected internal virtual void Update() { }
}

/// <summary>Every node of one kind that was ever needed. One that is not active is free.</summary>
public sealed class Pool<T>(Func<T> make)
    where T : Node
{
    readonly List<T> all = [];

    public IEnumerable<T> Active => all.Where(node => node.IsActive);

    public T Free()
    {
        foreach (var node in all)
            if (!node.IsActive)
                return node;
        all.Add(make());
        return all[^1];
    }

    /// <summary>Walks through the active ones without making garbage, for what runs in every step.</summary>
    public Walk GetEnumerator() => new(all);

    public struct Walk(List<T> all)
    {
        int at = -1;

        public readonly T Current => all[at];

        public bool MoveNext()
        {
            while (++at < all.Count)
                if (all[at].IsActive)
                    return true;
            return false;
        }
    }
}
