using System.Collections.ObjectModel;
using System.Text.RegularExpressions;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Desktop;

/// <summary>The text messages on the customer's phone.</summary>
sealed partial class PhoneMessages(Device device, PageTexts texts, TimeProvider time, Action close) : ObservableObject
{
    public ObservableCollection<PhoneMessage> Messages { get; } = [];

    [ObservableProperty]
    public partial string Number { get; private set; } = "";

    public bool HasNew => Messages.Any(m => m.IsNew);

    public void Arrived(string number, string sender, string text)
    {
        // Another number is another phone, with messages of its own.
        if (PhoneNumbers.Readable(number) is var owner && owner != Number)
            Messages.Clear();
        Number = owner;
        Seen();
        Messages.Add(new PhoneMessage(text, time.GetLocalNow().ToString("HH:mm"), message => Use(message, sender, text)));
    }

    public void Seen()
    {
        foreach (var message in Messages)
            message.IsNew = false;
    }

    // The bank names the amount first, and 2500 ALL is no code.
    [GeneratedRegex(@"(?<![0-9][.,])\b(?=[A-Z-]*[0-9])[A-Z0-9][A-Z0-9-]{3,}\b(?!\s*(?:ALL|KCoins|MB|GB)\b)")]
    private static partial Regex Code();

    /// <summary>The app reads a message with a link while it waits for one. Of any other the code is copied, for whatever page asks for it.</summary>
    async Task Use(PhoneMessage message, string sender, string text)
    {
        if (message.Link != "" && device.Sms.IsAwaited)
        {
            close();
            device.Sms.Receive(sender, text);
            return;
        }
        await device.Clipboard.SetText(Code().Match(text) is { Success: true } code ? code.Value : text);
        message.Note = texts["share_copied"];
    }
}

/// <summary>Tapping a message opens the link in it, as a phone would, or copies its code.</summary>
sealed partial class PhoneMessage(string text, string time, Func<PhoneMessage, Task> use) : ObservableObject
{
    readonly int link = text.IndexOf("http", StringComparison.Ordinal) is >= 0 and var at ? at : text.Length;

    public string Text => text[..link];
    public string Link => text[link..];
    public string Time => time;

    /// <summary>What the tap has done.</summary>
    [ObservableProperty]
    public partial string Note { get; set; } = "";

    [ObservableProperty]
    public partial bool IsNew { get; set; } = true;

    [RelayCommand]
    Task Tap() => use(this);
}
