using System.Runtime.InteropServices;

namespace Dorvane.Desktop;

/// <summary>What pictures, sounds and drawing take from the C library.</summary>
internal static unsafe class SystemMemory
{
    // Its own numbers and names.
    private const int MmapThreshold = -3, Bytes = 256 * 1024;

    /// <summary>
    /// The usual C library of Linux keeps the room of freed pictures for others, which seldom fit: in half an hour that doubles what the game takes. Large
    /// pieces go back to the system from now on.
    /// </summary>
    public static void ReturnEarly()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "mallopt", out var set))
            ((delegate* unmanaged<int, int, int>)set)(MmapThreshold, Bytes);
    }
}
