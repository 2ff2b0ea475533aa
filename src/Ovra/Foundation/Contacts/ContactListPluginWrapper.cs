using Ovra.Backend;
using Ovra.Engine;
using Ovra.Platform;

namespace Ovra.Foundation.Contacts;

/// <summary>What screens ask of the phone around the app: its contacts, the permission to read SMS, its log.</summary>
public sealed class ContactListPluginWrapper(ContactPicker picker, Device device, DebugLog log)
{
    /// <summary>
    /// Lets the customer pick a contact. The number comes back as the address book has it, "" when nothing was chosen; a
    /// scene that has closed by then gets no answer.
    /// </summary>
    public async void startAndroidActivity(Scene receiver, Action<string> callback)
    {
        if (device.OsType != "android")
            return;
        try
        {
            var number = await picker.Pick();
            if (!receiver.IsClosed)
                callback(number);
        }
        catch (Exception e)
        {
            receiver.Stage.Report(e);
        }
    }

    public async void startRequestSmsPermissionActivity()
    {
        try
        {
            await device.Permissions.Ask(Permission.Sms);
            log.Write(nameof(ContactListPluginWrapper), "SMS permission asked for");
        }
        catch (Exception e)
        {
            log.Write(nameof(ContactListPluginWrapper), e.Message);
        }
    }

    public void logCat(string message) => log.Write("LogCat", message);
}
