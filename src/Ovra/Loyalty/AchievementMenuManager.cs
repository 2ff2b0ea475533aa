using CommunityToolkit.Mvvm.ComponentModel;

namespace Ovra.Loyalty;

/// <summary>The two sides of a tab: one panel while its toggle is on, the other one while it is off.</summary>
/// <param name="handleHideToogle">Told of the toggle after each change.</param>
public sealed partial class AchievementMenuManager(Action<bool> handleHideToogle) : ObservableObject
{
    [ObservableProperty]
    public partial bool toggle { get; set; }

    partial void OntoggleChanged(bool value) => handleHideToogle(value);
}
