using Ovra.Platform;

namespace Ovra.Foundation.Contacts;

/// <summary>The numbers that the customer has sent something to, kept under one key: oldest first, with commas between.</summary>
public sealed class RecentRecipients(PreferenceStore store, string key)
{
    string[] Stored => store.Text(key).Split(',');

    /// <summary>The last three, as they were stored and in that order.</summary>
    public IReadOnlyList<string> Latest => [.. Stored.Where(number => number != "").Distinct().TakeLast(3)];

    /// <summary>A number that is known already keeps its place.</summary>
    public void Add(string number)
    {
        if (!Stored.Contains(number, StringComparer.OrdinalIgnoreCase)) store.Set(key, $"{store.Text(key)},{number}");
    }
}
