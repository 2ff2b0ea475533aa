using Avalonia.Media.Imaging;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Foundation.Share;

/// <summary>Takes a text or a picture out of the app: to the clipboard, into an e-mail or onto the disk.</summary>
public sealed partial class ShareSheet : ObservableObject
{
    readonly Overlays overlays;
    readonly PageTexts texts;
    readonly Device device;
    readonly Stage stage;
    string fileName = "";
    byte[] file = [];
    int showing;

    public ShareSheet(Overlays overlays, PageTexts texts, Device device, Stage stage)
    {
        this.overlays = overlays;
        this.texts = texts;
        this.device = device;
        this.stage = stage;
        stage.Left += (_, _) => IsShown = false;
    }

    public PageTexts Texts => texts;

    [ObservableProperty]
    public partial bool IsShown { get; set; }

    [ObservableProperty]
    public partial string Text { get; private set; } = "";

    [ObservableProperty]
    public partial Bitmap? Picture { get; private set; }

    /// <summary>What came of the last tap.</summary>
    [ObservableProperty]
    public partial string Done { get; private set; } = "";

    TaskCompletionSource away = new();

    /// <summary>Ends when the sheet has gone and the screen below can be read again.</summary>
    public Task PutAway => IsShown ? away.Task : Task.CompletedTask;

    partial void OnIsShownChanged(bool value)
    {
        if (value)
            away = new();
        else
            away.TrySetResult();
    }

    public void ShareText(string text) => Show(text, null);

    /// <param name="name">The name that a saved copy gets, e.g. "ticket.png".</param>
    public void SharePicture(string name, byte[] content)
    {
        fileName = name;
        file = content;
        Show("", new Bitmap(new MemoryStream(content)));
    }

    void Show(string text, Bitmap? picture)
    {
        Text = text;
        Picture = picture;
        Done = "";
        showing++;
        overlays.Show(this);
        IsShown = true;
    }

    [RelayCommand]
    async Task Copy()
    {
        if (Picture is { } picture)
            await device.Clipboard.SetPicture(picture);
        else
            await device.Clipboard.SetText(Text);
        await Finish(texts["share_copied"]);
    }

    [RelayCommand]
    void Mail()
    {
        device.Addresses.Open(new Uri("mailto:?body=" + Uri.EscapeDataString(Text)));
        IsShown = false;
    }

    [RelayCommand]
    async Task Save()
    {
        try
        {
            if (await device.Files.Save(fileName, file))
                await Finish(texts["share_saved"]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (await Say(texts["share_not_saved"], seconds: 2.5))
                Done = "";
        }
    }

    async Task Finish(string done)
    {
        if (await Say(done, seconds: 1))
            IsShown = false;
    }

    /// <summary>False when something else is being shared by the time it has been read.</summary>
    async Task<bool> Say(string text, double seconds)
    {
        Done = text;
        var mine = showing;
        await Task.Delay(TimeSpan.FromSeconds(seconds), stage.Time);
        return mine == showing;
    }
}
