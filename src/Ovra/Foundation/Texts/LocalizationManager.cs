using Avalonia;
using Avalonia.Controls;
using Ovra.Backend;
using Ovra.Engine;

namespace Ovra.Foundation.Texts;

/// <summary>Texts from a table of their own, apart from the document. The app brings no such table along, and no screen asks for one.</summary>
public sealed class LocalizationManager(DebugLog log)
{
    const string missingTextString = "Localized text not found";

    /// <summary>Set once at the root of the window.</summary>
    public static readonly AttachedProperty<LocalizationManager?> InstanceProperty = AvaloniaProperty.RegisterAttached<
        LocalizationManager,
        Control,
        LocalizationManager?
    >("Instance", inherits: true);

    Dictionary<string, string> localizedText = [];
    bool isReady;

    public bool GetIsReady() => isReady;

    public string GetLocalizedValue(string key) => localizedText.GetValueOrDefault(key, missingTextString);

    /// <summary>Reads a table that somebody has put into the folder "Texts".</summary>
    public void LoadLocalisedText(string fileName)
    {
        using var file = typeof(LocalizationManager).Assembly.GetManifestResourceStream("Texts/" + fileName);
        if (file != null)
        {
            using var reader = new StreamReader(file);
            Take(Json.Read(reader.ReadToEnd()));
        }
        else
        {
            localizedText = [];
            log.Write(nameof(LocalizationManager), "Can not find file!");
            isReady = true;
        }
    }

    /// <summary>A key that comes twice ends the reading: the table is faulty and does not count as ready.</summary>
    internal void Take(Json table)
    {
        localizedText = [];
        isReady = false;
        foreach (var item in table["items"])
            if (!localizedText.TryAdd(item["key"], item["value"]))
                return;
        log.Write(nameof(LocalizationManager), $"Data loaded, dictionary contains: {localizedText.Count} entries");
        isReady = true;
    }
}

/// <summary>A text of that table, as it was when the screen opened.</summary>
public class LocalizedText : TextBlock
{
    protected override Type StyleKeyOverride => typeof(TextBlock);

    public string key { get; set; } = "";

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        if (GetValue(LocalizationManager.InstanceProperty) is { } table)
            Text = table.GetLocalizedValue(key);
    }
}
