namespace Ovra.Platform;

/// <summary>The people that the customer knows.</summary>
public interface IAddressBook
{
    Task<IReadOnlyList<Contact>> Read();

    /// <summary>Takes over the people of a contacts file; how many are new.</summary>
    Task<int> Add(byte[] file);
}

public sealed record Contact(string Name, IReadOnlyList<string> Phones);
