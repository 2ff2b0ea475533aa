using System.Collections.ObjectModel;
using Avalonia;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;

namespace Ovra.Home.Offers;

/// <summary>Lets a flower come up somewhere on its panel every two seconds, one at a time.</summary>
public sealed class FlowerController(Scene scene, Random random) : Controller(scene)
{
    const double Life = 2;

    /// <summary>Each flower is followed by another one.</summary>
    public bool spownShowIndicator { get; set; } = true;

    public ObservableCollection<Flower> panel { get; } = [];

    /// <summary>Somebody has caught a flower.</summary>
    public event Action? Caught;

    public void SpownFlower()
    {
        var flower = new Flower(random.Next(-150, 150), random.Next(-100, 300), () => Caught?.Invoke());
        panel.Add(flower);
        RunTaskAfterDelay(Life, () => panel.Remove(flower));
        if (spownShowIndicator)
            _ = reSpown();
    }

    Task reSpown() =>
        Run(async () =>
        {
            await Wait(Life);
            SpownFlower();
        });
}

/// <param name="x">To the right, from -150 to 149.</param>
/// <param name="y">Upwards, from -100 to 299.</param>
public sealed class Flower(int x, int y, Action caught)
{
    // The part of the panel in which a whole flower fits, below the title.
    const double Left = 4,
        Top = 52,
        Width = 166,
        Height = 168;

    public Thickness Place => new(Left + (x + 150) / 299.0 * Width, Top + (299 - y) / 399.0 * Height, 0, 0);
    public IRelayCommand CatchCommand { get; } = new RelayCommand(caught);
}
