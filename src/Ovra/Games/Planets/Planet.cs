using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;

namespace Ovra.Games.Planets;

/// <param name="level">From 1.</param>
/// <param name="position">Among the four of its level, from 0.</param>
public sealed partial class Planet(int level, int position, Action<Planet> pick) : ObservableObject
{
    public int Level => level;
    public int Position => position;
    public string Name => $"Planet{level}{position}";

    /// <summary>What the backend calls it and its level; none before a flight.</summary>
    public (string Id, string Level)? Option { get; set; }

    [ObservableProperty]
    public partial bool CanBePicked { get; set; }

    [ObservableProperty]
    public partial bool PlanetPressed { get; set; }

    [ObservableProperty]
    public partial bool PlanetExplode { get; set; }

    [ObservableProperty]
    public partial bool Shrinks { get; set; }

    /// <summary>Megabytes or "monster", once its level is revealed.</summary>
    public string? Hid { get; set; }
    public bool HidMonster => "monster".Equals(Hid, StringComparison.OrdinalIgnoreCase);

    [RelayCommand]
    void Pick() => pick(this);
}
