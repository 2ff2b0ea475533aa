using System.Numerics;
using Avalonia.Media;
using Ovra.Design.Space;

namespace Ovra.Games.Stairs.Rules;

/// <summary>The sea far below the stairs: a grid of waves whose colour slowly changes during a run.</summary>
public sealed class WaterPlaneGenerator(World world, Random random) : Node(world)
{
    public const int gridSize = 16;
    public const float xSize = 40,
        zSize = 25,
        streng = 2;

    const float scale = 5;

    static readonly Color[] waterColors = [Paint.Rgb(0x5A4FD0), Paint.Rgb(0x2F6FD6), Paint.Rgb(0x8B3FC4), Paint.Rgb(0x1F8F9E)];

    readonly Vector3[,] vertices = new Vector3[gridSize + 1, gridSize + 1];
    Color from;
    int next;
    float offset,
        changing = float.MaxValue;

    public Color Colour { get; private set; } = waterColors[0];

    /// <summary>A point of the grid, from the middle of the sea.</summary>
    public Vector3 this[int across, int along] => vertices[across, along];

    protected override void OnActivated() => Update();

    protected internal override void Update()
    {
        for (var i = 0; i <= gridSize; i++)
        for (var j = 0; j <= gridSize; j++)
        {
            var x = i * xSize / gridSize - xSize / 2;
            var z = j * zSize / gridSize - zSize / 2;
            vertices[i, j] = new(x, Curves.Noise(scale * x + offset, scale * z + offset) * streng, z);
        }
        offset += World.Step;
    }

    /// <summary>One step on the way to another colour of the palette, which takes that long.</summary>
    public void ChangeColour(float time)
    {
        if (time <= 0)
            return;
        if (changing >= time)
        {
            from = Colour;
            next = (next + 1 + random.Next(waterColors.Length - 1)) % waterColors.Length;
            changing = 0;
        }
        changing += World.Step;
        Colour = from.Mix(waterColors[next], changing / time);
    }
}
