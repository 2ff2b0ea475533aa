using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Values;

namespace Ovra.Foundation.Contacts;

/// <summary>
/// "For which number?" Every form that sends something to somebody has one, so that whatever was typed or picked is read, shown and
/// sent in the same way. A <see cref="ReceiverField"/> shows it.
/// </summary>
/// <param name="notMobile">What stands below the field when a contact or a number is no mobile number of this country.</param>
public sealed partial class Receiver(Scene scene, ContactListPluginWrapper contacts, Func<string> notMobile) : ObservableObject
{
    /// <summary>As it is typed; once it has been checked, as the customer reads it everywhere: 0691234567.</summary>
    [ObservableProperty]
    public partial string Number { get; set; } = "";

    [ObservableProperty]
    public partial string Error { get; set; } = "";

    partial void OnNumberChanged(string value) => Error = "";

    /// <summary>As backends take it; null for what is no mobile number.</summary>
    public string? Sent => PhoneNumbers.Sent(Number);

    /// <summary>False when nothing can be sent there: the field says so.</summary>
    public bool Check()
    {
        if (PhoneNumbers.Local(Number) is { } local)
            Number = local;
        else
            Error = notMobile();
        return Error == "";
    }

    [RelayCommand]
    void Pick() => contacts.startAndroidActivity(scene, Take);

    /// <param name="picked">As the address book has it; "" when nobody was chosen.</param>
    public void Take(string picked)
    {
        if (PhoneNumbers.Local(picked) is { } local)
            Number = local;
        // Unsaid, the number that stood there before would pass for the contact's.
        else if (picked != "")
            Error = notMobile();
    }
}
