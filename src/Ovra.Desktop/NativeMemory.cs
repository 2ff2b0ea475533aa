using System.Runtime.InteropServices;

namespace Ovra.Desktop;

/// <summary>Keeps the memory of dropped pictures in one place, where the next ones find it.</summary>
static partial class NativeMemory
{
    const int MaximalArenas = -8;

    [LibraryImport("libc")]
    private static partial int mallopt(int parameter, int value);

    /// <summary>Without this, each thread that decodes pictures hoards memory of its own. Call it before there are many threads.</summary>
    public static void Share()
    {
        try { _ = mallopt(MaximalArenas, 1); }
        catch (EntryPointNotFoundException) { } // another C library than Debian's
    }
}
