using System.Diagnostics;

namespace KX.Engine;

/// <summary>
/// Other programs have a file for a moment, such as one that looks for viruses or makes backups. Windows lets nobody replace or delete it meanwhile,
/// and often not even read it.
/// </summary>
public static class BusyFile
{
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(1), pause = TimeSpan.FromMilliseconds(10);

    /// <summary>
    /// Reads a file as soon as nobody else has it. Nobody waits for one that is forbidden, since there can be a hundred of them in a row.
    /// </summary>
    /// <param name="read">Can be done again from the start.</param>
    /// <exception cref="IOException">It takes longer than a moment.</exception>
    public static T Read<T>(Func<T> read) => Await(read, IsHeld);

    /// <summary>
    /// Writes, replaces or deletes a file as soon as nobody else has it. Meanwhile Windows often says that this is forbidden, so whoever truly may
    /// not do it waits, too.
    /// </summary>
    /// <param name="change">Can be done again from the start.</param>
    /// <exception cref="IOException">It takes longer than a moment.</exception>
    public static void Change(Action change) => Await(() =>
    {
        change();
        return true;
    }, error => IsHeld(error) || OperatingSystem.IsWindows() && error is UnauthorizedAccessException);

    /// <summary>Returns when the file is truly gone: Windows can show it until nobody has it open any more.</summary>
    public static void Delete(string path) => Change(() =>
    {
        File.Delete(path);
        if (OperatingSystem.IsWindows() && File.Exists(path)) throw new UnauthorizedAccessException($"Another program has {path} open");
    });

    /// <summary>
    /// Whether another process holds the file. The system has a number for that, and others for a full disk and the like. Windows has three more
    /// where one file replaces another.
    /// </summary>
    public static bool IsHeld(Exception error) => error is IOException && (error.HResult & 0xFFFF) is var number
        && (OperatingSystem.IsWindows() ? number is 32 or (>= 1175 and <= 1177) : number == (OperatingSystem.IsMacOS() ? 35 : 11));

    private static T Await<T>(Func<T> work, Predicate<Exception> isPassing)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
            try
            {
                return work();
            }
            catch (Exception error) when (isPassing(error) && Stopwatch.GetElapsedTime(start) < patience)
            {
                Thread.Sleep(pause);
            }
    }
}
