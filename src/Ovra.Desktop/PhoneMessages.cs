using System.Collections.ObjectModel;
using System.Windows.Input;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Contacts;
using Ovra.Platform;

namespace Ovra.Desktop;

/// <summary>The text messages on the customer's phone.</summary>
sealed partial class PhoneMessages(Device device, Action close) : ObservableObject
{
    public ObservableCollection<PhoneMessage> Messages { get; } = [];

    [ObservableProperty] public partial string Number { get; private set; } = "";

    public bool HasNew => Messages.Any(m => m.IsNew);

    public void Arrived(string number, string sender, string text)
    {
        // Another number is another phone, with messages of its own.
        if (PhoneNumbers.Readable(number) is var owner && owner != Number) Messages.Clear();
        Number = owner;
        Seen();
        Messages.Add(new PhoneMessage(text, DateTime.Now.ToString("HH:mm"), new RelayCommand(() =>
        {
            close();
            device.Sms.Receive(sender, text);
        })));
    }

    public void Seen()
    {
        foreach (var message in Messages) message.IsNew = false;
    }
}

/// <summary>Tapping a message opens the link in it, as a phone would.</summary>
sealed partial class PhoneMessage(string text, string time, ICommand tap) : ObservableObject
{
    readonly int link = text.IndexOf("http", StringComparison.Ordinal) is >= 0 and var at ? at : text.Length;

    public string Text => text[..link];
    public string Link => text[link..];
    public string Time => time;
    public ICommand Tap => tap;
    [ObservableProperty] public partial bool IsNew { get; set; } = true;
}
