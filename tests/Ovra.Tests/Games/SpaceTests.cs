/*
 * Checks the parts beneath the games without a whole app: the stepping of a world, the tasks of
 * its nodes, easing curves, ray hits and touches on a view. The world tests hand frame lengths to
 * Advance and look at the steps it returns or at what a task has counted. The touch test needs a
 * bench that shows the view, and reads what the view's overrides recorded.
 */
using System.Numerics;
using Avalonia.Headless.XUnit;
using Ovra.Design.Space;
using Ovra.Tests.Design;
using Xunit;

namespace Ovra.Tests.Games;

public class SpaceTests
{
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void A_second_is_sixty_steps_on_any_display(int frames)
    {
        var world = new World();
        Assert.Equal(600, Enumerable.Range(0, 10 * frames).Sum(_ => world.Advance(1.0 / frames)));
    }

    [Fact]
    public void Uneven_frames_of_about_the_right_length_get_one_step_each()
    {
        var world = new World();
        // The frames average 16 ms, so 600 of them last 9.6 s, which is only 576 steps of 1/60 s.
        // One step for each frame means that small deviations are not added up.
        Assert.All(Enumerable.Range(0, 600), frame => Assert.Equal(1, world.Advance(frame % 2 == 0 ? 0.014 : 0.018)));
    }

    [Fact]
    public void A_task_waits_whole_steps_and_ends_with_its_node_for_good()
    {
        var world = new World();
        var parent = new Node(world);
        var child = new Counter(world);
        parent.Activate();
        child.Activate(parent: parent);
        child.Begin();
        Assert.Equal(1, child.Count);
        // Two waits of 0.05 s fit into 0.1 s: 1 + 2 = 3.
        world.Advance(0.1);
        Assert.Equal(3, child.Count);

        parent.Deactivate();
        child.Activate();
        world.Advance(1);
        Assert.Equal(3, child.Count);
    }

    /// <summary>
    /// By hand: 1 - 0.5³ = 0.875, 1 - 2 · 0.25² = 0.875 and 16 · 0.25⁵ = 1/64.
    /// </summary>
    [Theory]
    [InlineData(LerpType.Liner, 0.25f, 0.25f)]
    [InlineData(LerpType.EaseInQuad, 0.5f, 0.25f)]
    [InlineData(LerpType.EaseOutCubic, 0.5f, 0.875f)]
    [InlineData(LerpType.EaseInOutQuad, 0.75f, 0.875f)]
    [InlineData(LerpType.EaseInOutQuint, 0.25f, 1 / 64f)]
    public void Curves_have_their_degree_and_direction(LerpType curve, float t, float eased) =>
        Assert.Equal(eased, Curves.Ease(curve, t), 4);

    /// <summary>
    /// The box stands on the origin with its top at y = 1, so a ray of length 2 just reaches it
    /// from y = 3.
    /// </summary>
    [Theory]
    [InlineData(0, 3, true)]
    [InlineData(0, 3.1f, false)]
    [InlineData(1.1f, 2, false)]
    [InlineData(0, -1, false)]
    public void A_ray_hits_within_its_length_and_never_behind_it(float x, float y, bool hits) =>
        Assert.Equal(hits, Box.On(default, new(2, 1, 2)).IsHit(new(x, y, 0), -Vector3.UnitY, 2));

    [AvaloniaFact]
    public void What_one_finger_drags_no_other_one_moves_or_lets_go()
    {
        var view = new Dragged();
        using var bench = new Bench(view);

        var first = bench.Touch(new(100, 400));
        var second = bench.Touch(new(300, 400));
        first.Move(new(139, 400));
        second.Move(new(20, 400));
        second.Lift(new(20, 400));
        first.Move(new(178, 400));
        // 78 units of the first finger make 0.2; the second finger's 280 add nothing.
        Assert.Equal((0.2, false), (Math.Round(view.Right, 3), view.IsLetGo));
        first.Lift(new(178, 400));
        Assert.True(view.IsLetGo);

        bench.Touch(new(300, 400)).Move(new(339, 400));
        Assert.Equal(0.3, Math.Round(view.Right, 3));
    }

    sealed class Dragged : SpaceView
    {
        public double Right { get; private set; }
        public bool IsLetGo { get; private set; }

        protected override Camera Camera { get; } = new();

        protected override void Draw(Painter painter) { }

        protected override void OnDragged(float right, float down) => Right += right;

        protected override void OnLetGo() => IsLetGo = true;
    }

    sealed class Counter(World world) : Node(world)
    {
        public int Count { get; private set; }

        public void Begin() => Start(Counting());

        /// <summary>
        /// Counts once before the first wait, so Begin alone gives 1.
        /// </summary>
        IEnumerator<float> Counting()
        {
            for (Count++; ; Count++)
                yield return 0.05f;
        }
    }
}
