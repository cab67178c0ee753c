using System.Runtime.InteropServices;

namespace VL2.Managers;

/// <summary>
/// The native memory outside of the managed heap, which contains the pictures. The C library of Linux returns little of it to the system by itself.
/// Other systems need no help.
/// </summary>
internal static class NativeMemory
{
    /// <summary>
    /// The C library's numbers for two options: how many heaps all threads share, and from which size on an allocation is placed outside of them.
    /// </summary>
    private const int HeapCount = -8, SizeForOwnPlace = -3;

    /// <summary>
    /// Reduces the fragmentation that battles cause. By default each thread has its own heap, and large pictures soon lie there between small
    /// allocations that stay. With this there are few heaps, and the memory of a large picture is returned as soon as it is freed. Has to be called
    /// before there are many threads.
    /// </summary>
    public static void AvoidGaps() => Ask(() =>
    {
        mallopt(HeapCount, 4);
        mallopt(SizeForOwnPlace, 1 << 20);
    });

    /// <summary>Returns free memory to the system.</summary>
    public static void GiveBack() => Ask(() => malloc_trim(0));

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
