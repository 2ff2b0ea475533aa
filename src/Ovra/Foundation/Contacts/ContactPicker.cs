/*
 * Turns the contact list into a question that can be awaited. Pick shows the list and waits on a
 * completion source; a chosen number completes it, and so does hiding the list, with "". The first
 * of them wins, because TrySetResult ignores whatever comes later.
 */
using Ovra.Engine;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Foundation.Contacts;

/// <summary>Lets the customer choose a number from the address book, by name or number.</summary>
public sealed class ContactPicker : ContactList
{
    TaskCompletionSource<string>? answer;

    /// <summary>It goes with the screen that asked.</summary>
    public ContactPicker(Overlays overlays, PageTexts texts, Device device, Stage stage)
        : base(overlays, texts, device) => stage.Left += (_, _) => IsShown = false;

    /// <summary>The number as the address book has it, "" when none was chosen.</summary>
    public async Task<string> Pick()
    {
        // A newer Pick ends the older one with "", so that its caller does not wait for ever.
        answer?.TrySetResult("");
        // The local keeps this call on its own source, even if a later Pick replaces the field.
        var mine = answer = new TaskCompletionSource<string>();
        await Show();
        return await mine.Task;
    }

    protected override void Chosen(string number) => answer?.TrySetResult(number);

    protected override void OnPropertyChanged(System.ComponentModel.PropertyChangedEventArgs e)
    {
        base.OnPropertyChanged(e);
        if (e.PropertyName == nameof(IsShown) && !IsShown)
            answer?.TrySetResult("");
    }

    protected override bool Matches(Contact contact, string search)
    {
        var words = Letters.Plain(contact.Name).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var wanted = Letters.Plain(search.Trim());
        var digits = string.Concat(search.Where(char.IsAsciiDigit));
        // An empty search matches everyone. Digits count from two on, without leading zeros: "069"
        // becomes "69", which is found in "+355 69 123 4567".
        return wanted == ""
            || words.Any(w => w.StartsWith(wanted))
            || Letters.Plain(contact.Name).StartsWith(wanted)
            || digits.Length > 1 && contact.Phones.Any(p => Digits(p).Contains(digits.TrimStart('0')));
    }

    static string Digits(string number) => string.Concat(number.Where(char.IsAsciiDigit));
}
