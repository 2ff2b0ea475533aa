using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Foundation.Errors;

public enum DeviceNotice
{
    NoWebPages,
    NoVideo,
}

/// <summary>Tells the customer what this device cannot do.</summary>
public sealed partial class DeviceNotices(Overlays overlays, PageTexts texts, PreferenceStore store) : ObservableObject
{
    [ObservableProperty]
    public partial bool IsShown { get; set; }

    [ObservableProperty]
    public partial string Title { get; private set; } = "";

    [ObservableProperty]
    public partial string Text { get; private set; } = "";

    [ObservableProperty]
    public partial string Button { get; private set; } = "";

    /// <summary>Once for each thing.</summary>
    public void Tell(DeviceNotice notice)
    {
        var told = "told" + notice;
        if (store.Truth(told))
            return;
        store.Set(told, true);
        var key = notice == DeviceNotice.NoWebPages ? "no_web" : "no_video";
        Show(texts[key + "_title"], texts[key + "_text"]);
    }

    /// <summary>The disk took nothing of what has changed.</summary>
    public void TellNotSaved() => Show(texts["not_saved_title"], texts["not_saved_text"]);

    public void TellNoPicture() => Show(texts["no_picture_title"], texts["no_picture_text"]);

    /// <summary>Names the number or the address, so that the customer can get there another way.</summary>
    public void TellNoProgram(Uri address)
    {
        // A query may hold a whole letter, or a token.
        var place = Uri.UnescapeDataString(address.AbsoluteUri.Split('?')[0][(address.Scheme.Length + 1)..].Trim('/'));
        var (title, text) = address.Scheme switch
        {
            "tel" => ("no_calls_title", "no_calls_text"),
            "mailto" => ("no_mail_title", place == "" ? "no_mail_text" : "no_mail_to_text"),
            _ => ("no_program_title", "no_program_text"),
        };
        Show(texts[title], texts[text].Replace("{0}", place));
    }

    void Show(string title, string text)
    {
        Title = title;
        Text = text;
        Button = texts["understood"];
        overlays.Show(this);
        IsShown = true;
    }

    [RelayCommand]
    void Understood() => IsShown = false;
}
