using System.Globalization;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.Games.Quiz;

/// <summary>The card of a level.</summary>
public sealed partial class UNQuizLevelTypeManager(Json record, Action<UNQuizLevelTypeManager> start)
{
    const int StarSlots = 5;

    public string Id { get; } = record["id"][0]["value"];
    public string Name { get; } = record["name"];
    public string title { get; } = record["desc"];

    /// <summary>"" until its bonus has been won.</summary>
    public string bonusRetrievedText { get; } = record["shortDescription"];
    public int Number { get; } = int.Parse(record["category"][0]["listHierarchyId"], CultureInfo.InvariantCulture);
    public IEnumerable<int> levelTypeStarContainer => Enumerable.Range(0, Math.Clamp(Number, 0, StarSlots));

    /// <summary>Null where the backend does not say it: such a level cannot be played.</summary>
    public int? Questions { get; } =
        int.TryParse(
            GeneralFunctions.getStringFromCharacteristicsValueForObject(record, "no_of_questions"),
            CultureInfo.InvariantCulture,
            out var count
        )
            ? count
            : null;

    [RelayCommand]
    void Start()
    {
        if (Questions != null)
            start(this);
    }
}
