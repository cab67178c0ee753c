using System.Runtime.InteropServices;

namespace VL2.Managers;

/// <summary>
/// Reduces the program's native memory on Linux, where the C library returns little freed memory to the system by itself. On other systems, these
/// methods do nothing.
/// </summary>
internal static class NativeMemory
{
    /// <summary>
    /// The C library's numbers for the options M_ARENA_MAX and M_MMAP_THRESHOLD: the maximum number of heaps, and the size in bytes from which an
    /// allocation is placed outside of the heaps.
    /// </summary>
    private const int HeapCount = -8, SizeForOwnPlace = -3;

    /// <summary>
    /// Reduces the gaps that battles leave in the memory: all threads share a few heaps, and large blocks are placed outside of them. Must be called
    /// before the program starts many threads.
    /// </summary>
    public static void ReduceFragmentation() => Ask(() =>
    {
        mallopt(HeapCount, 4);
        mallopt(SizeForOwnPlace, 1 << 20);
    });

    /// <summary>Returns free memory to the system.</summary>
    public static void Trim() => Ask(() => malloc_trim(0));

    private static void Ask(Action action)
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            action();
        }
        catch (EntryPointNotFoundException) { } // some systems have another C library
    }

    [DllImport("libc")]
    private static extern int mallopt(int option, int value);

    [DllImport("libc")]
    private static extern int malloc_trim(nuint rest);
}
