using System.Security.Cryptography;

namespace Ovra.Platform;

/// <summary>Files that only the user may read.</summary>
public static class PrivateFolder
{
    const UnixFileMode Mine = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    public static void Create(string folder)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, Mine | UnixFileMode.UserExecute);
    }

    /// <summary>Writes a file so that readers see the old or the new content, also after a crash.</summary>
    public static void Replace(string path, ReadOnlySpan<byte> content)
    {
        var next = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = Mine;
        using (var file = new FileStream(next, options))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(next, path, overwrite: true);
    }

    /// <summary>The same, where a full disk or a folder that has become read-only must not stop the work. False: the old content is still there.</summary>
    public static bool TryReplace(string path, ReadOnlySpan<byte> content)
    {
        try
        {
            Replace(path, content);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>The key that encrypts this folder's files, made at its first use.</summary>
    internal static byte[] Key(string folder)
    {
        var path = Path.Combine(folder, "key");
        if (File.Exists(path))
        {
            try
            {
                if (File.ReadAllBytes(path) is { Length: 32 } known)
                    return known;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
            // What it has locked is kept aside too, and of no use without it.
            File.Move(path, path + ".unreadable", overwrite: true);
        }
        var key = RandomNumberGenerator.GetBytes(32);
        Replace(path, key);
        return key;
    }
}
