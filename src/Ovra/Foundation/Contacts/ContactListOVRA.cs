using Ovra.Backend;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Foundation.Contacts;

/// <summary>The contact list for devices without a picker of their own: it fills a receiver field itself.</summary>
public sealed class ContactListOVRA(Overlays overlays, PageTexts texts, Device device, DebugLog log, Action<string> receiverInput)
    : ContactList(overlays, texts, device)
{
    /// <summary>Reads the contacts and shows them.</summary>
    public async Task Open()
    {
        try
        {
            await onDone();
        }
        catch (IOException e)
        {
            onLoadFailed(e.Message);
        }
    }

    public Task onDone() => Show();

    public void onLoadFailed(string reason) => log.Write(nameof(ContactListOVRA), "Failed to load Contacts, reason: " + reason);

    public void onSearchTextValueChanged() => Fill();

    /// <summary>Only a mobile number of this country gets into the field.</summary>
    public void FillForSelectedMsisdn(string selectedPhoneNumber)
    {
        if (PhoneNumbers.Local(selectedPhoneNumber) is { } local)
            receiverInput(local);
    }

    public void closeIosContactsPanel() => IsShown = false;

    protected override bool Matches(Contact contact, string search) => contact.Name.StartsWith(search, StringComparison.Ordinal);

    protected override IEnumerable<string> Numbers(Contact contact) => contact.Phones.Take(1);

    protected override void Chosen(string number) => FillForSelectedMsisdn(number);
}
