using Ovra.Platform;

namespace Ovra.Foundation.Contacts;

/// <summary>The numbers that the customer has sent something to, kept under one key: oldest first, with commas between.</summary>
public sealed class RecentRecipients(PreferenceStore store, string key)
{
    string[] Stored => store.Text(key).Split(',');

    /// <summary>The last three, as they were stored and in that order.</summary>
    public IReadOnlyList<string> Latest => [.. Stored.Where(number => number != "").Reverse().Distinct().Take(3).Reverse()];

    /// <summary>A number that is known already keeps its place.</summary>
    public void Add(string number)
    {
        if (!Stored.Contains(number, StringComparer.OrdinalIgnoreCase))
            Append(number);
    }

    /// <summary>A number that is known already becomes the latest again.</summary>
    public void Append(string number) => store.Set(key, $"{store.Text(key)},{number}");
}
