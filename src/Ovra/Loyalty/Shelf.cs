using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Loyalty;

/// <summary>One list of the rewards as a <see cref="ShelfView"/> shows it: pulled to refresh, with a button for its next page.</summary>
public sealed partial class Shelf
{
    readonly Func<Func<Task>, Task> run;
    readonly string emptyKey;

    /// <param name="emptyKey">Of the title for an empty list; its text has the same key with "_text".</param>
    /// <param name="run">How the list's screen runs its tasks.</param>
    /// <param name="shows">The rows to list, if not all.</param>
    public Shelf(
        PageTexts texts,
        string emptyKey,
        int pageSize,
        Func<Func<Task>, Task> run,
        Func<int, Task<IEnumerable<object>?>> read,
        Predicate<object>? shows = null
    )
    {
        Texts = texts;
        this.emptyKey = emptyKey;
        this.run = run;
        Pages = new(pageSize, async page => (await read(page))?.ToList()) { Shows = shows ?? (_ => true) };
    }

    public PagedList<object> Pages { get; }
    public PageTexts Texts { get; }
    public string EmptyTitle => Texts[emptyKey];
    public string EmptyText => Texts[emptyKey + "_text"];

    /// <summary>A reading has ended, well or not.</summary>
    public event Action? Read;

    /// <summary>Another question: the old rows go at once.</summary>
    public Task StartOver() => Reading(() => Pages.Reload());

    /// <summary>The customer wants it read again.</summary>
    public event Action? AskedFor;

    public Task Refresh() => Reading(() => Pages.Reload(keepRows: true));

    [RelayCommand]
    Task ReadAgain()
    {
        AskedFor?.Invoke();
        return Refresh();
    }

    [RelayCommand]
    Task More() => Reading(Pages.LoadMore);

    Task Reading(Func<Task> read) =>
        run(async () =>
        {
            await read();
            Read?.Invoke();
        });
}
