using System.Diagnostics;

namespace KX.Engine;

/// <summary>
/// Retries file operations while another program, such as a virus scanner or a backup, has the file open for a moment. Windows doesn't let anyone
/// replace or delete such a file, and often not even read it.
/// </summary>
public static class FileRetry
{
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(1), pause = TimeSpan.FromMilliseconds(10);

    /// <summary>
    /// Reads a file as soon as no other program holds it. Fails at once if access is denied, because waiting a second for each of many such files
    /// would take too long.
    /// </summary>
    /// <param name="read">May be called several times.</param>
    /// <exception cref="IOException">The file is still held after a second.</exception>
    public static T Read<T>(Func<T> read) => Await(read, IsSharingViolation);

    /// <summary>
    /// Writes, replaces or deletes a file as soon as no other program holds it. On Windows this also retries when access is denied, because Windows
    /// often reports a held file like this.
    /// </summary>
    /// <param name="change">May be called several times.</param>
    /// <exception cref="IOException">The file is still held after a second.</exception>
    public static void Change(Action change) => Await(() =>
    {
        change();
        return true;
    }, error => IsSharingViolation(error) || OperatingSystem.IsWindows() && error is UnauthorizedAccessException);

    /// <summary>Deletes a file, and waits until it is really gone: on Windows it can stay visible until the last program closes it.</summary>
    public static void Delete(string path) => Change(() =>
    {
        File.Delete(path);
        if (OperatingSystem.IsWindows() && File.Exists(path)) throw new UnauthorizedAccessException($"Another program has {path} open");
    });

    /// <summary>
    /// Whether the error means that another process holds the file. On Windows, the errors 1175 to 1177 mean that the file couldn't be replaced.
    /// </summary>
    public static bool IsSharingViolation(Exception error) => error is IOException && (error.HResult & 0xFFFF) is var number
        && (OperatingSystem.IsWindows() ? number is 32 or (>= 1175 and <= 1177) : number == (OperatingSystem.IsMacOS() ? 35 : 11));

    private static T Await<T>(Func<T> work, Predicate<Exception> isPassing)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
            try
            {
                return work();
            }
            catch (Exception error) when (isPassing(error) && Stopwatch.GetElapsedTime(start) < timeout)
            {
                Thread.Sleep(pause);
            }
    }
}
