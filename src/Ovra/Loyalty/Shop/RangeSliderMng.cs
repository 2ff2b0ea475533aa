/*
 * Keeps two handle positions as fractions and converts them to whole numbers between minValue and
 * maxValue. Both setters go through Set, which clamps and then notifies; setMinMax changes only
 * the numbers behind the positions.
 */
using CommunityToolkit.Mvvm.ComponentModel;

namespace Ovra.Loyalty.Shop;

/// <summary>A range of whole numbers between two handles, each measured from its own end of the track.</summary>
public sealed class RangeSliderMng : ObservableObject
{
    const double Gap = 0.05;

    long minValue = 10,
        maxValue = 20;
    /// <summary>
    /// Distances from the left and from the right end; both start at 0, so the whole range is
    /// chosen.
    /// </summary>
    float minSlider,
        maxSlider;

    public string minValueTxt => getMinSliderValue().ToString();
    public string maxValueTxt => getMaxSliderValue().ToString();

    public long getMinSliderValue() => ValueAt(getMinBinarySliderValue());

    public long getMaxSliderValue() => ValueAt(getMaxBinarySliderValue());

    public float getMinBinarySliderValue() => minSlider;

    public float getMaxBinarySliderValue() => 1 - maxSlider;

    /// <summary>
    /// The cast drops the fraction: between 10 and 20, place 0.25 gives 12.5 and so 12.
    /// </summary>
    long ValueAt(float place) => (long)(place * (maxValue - minValue) + minValue);

    public void MinSliderValueChanged(double value) => Set(ref minSlider, value, other: maxSlider);

    public void MaxSliderValueChanged(double value) => Set(ref maxSlider, value, other: minSlider);

    void Set(ref float handle, double value, float other)
    {
        // Keeps the handles at least Gap apart: with the other at 0.3, this one stops at 0.65.
        handle = (float)Math.Max(0, Math.Min(value, 1 - (other + Gap)));
        // An empty name tells listeners that all properties may have changed.
        OnPropertyChanged("");
    }

    /// <summary>The handles keep their places on the track.</summary>
    public void setMinMax(long min, long max)
    {
        minValue = min;
        maxValue = max;
        OnPropertyChanged("");
    }
}
