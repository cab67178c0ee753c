namespace Stage.Texts;

/// <summary>Times as players read them.</summary>
public static class TimeText
{
    /// <summary>A thousand years. Servers can name any time, and nobody waits longer.</summary>
    private const double Longest = 1000 * 365.0 * 24 * 3600;

    /// <summary>Writes a time. Nobody counts the minutes of days.</summary>
    public static string Write(double seconds) => TimeSpan.FromSeconds(double.Clamp(seconds, 0, Longest)) switch
    {
        { TotalDays: >= 1 } time => Localization.Get("Time|Days", (int)time.TotalDays, time.Hours),
        { TotalHours: >= 1 } time => time.ToString("h\\:mm\\:ss"),
        var time => time.ToString("m\\:ss"),
    };
}
