using System.Collections.Concurrent;
using KX.Engine;

namespace Playthrough;

/// <summary>Lets somebody use the game for the first time on this machine, and tells what has gone wrong, with the whole log.</summary>
internal static class Trial
{
    /// <param name="folder">Where the game saves; a new one if somebody plays for the first time. It is gone when they end.</param>
    /// <returns>The exit code of the program.</returns>
    public static int Run(string title, Action play, string? folder = null)
    {
        folder ??= Directory.CreateTempSubdirectory("velmora-").FullName;
        DataFolder.Path = folder;
        var log = new ConcurrentQueue<string>();
        var faults = new ConcurrentQueue<string>();
        Log.Written += (level, text, error) =>
        {
            log.Enqueue($"{DateTime.UtcNow:HH:mm:ss.f} {text} {error}");
            if (level == LogLevel.Error) faults.Enqueue($"{text} {error}");
        };
        try
        {
            play();
        }
        catch (Exception error)
        {
            faults.Enqueue(error.ToString());
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
        if (faults.IsEmpty) return 0;
        Console.Error.WriteLine($"{title}: {string.Join("\n", faults)}\nThe log of that:\n{string.Join("\n", log)}\n");
        return 1;
    }
}
