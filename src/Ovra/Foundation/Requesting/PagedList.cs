using System.Collections.ObjectModel;
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Design.Touch;

namespace Ovra.Foundation.Requesting;

/// <summary>
/// Rows that a backend hands out page by page. A page counts only once it has come, so a failed one is asked for again;
/// the answer to an older question is dropped.
/// </summary>
/// <param name="pageSize">A page with fewer rows is the last one.</param>
/// <param name="read">The rows of a page, counted from 0; null when they could not be had.</param>
public sealed partial class PagedList<T>(int pageSize, Func<int, Task<IReadOnlyList<T>?>> read) : ObservableObject
{
    int question,
        pages;
    bool isReading;

    public ObservableCollection<T> Rows { get; } = [];

    /// <summary>The first page is on its way.</summary>
    [ObservableProperty]
    public partial bool IsLoading { get; private set; }

    /// <summary>The first page did not come.</summary>
    [ObservableProperty]
    public partial bool HasFailed { get; private set; }

    [ObservableProperty]
    public partial bool HasMore { get; private set; }

    /// <summary>Rows that it turns down count for their page, but are not listed.</summary>
    public Predicate<T> Shows { get; init; } = _ => true;

    /// <summary>Asks for the next page as the list is scrolled: a <see cref="LongList"/> takes it.</summary>
    public LoadMoreHelperTool? More
    {
        get;
        init
        {
            field = value;
            value?.setCallback(LoadMore);
            value?.setLoadMoreToolStatus(false);
        }
    }

    partial void OnHasMoreChanged(bool value) => More?.setLoadMoreToolStatus(value);

    /// <summary>Starts over with the first page.</summary>
    /// <param name="keepRows">The same question as before: the old rows stay until the new ones are there.</param>
    public Task Reload(bool keepRows = false)
    {
        question++;
        IsLoading = true;
        HasFailed = false;
        if (!keepRows)
        {
            Rows.Clear();
            HasMore = false;
        }
        return Read(0);
    }

    public Task LoadMore() => HasMore && !isReading ? Read(pages) : Task.CompletedTask;

    async Task Read(int page)
    {
        var asked = question;
        IReadOnlyList<T>? rows = null;
        isReading = true;
        try
        {
            rows = await read(page);
            // A list without a row cannot be scrolled for more, and would claim to be empty.
            bool ShowsNothing() => Rows.Count == 0 && rows?.Any(Shows.Invoke) != true;
            while (asked == question && rows?.Count >= pageSize && ShowsNothing())
                rows = await read(++page);
        }
        finally
        {
            if (asked == question)
                Take(page, rows);
        }
    }

    void Take(int page, IReadOnlyList<T>? rows)
    {
        if (rows != null)
        {
            if (page == 0)
                Rows.Clear();
            foreach (var row in rows.Where(Shows.Invoke))
                Rows.Add(row);
            pages = page + 1;
            HasMore = rows.Count >= pageSize;
        }
        More?.WaitsForCustomer = rows == null;
        isReading = false;
        HasFailed = rows == null && Rows.Count == 0;
        IsLoading = false;
    }
}
