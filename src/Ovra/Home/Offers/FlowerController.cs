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
        After(Life, () =>
        {
            panel.Remove(flower);
            if (spownShowIndicator) SpownFlower();
        });
    }
}

/// <param name="x">To the right, in a layout twice as wide as the screen.</param>
/// <param name="y">Upwards.</param>
public sealed class Flower(int x, int y, Action caught)
{
    const double Scale = 0.52;

    /// <summary>From the middle of the panel's lower half, so that all of them stay on it.</summary>
    public Thickness Place => new(2 * x * Scale, 100, 0, 2 * y * Scale);
    public IRelayCommand CatchCommand { get; } = new RelayCommand(caught);
}
