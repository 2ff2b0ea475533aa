using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Values;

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

    /// <summary>Its place in the list; null where that cannot be read.</summary>
    public int? Number { get; } = Figures.ReadWhole(record["category"][0]["listHierarchyId"]);
    public IEnumerable<int> levelTypeStarContainer => Enumerable.Range(0, Math.Clamp(Number ?? 0, 0, StarSlots));

    /// <summary>Null where the backend does not say it: such a level cannot be played.</summary>
    public int? Questions { get; } = Figures.ReadWhole(GeneralFunctions.Characteristic(record, "no_of_questions"));

    [RelayCommand]
    void Start()
    {
        if (Questions != null)
            start(this);
    }
}
