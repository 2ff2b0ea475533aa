/*
 * Reads the address book, sorts it and turns it into flat rows of letters and numbers for a sheet.
 * Show reads before the sheet appears; typing only filters the contacts already held, while adding
 * a file reads the book again. A derived class decides what matches a search, which numbers of a
 * person are offered and what happens to the chosen one.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Foundation.Contacts;

/// <summary>The customer's address book as a sheet with a search field. A tap chooses one number.</summary>
public abstract partial class ContactList(Overlays overlays, PageTexts texts, Device device) : ObservableObject
{
    // Without a language's own rules at hand, the letters of this country stand where its phone books have them.
    const string Alphabet = "aàáâäbcçdeèéêëfghiìíîïjklmnoòóôöpqrstuùúûüvwxyz";
    /// <summary>
    /// Sorted by name and without people who have no number; Fill relies on that order for its
    /// headings.
    /// </summary>
    IReadOnlyList<Contact> contacts = [];

    public PageTexts Texts => texts;

    [ObservableProperty]
    public partial bool IsShown { get; set; }

    [ObservableProperty]
    public partial string searchInputField { get; set; } = "";

    /// <summary>Letters and, below each, its people.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(FoundNobody))]
    public partial IReadOnlyList<object> Rows { get; private set; } = [];

    [ObservableProperty, NotifyPropertyChangedFor(nameof(FoundNobody))]
    public partial bool IsEmpty { get; private set; }
    /// <summary>
    /// Tells a search without a hit from an address book that has nobody to offer.
    /// </summary>
    public bool FoundNobody => !IsEmpty && Rows.Count == 0;

    /// <summary>Why a file has added nobody.</summary>
    [ObservableProperty]
    public partial string FileFault { get; private set; } = "";

    protected abstract bool Matches(Contact contact, string search);

    protected virtual IEnumerable<string> Numbers(Contact contact) => contact.Phones;

    protected abstract void Chosen(string number);

    protected async Task Show()
    {
        searchInputField = "";
        FileFault = "";
        await Read();
        overlays.Show(this);
        IsShown = true;
    }

    async Task Read()
    {
        contacts =
        [
            .. (await device.AddressBook.Read()).Where(c => c.Phones.Count > 0).OrderBy(c => c.Name, Comparer<string>.Create(Compare)),
        ];
        IsEmpty = contacts.Count == 0;
        Fill();
    }

    /// <summary>
    /// Runs on each change of the search text and filters without reading the device again.
    /// </summary>
    partial void OnsearchInputFieldChanged(string value) => Fill();

    protected void Fill()
    {
        var rows = new List<object>();
        foreach (var contact in contacts.Where(c => searchInputField == "" || Matches(c, searchInputField)))
        {
            var letter = Letter(contact.Name);
            // A heading is due at the start and whenever the initial changes: Ana, Arta and Ben
            // give A, Ana, Arta, B, Ben. Each number of a person is a row of its own.
            if (rows.LastOrDefault() is not ContactRow last || last.Initial != letter)
                rows.Add(new ContactLetter(letter));
            rows.AddRange(
                Numbers(contact)
                    .Select(number => new ContactRow(
                        contact.Name,
                        PhoneNumbers.Readable(number),
                        letter,
                        new RelayCommand(() => Choose(number))
                    ))
            );
        }
        Rows = rows;
    }

    /// <summary>
    /// Gets the number as Numbers gave it, not the readable form shown in the row.
    /// </summary>
    void Choose(string number)
    {
        Chosen(number);
        IsShown = false;
    }

    [RelayCommand]
    async Task AddFromFile()
    {
        // Without a picked file everything stays as it was, including an earlier fault.
        if (await device.Files.Pick(FileKind.Contacts, texts["contacts_add"]) is not { } file)
            return;
        try
        {
            FileFault = await device.AddressBook.Add(file.Content) > 0 ? "" : texts["contacts_nobody_new"];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            FileFault = texts["contacts_not_saved"];
        }
        // Also runs after a failed save, so that the rows show what the book really holds. The
        // search text stays in force.
        await Read();
    }

    /// <summary>
    /// An accented initial keeps its accent and so has its own heading; an empty name or one that
    /// starts with a digit goes under "#".
    /// </summary>
    static string Letter(string name) => name.Length > 0 && char.IsLetter(name[0]) ? name[..1].ToUpperInvariant() : "#";

    /// <summary>
    /// Compares letter by letter without regard to case, by position in Alphabet: "Çela" comes
    /// before "Dea", as ç stands at 7 and d at 8. Letters missing there follow by character code
    /// from 1000 on, and other characters get -1, before every letter. If one name begins with the
    /// other, the shorter comes first.
    /// </summary>
    static int Compare(string one, string other)
    {
        static int Place(char letter) =>
            Alphabet.IndexOf(char.ToLowerInvariant(letter)) is >= 0 and var place ? place
            : char.IsLetter(letter) ? 1000 + letter
            : -1;
        for (var i = 0; i < Math.Min(one.Length, other.Length); i++)
            if (Place(one[i]).CompareTo(Place(other[i])) is not 0 and var order)
                return order;
        return one.Length.CompareTo(other.Length);
    }
}

public sealed record ContactLetter(string Letter);

public sealed record ContactRow(string Name, string Number, string Initial, IRelayCommand Tap)
{
    // Each person keeps their colour.
    int Tint => Name.Sum(c => c) % 3;
    /// <summary>
    /// The character codes of the name decide: "Ana" sums to 272, which leaves 2 when divided by 3,
    /// so it is mango. A remainder of 0 sets neither flag.
    /// </summary>
    public bool IsLime => Tint == 1;
    public bool IsMango => Tint == 2;
}
