/*
 * Shows a notice for each kind of missing ability, unless the preference store says that it was
 * told before. Tell marks it as told, fills the texts and shows the panel; the button's command
 * only hides it.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Platform;

namespace Ovra.Foundation;

public enum DeviceNotice { NoWebPages, NoVideo }

/// <summary>Tells the customer, once for each thing, what this device cannot do.</summary>
public sealed partial class DeviceNotices(Overlays overlays, DeviceTexts texts, PreferenceStore store) : ObservableObject
{
    [ObservableProperty] public partial bool IsShown { get; set; }
    public string Title { get; private set; } = "";
    public string Text { get; private set; } = "";
    public string Button { get; private set; } = "";

    public void Tell(DeviceNotice notice)
    {
        // The member's name is part of the stored key, as in "toldNoVideo": renaming one would
        // show its notice again.
        var told = "told" + notice;
        if (store.Truth(told)) return;
        store.Set(told, true);
        var key = notice == DeviceNotice.NoWebPages ? "no_web" : "no_video";
        (Title, Text, Button) = (texts[key + "_title"], texts[key + "_text"], texts["understood"]);
        // The texts raise no change notification, so they are set before the panel is shown.
        overlays.Show(this);
        IsShown = true;
    }

    [RelayCommand] void Understood() => IsShown = false;
}
