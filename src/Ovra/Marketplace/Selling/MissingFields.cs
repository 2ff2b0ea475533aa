namespace Ovra.Marketplace.Selling;

/// <summary>What a form still lacks, in words, by the name of the field that has to be filled in.</summary>
public sealed class MissingFields(IReadOnlyDictionary<string, string> words)
{
    public static MissingFields None { get; } = new(new Dictionary<string, string>());

    public bool IsAny => words.Count > 0;

    /// <summary>"" for a field that lacks nothing.</summary>
    public string this[string field] => words.GetValueOrDefault(field, "");
}
