using Avalonia.Controls;
using Avalonia.Platform.Storage;
using Ovra.Platform;

namespace Ovra.Desktop;

/// <summary>The desktop's own dialogs for files.</summary>
sealed class DesktopFiles(Func<TopLevel> window) : IFiles
{
    static readonly Dictionary<FileKind, FilePickerFileType> Types = new()
    {
        [FileKind.Picture] = new("PNG, JPEG") { Patterns = ["*.png", "*.jpg", "*.jpeg"], MimeTypes = ["image/png", "image/jpeg"] },
        [FileKind.Text] = new("TXT") { Patterns = ["*.txt"], MimeTypes = ["text/plain"] },
        [FileKind.Contacts] = new("vCard") { Patterns = ["*.vcf"], MimeTypes = ["text/vcard", "text/x-vcard"] },
    };

    public async Task<PickedFile?> Pick(FileKind kind, string title)
    {
        var files = await window()
            .StorageProvider.OpenFilePickerAsync(new FilePickerOpenOptions { Title = title, FileTypeFilter = [Types[kind]] });
        if (files.Count == 0)
            return null;
        using var file = files[0];
        try
        {
            await using var from = await file.OpenReadAsync();
            var content = new MemoryStream();
            await from.CopyToAsync(content);
            return new PickedFile(file.Name, content.ToArray());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        } // somebody else's, or gone by now
    }

    public async Task<bool> Save(string name, byte[] content)
    {
        using var file = await window()
            .StorageProvider.SaveFilePickerAsync(
                new FilePickerSaveOptions
                {
                    SuggestedFileName = name,
                    DefaultExtension = Path.GetExtension(name),
                    ShowOverwritePrompt = true,
                }
            );
        if (file == null)
            return false;
        await using var to = await file.OpenWriteAsync();
        await to.WriteAsync(content);
        return true;
    }
}
