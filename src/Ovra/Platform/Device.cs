namespace Ovra.Platform;

/// <summary>What the phone, or here the desktop, does for the app.</summary>
public sealed record Device
{
    /// <summary>Where the app keeps its files.</summary>
    public required string DataFolder { get; init; }
    public required INetwork Network { get; init; }
    public required IAddresses Addresses { get; init; }
    public required IWebViews WebViews { get; init; }
    public required IVideos Videos { get; init; }
    public required ICamera Camera { get; init; }
    public required ISpeaker Speaker { get; init; }
    public required IFiles Files { get; init; }
    public required IPermissions Permissions { get; init; }
    public required IClipboard Clipboard { get; init; }
    public required IAddressBook AddressBook { get; init; }
    public required IPdfReader PdfReader { get; init; }
    public required IQrReader QrReader { get; init; }

    /// <summary>Null where there is none.</summary>
    public IGyroscope? Gyroscope { get; init; }

    /// <summary>Ends the app, as the back key does on the home screen.</summary>
    public Action Quit { get; set; } = () => { };
    public LinkDelivery Links { get; } = new();
    public SmsReceiver Sms { get; } = new();

    /// <summary>"ios" on an iPhone or iPad, "android" everywhere else.</summary>
    public string OsType { get; init; } = "android";
    public string AppVersion { get; init; } = "1.0.0";
}

public interface INetwork
{
    /// <summary>The device has any way to reach the network.</summary>
    bool IsReachable { get; }
}

public interface IAddresses
{
    /// <summary>Opens an address in the program that the system has for it.</summary>
    void Open(Uri address);

    /// <summary>The system has none, as it may turn out a moment later.</summary>
    event Action<Uri>? NotOpened;
}

public static class Addresses
{
    /// <summary>For an address that a text or a page names: the system would also open files and start programs.</summary>
    public static void OpenIfHarmless(this IAddresses addresses, Uri address)
    {
        if (address.Scheme is "http" or "https" or "tel" or "mailto")
            addresses.Open(address);
    }
}

/// <summary>Hands over links that were opened outside the app.</summary>
public sealed class LinkDelivery
{
    public event Action<string>? LinkActivated;

    public void Deliver(string link) => LinkActivated?.Invoke(link);
}

/// <summary>Text messages that arrive on the customer's phone.</summary>
public sealed class SmsReceiver
{
    public event Action<string, string>? OnSMSReceived;

    /// <summary>A screen is open that reads them.</summary>
    public bool IsAwaited => OnSMSReceived != null;

    public void Receive(string sender, string text) => OnSMSReceived?.Invoke(sender, text);
}
