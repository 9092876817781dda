using System.Runtime.InteropServices;

namespace Dorvane.Desktop;

/// <summary>Configures the C library's memory allocator, which pictures, sounds and drawing use.</summary>
internal static unsafe class SystemMemory
{
    // The parameter M_MMAP_THRESHOLD of mallopt, and its value: the size in bytes from which a block is large.
    private const int MmapThreshold = -3;
    private const int LargeBlock = 256 * 1024;

    /// <summary>
    /// Makes the C library return large blocks to the system as soon as they are freed. On Linux, it would otherwise
    /// keep the memory of freed pictures for new ones, which seldom fit: within half an hour, that doubles the memory
    /// that the game uses.
    /// </summary>
    public static void ReturnEarly()
    {
        if (!OperatingSystem.IsLinux())
            return;
        if (!NativeLibrary.TryLoad("libc.so.6", out var library))
            return;
        if (!NativeLibrary.TryGetExport(library, "mallopt", out var address))
            return;
        var mallopt = (delegate* unmanaged<int, int, int>)address;
        mallopt(MmapThreshold, LargeBlock);
    }
}
