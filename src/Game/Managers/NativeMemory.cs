using System.Runtime.InteropServices;

namespace VL2.Managers;

/// <summary>
/// The memory beside that of the objects, in which pictures lie. The C library of Linux gives little of it back by itself. Other systems need no
/// help.
/// </summary>
internal static class NativeMemory
{
    /// <summary>The number that the C library has for the size from which on a thing lies in memory of its own.</summary>
    private const int OwnPlace = -3;

    private const int LargeThing = 1 << 20;

    /// <summary>
    /// Gives each large picture memory of its own, which is free as soon as the picture is gone. Otherwise the library would soon lay large ones
    /// between small things that stay, and each battle would leave more gaps there.
    /// </summary>
    public static void KeepLargeThingsApart() => Ask(() => mallopt(OwnPlace, LargeThing));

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
