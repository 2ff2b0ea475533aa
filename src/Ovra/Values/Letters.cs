namespace Ovra.Values;

public static class Letters
{
    /// <summary>A text as searches compare it: many type Albanian without its two marked letters.</summary>
    public static string Plain(string text) => text.ToLowerInvariant().Replace('ë', 'e').Replace('ç', 'c');
}
