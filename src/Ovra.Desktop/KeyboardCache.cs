using System.Runtime.InteropServices;
using Ovra.Platform;

namespace Ovra.Desktop;

/// <summary>
/// X11 reads half a megabyte of key sequences (those that make ë and ç) at every start, unless it is given a folder to keep
/// them in. For root it keeps nothing.
/// </summary>
static partial class KeyboardCache
{
    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int setenv(string name, string value, int overwrite);

    /// <summary>Call it before there are other threads, which might be reading the environment.</summary>
    public static void KeepIn(string folder)
    {
        PrivateFolder.Create(folder);
        _ = setenv("XCOMPOSECACHE", folder, overwrite: 0);
    }
}
