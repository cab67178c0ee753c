using System.Runtime.InteropServices;

namespace VL2.Managers;

/// <summary>
/// The memory beside that of the objects, in which pictures lie. The C library of Linux gives little of it back by itself. Other systems need no
/// help.
/// </summary>
internal static class NativeMemory
{
    /// <summary>
    /// The numbers that the C library has for two settings: how many heaps all threads share, and from which size on a thing lies in none of them.
    /// </summary>
    private const int HeapCount = -8, SizeForOwnPlace = -3;

    /// <summary>
    /// Keeps the gaps small that battles leave. Usually each thread has a heap of its own, and soon large pictures lie there between small things
    /// that stay. So there are few heaps, and the memory of a large picture is free as soon as the picture is gone. Call it before there are many
    /// threads.
    /// </summary>
    public static void AvoidGaps() => Ask(() =>
    {
        mallopt(HeapCount, 4);
        mallopt(SizeForOwnPlace, 1 << 20);
    });

    /// <summary>Gives free memory back to the system.</summary>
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
