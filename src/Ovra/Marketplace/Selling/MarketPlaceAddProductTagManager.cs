using System.Collections.ObjectModel;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;

namespace Ovra.Marketplace.Selling;

/// <summary>The tags of a product, and those that its category suggests.</summary>
public sealed partial class MarketPlaceAddProductTagManager : ObservableObject
{
    [ObservableProperty]
    public partial string tagsIF { get; set; } = "";
    public ObservableCollection<TagElementManager> firstTagsContainer { get; } = [];
    public ObservableCollection<TagElementV2Manager> secondTagsContainer { get; } = [];

    public List<string> Selected => [.. firstTagsContainer.Select(tag => tag.tagText)];

    /// <param name="interactable">False for a tag that cannot be removed.</param>
    public void addTag1(string text, bool interactable) =>
        firstTagsContainer.Add(new(text, interactable, tag => firstTagsContainer.Remove(tag)));

    public void addTag2(string text) =>
        secondTagsContainer.Add(
            new(
                text,
                suggestion =>
                {
                    if (secondTagsContainer.Remove(suggestion))
                        addTag1(text, true);
                }
            )
        );

    [RelayCommand]
    void addTag1FromtextField()
    {
        // Tags travel joined by bars: with one of its own a tag would come back as two.
        var tag = tagsIF.Replace("|", "");
        if (string.IsNullOrWhiteSpace(tag))
            return;
        addTag1(tag, true);
        tagsIF = "";
    }
}

public sealed partial class TagElementManager(string text, bool interactable, Action<TagElementManager> remove)
{
    public string tagText => text;
    public bool IsRemovable => interactable;

    [RelayCommand(CanExecute = nameof(IsRemovable))]
    void destroyTag() => remove(this);
}

public sealed partial class TagElementV2Manager(string text, Action<TagElementV2Manager> take)
{
    public string tagText => text;

    [RelayCommand]
    void Take() => take(this);
}
