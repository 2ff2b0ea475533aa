using System.Diagnostics;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Avalonia.Controls;
using Ovra.Backend;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Links;
using Ovra.Foundation.Web;
using Ovra.Platform;

namespace Ovra.Foundation;

/// <summary>The small tools that every screen uses. Those that ask the session or the device belong to an instance.</summary>
/// <param name="target">The screen that a link leads to.</param>
public sealed partial class GeneralFunctions(
    PreferenceStore store,
    Device device,
    Settings settings,
    Stage stage,
    UniWebviewController webview,
    DebugLog log,
    Func<Link, Target?> target
)
{
    // ---- named values in a backend's reply: of several with one name the last one counts

    static IEnumerable<Json> Entries(Json record) => record["parts"]["specification"]["characteristicsValue"];

    static IEnumerable<Json> EntriesV2(Json record) => record["parts"]["specification"]["characteristic"]["characteristicsValue"];

    static IEnumerable<Json> Named(IEnumerable<Json> entries, string name) => entries.Where(e => e["characteristicName"] == name);

    /// <summary>The value as it came: a figure reads otherwise as a number than as a text.</summary>
    public static Json Characteristic(Json record, string name) => Named(Entries(record), name).LastOrDefault()?["value"] ?? Json.Missing;

    public static string getStringFromCharacteristicsValueForObject(Json record, string name) => Characteristic(record, name);

    public static List<string> getListStringFromCharacteristicsValueForObject(Json record, string name) =>
        [.. Named(Entries(record), name).Select(e => e["value"].Text)];

    public static string getStringFromCharacteristicsValue(int index, Json array, string name) =>
        getStringFromCharacteristicsValueForObject(array[index], name);

    public static Json getObjectFromCharacteristicsWhereAtribute(int index, Json array, string member, string text) =>
        Entries(array[index]).LastOrDefault(e => e[member] == text) ?? Json.Missing;

    public static Json CharacteristicV2(Json record, string name) =>
        Named(EntriesV2(record), name).LastOrDefault()?["value"] ?? Json.Missing;

    public static string getStringFromCharacteristicsValueForObjectV2(Json record, string name) => CharacteristicV2(record, name);

    public static string getStringFromCharacteristicsValueV2(int index, Json array, string name, string member) =>
        Named(Entries(array[index]), name).LastOrDefault()?[member] ?? "";

    public static List<string> getStringListFromCharacteristicsValue(int index, Json array, string name, string member) =>
        [.. Named(Entries(array[index]), name).Select(e => e[member].Text)];

    public static string getStringFromCharacteristicsValueYouthProfilePattern(int index, Json array, string name, string member) =>
        Named(EntriesV2(array[index]), name).LastOrDefault()?[member] ?? "";

    // ---- hashes and texts

#pragma warning disable CA5351 // It names files, and protects nothing.
    public static string CreateMD5Hash(string text) => Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(text)));
#pragma warning restore CA5351

    public static string ComputeSha256Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    public static string removeCharsFromText(string text, IEnumerable<string> parts) =>
        parts.Where(p => p != "").Aggregate(text, (t, p) => t.Replace(p, ""));

    public static string Get_N_Characters_From_String(string text, int n) =>
        string.IsNullOrEmpty(text) ? text : text[..Math.Min(text.Length, n)];

    /// <summary>Of a name that may carry marks of rich text.</summary>
    public static string Initial(string name) => Get_N_Characters_From_String(RichText.Plain(name), 1);

    /// <summary>The step that a stack trace is about, for log lines: what stands between its first angle brackets.</summary>
    public static string getNameOfCoroutine(string stackTrace)
    {
        var start = stackTrace.IndexOf('<') + 1;
        var end = stackTrace.IndexOf('>', start);
        return start == 0 || end < 0 ? "" : stackTrace[start..end];
    }

    /// <summary>The label of the step that is running now.</summary>
    public static string getNameOfCoroutine()
    {
        foreach (var frame in new StackTrace().GetFrames())
        {
            // A step that waits is a type of its own, named after it; one within another step stands last.
            if (DiagnosticMethodInfo.Create(frame) is not { } method)
                continue;
            var name = getNameOfCoroutine($"{method.DeclaringTypeName?.Split('+')[^1]}".Replace("<<", "<"));
            if (name != "")
                return name;
        }
        return "";
    }

    // ---- the customer

    /// <summary>False only for somebody known not to be a subscriber of the operator.</summary>
    public bool isNumberKorvanet() => store.Text(Cons.KorOrNot) != "0";

    public bool isNumberHybrid() => store.Has(Cons.tariffPlan) && store.Text(Cons.tariffPlan) is not ("Plimo" or "KNPlimo");

    // ---- the device

    public bool CheckInternetConnection() => device.Network.IsReachable;

    /// <summary>Opens an address outside the app. Texts come from afar, so only what a browser, phone or mail program opens goes out.</summary>
    public void OpenUrlExternaly(string url)
    {
        url = url.Trim();
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address))
            return;
        // The store pages are this machine's own settings.
        if (url == settings.StorePage || url == settings.MivraStorePage)
            device.Addresses.Open(address);
        else
            device.Addresses.OpenIfHarmless(address);
    }

    /// <summary>Opens the app's page in the store.</summary>
    public void goToStore() => OpenUrlExternaly(settings.StorePage);

    /// <summary>How much of a window the on-screen keyboard hides.</summary>
    public static double getKeyboardSize(TopLevel window) => window.InputPane?.OccludedRect.Height ?? 0;

    /// <summary>True at the first call for a key since the app was installed or the customer signed out.</summary>
    public bool checkFirstTimeInScenes(string key)
    {
        if (store.Whole(key, 1) != 1)
            return false;
        store.Set(key, 0);
        return true;
    }

    // ---- logs

    /// <summary>A line that is easy to find among the others.</summary>
    public void UniversalLog(string message) => log.Write(nameof(UniversalLog), "qqq" + message);

    readonly Lock logs = new();

    /// <summary>Adds a line to a log in the data folder, which starts anew above a megabyte. Where nothing can be written, all else goes on.</summary>
    public void writeToLogFile(string fileName, string message)
    {
        var path = Path.Combine(device.DataFolder, fileName);
        var line = $"{message}{new string(' ', 33)}:{stage.Time.GetLocalNow().DateTime.ToString(CultureInfo.CurrentCulture)}\n";
        try
        {
            lock (logs)
            {
                if (new FileInfo(path) is { Exists: true, Length: > 1_000_000 })
                    File.WriteAllText(path, line);
                else
                    File.AppendAllText(path, line);
            }
            log.Write(nameof(writeToLogFile), path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Write(nameof(writeToLogFile), e.Message);
        }
    }

    /// <summary>Its lines tell what the customer has seen, and when.</summary>
    public void DeleteLogFile(string fileName)
    {
        try
        {
            lock (logs)
                File.Delete(Path.Combine(device.DataFolder, fileName));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Write(nameof(DeleteLogFile), e.Message);
        }
    }
}
