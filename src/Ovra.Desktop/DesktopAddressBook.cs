using System.Text;
using Ovra.Platform;

namespace Ovra.Desktop;

/// <summary>The people in contacts.vcf in the data folder, which any address book program reads too.</summary>
sealed class DesktopAddressBook(string dataFolder, Func<IEnumerable<Contact>> beginning) : IAddressBook
{
    readonly string path = Path.Combine(dataFolder, "contacts.vcf");

    public Task<IReadOnlyList<Contact>> Read() =>
        Task.Run<IReadOnlyList<Contact>>(() => File.Exists(path) ? ContactFile.Read(File.ReadAllText(path)) : [.. beginning()]);

    public async Task<int> Add(byte[] file)
    {
        var known = (await Read()).ToList();
        var names = known.SelectMany(c => c.Phones.Select(p => (c.Name, p))).ToHashSet();
        var added = ContactFile.Read(ContactFile.Text(file)).Where(c => c.Phones.Any(p => !names.Contains((c.Name, p)))).ToList();
        if (added.Count > 0)
            PrivateFolder.Replace(path, Encoding.UTF8.GetBytes(ContactFile.Write(known.Concat(added))));
        return added.Count;
    }
}
