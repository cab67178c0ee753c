using KX.Engine;

namespace Desktop;

/// <summary>
/// Remembers on the disk that the graphics card draws the first pictures. A driver that crashes or hangs then would do so at every start.
/// </summary>
public sealed class CardTrial(string folder)
{
    /// <summary>It has a letter for each trial in a row that has never ended.</summary>
    private readonly string file = Path.Combine(folder, "card-is-tried");
    private bool isRunning;
    private int pictures;

    /// <summary>Why the card isn't tried.</summary>
    public string refusal => $"the last start with the graphics card ended before its second picture. It is tried again later, or without {file}";

    /// <returns>False soon after a trial that has never ended.</returns>
    public bool Begin()
    {
        var last = new FileInfo(file);
        if (last.Exists && (DateTime.UtcNow - last.LastWriteTimeUtc).Duration() < FindPause(last.Length)) return false;
        isRunning = true;
        TryChange(() => File.AppendAllText(file, "x"));
        AppDomain.CurrentDomain.ProcessExit += (_, _) => End(); // no card is to blame for a start that lacks something else
        return true;
    }

    /// <summary>To be called with each picture.</summary>
    public void Pass()
    {
        if (isRunning && ++pictures == 2) End();
    }

    public void End()
    {
        if (isRunning) TryChange(() => BusyFile.Delete(file));
        isRunning = false;
    }

    /// <summary>Short at first, since somebody may only have pulled the plug or killed the game.</summary>
    private static TimeSpan FindPause(long trials) => trials switch
    {
        <= 1 => TimeSpan.FromMinutes(10),
        2 => TimeSpan.FromDays(1),
        _ => TimeSpan.FromDays(30),
    };

    /// <summary>Where nothing can be saved, each start is like the first.</summary>
    private static void TryChange(Action change)
    {
        try
        {
            change();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }
}
