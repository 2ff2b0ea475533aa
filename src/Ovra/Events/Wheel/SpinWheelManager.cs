using Avalonia.Media;
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Backend;

namespace Ovra.Events.Wheel;

/// <summary>One slice of the wheel.</summary>
/// <param name="icon">The address of its picture.</param>
public sealed record SpinItem(string text, string icon)
{
    /// <summary>Its weight in the draw.</summary>
    public int chance { get; set; } = 1;

    /// <summary>Without one it takes its turn in the wheel's own colours.</summary>
    public Color? color { get; init; }
}

/// <summary>
/// A prize wheel: draws a slice by weight, turns at full speed, and slows down over its last two turns so that the middle of that
/// slice stops under the pointer. Slices and angles are both counted from the top, against the clock.
/// </summary>
public sealed partial class SpinWheelManager(DebugLog log, Random random) : ObservableObject
{
    const int FewestItems = 3,
        FewestRounds = 3;
    const double LongestStep = 1 / 120.0;

    /// <summary>Degrees turned in this spin, and where it will end.</summary>
    double turned,
        whole;

    public bool reverseWheelRotation { get; init; }

    /// <summary>In degrees a second.</summary>
    public double spinSpeed { get; init; } = 400;
    public double minSpinSpeed { get; init; } = 40;
    public int spinRounds { get; init; } = 7;

    [ObservableProperty]
    public partial IReadOnlyList<SpinItem> items { get; private set; } = [];

    [ObservableProperty]
    public partial double Angle { get; private set; }

    [ObservableProperty]
    public partial bool IsSpinning { get; private set; }

    /// <summary>The slice that stands out; -1 for none.</summary>
    [ObservableProperty]
    public partial int Highlighted { get; private set; } = -1;
    public int selectedItem { get; private set; }

    double itemDegree => 360.0 / items.Count;

    public event Action? Finished;

    /// <summary>Takes the slices, unless they make no wheel.</summary>
    public bool AutoGenerateSpin(IReadOnlyList<SpinItem> slices)
    {
        if (slices.Count < FewestItems)
            return Refuse("Minimum Items Count Is 3.");
        if (slices.Any(s => s.chance < 0))
            return Refuse("Items chance can't be negative.");
        items = [.. slices.Select((slice, i) => slice.text == "" ? slice with { text = $"item {i}" } : slice)];
        Angle = 0;
        Highlighted = -1;
        return true;
    }

    // For trying out a wheel slice by slice.

    public void AddSlice(string text, string icon, int chance, Color? color = null) =>
        Rebuild([.. items, new(text, icon) { chance = chance, color = color }]);

    public void RemoveSlice(int index) => Rebuild([.. items.Where((_, i) => i != index)]);

    public void TestAddRandomSlice()
    {
        var colour = Color.FromRgb((byte)random.Next(256), (byte)random.Next(256), (byte)random.Next(256));
        AddSlice($"test{random.Next(1000)}", items.Count > 0 ? items[random.Next(items.Count)].icon : "", 1, colour);
    }

    public void TestRemoveLastSlice() => RemoveSlice(items.Count - 1);

    /// <summary>Slices that make no wheel yet are kept: the next one may complete it.</summary>
    void Rebuild(IReadOnlyList<SpinItem> slices)
    {
        items = slices;
        Angle = 0;
        AutoGenerateSpin(slices);
    }

    bool Refuse(string why)
    {
        log.Write(nameof(SpinWheelManager), why);
        return false;
    }

    public bool IsWheelSpinning() => IsSpinning;

    /// <summary>True when a spin has begun.</summary>
    public bool OnSpinButtonClick()
    {
        ResetSliceMovement();
        return !IsWheelSpinning() && Spin();
    }

    bool Spin()
    {
        if (items.Count < FewestItems)
            return Refuse("Minimum Items Count Is 3.");
        if (spinRounds < FewestRounds)
            return Refuse("Minimum Spin Count Is 3.");
        if (spinSpeed <= 0 || minSpinSpeed <= 0)
            return Refuse("Negative speed or 0 value will not work.");
        var weights = items.Sum(item => (long)item.chance);
        if (weights <= 0)
            return Refuse("No item has a chance.");

        // In whole numbers, so that rounding can never leave the draw without a slice.
        var draw = random.Next(1000);
        var sum = 0L;
        selectedItem = items.TakeWhile(item => (sum += item.chance) * 1000 <= draw * weights).Count();
        var finalRotation = itemDegree * (selectedItem + 0.5);
        turned = 0;
        whole = spinRounds * 360 + (reverseWheelRotation ? 360 - finalRotation : finalRotation);
        Angle = 0;
        IsSpinning = true;
        return true;
    }

    /// <summary>Turns on by so many seconds. The speed falls evenly with the way covered.</summary>
    public void Step(double seconds)
    {
        if (!IsSpinning)
            return;
        var slowsFrom = (spinRounds - 2) * 360;
        for (; seconds > 0 && turned < whole; seconds -= LongestStep)
        {
            var covered = Math.Max(0, (turned - slowsFrom) / (whole - slowsFrom));
            turned = Math.Min(whole, turned + Math.Min(seconds, LongestStep) * (minSpinSpeed + (spinSpeed - minSpinSpeed) * (1 - covered)));
        }
        Angle = turned % 360 * (reverseWheelRotation ? 1 : -1);
        if (turned == whole)
            OnFinishedSpin();
    }

    void OnFinishedSpin()
    {
        log.Write(nameof(SpinWheelManager), $"You have won, item : {selectedItem} ( {items[selectedItem].text} )");
        IsSpinning = false;
        SliceMovement();
        Finished?.Invoke();
    }

    void SliceMovement() => Highlighted = selectedItem;

    void ResetSliceMovement() => Highlighted = -1;
}
