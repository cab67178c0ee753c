using KX.Engine;

namespace Desktop;

/// <summary>
/// Detects whether the graphics driver crashes or hangs during the first frames. A file exists until they are drawn. If an earlier start has left
/// this file behind, the game doesn't use the graphics card for some time.
/// </summary>
public sealed class GpuCrashDetector(string folder)
{
    /// <summary>Contains one character for each trial since the last one that ended properly.</summary>
    private readonly string file = Path.Combine(folder, "card-is-tried");
    private bool isRunning;
    private int pictures;

    /// <summary>Why the card isn't tried.</summary>
    public string refusal => $"the game ended early when it last used the card. It tries again later, or at once if you delete {file}";

    /// <returns>False for some time after a failed trial.</returns>
    public bool Begin()
    {
        var last = new FileInfo(file);
        if (last.Exists && (DateTime.UtcNow - last.LastWriteTimeUtc).Duration() < FindPause(last.Length)) return false;
        isRunning = true;
        TryChange(() => File.AppendAllText(file, "x"));
        AppDomain.CurrentDomain.ProcessExit += (_, _) => End(); // if the game can still end properly, the card isn't to blame
        return true;
    }

    /// <summary>Call this after each frame.</summary>
    public void Pass()
    {
        if (isRunning && ++pictures == 2) End();
    }

    public void End()
    {
        if (isRunning) TryChange(() => FileRetry.Delete(file));
        isRunning = false;
    }

    /// <summary>
    /// The time without the card after failed trials. Short at first, since the user may just have killed the game or pulled the plug.
    /// </summary>
    private static TimeSpan FindPause(long trials) => trials switch
    {
        <= 1 => TimeSpan.FromMinutes(10),
        2 => TimeSpan.FromDays(1),
        _ => TimeSpan.FromDays(30),
    };

    /// <summary>Changes the file, if possible. Without the file, the card is tried at every start.</summary>
    private static void TryChange(Action change)
    {
        try
        {
            change();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }
}
