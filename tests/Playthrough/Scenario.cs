using System.Collections.Concurrent;
using KX.Engine;

namespace Playthrough;

/// <summary>Runs a simulated player with new data. If anything goes wrong, it writes the errors and the whole log.</summary>
internal static class Scenario
{
    /// <param name="folder">The folder for the game's data; null for a new one. It's deleted at the end.</param>
    /// <returns>The exit code of the program.</returns>
    public static int Run(string title, Action play, string? folder = null)
    {
        folder ??= Directory.CreateTempSubdirectory("velmora-").FullName;
        DataFolder.Path = folder;
        var log = new ConcurrentQueue<string>();
        var errors = new ConcurrentQueue<string>();
        Log.Written += (level, text, error) =>
        {
            log.Enqueue($"{DateTime.UtcNow:HH:mm:ss.f} {text} {error}");
            if (level == LogLevel.Error) errors.Enqueue($"{text} {error}");
        };
        try
        {
            play();
        }
        catch (Exception error)
        {
            errors.Enqueue(error.ToString());
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
        if (errors.IsEmpty) return 0;
        Console.Error.WriteLine($"{title}: {string.Join("\n", errors)}\nThe log of that:\n{string.Join("\n", log)}\n");
        return 1;
    }
}
