namespace Stage.Texts;

/// <summary>Times as players read them.</summary>
public static class TimeText
{
    /// <summary>Writes a time. Nobody counts the minutes of days.</summary>
    public static string Write(TimeSpan time) => time switch
    {
        { TotalDays: >= 1 } => Localization.Get("Time|Days", (int)time.TotalDays, time.Hours),
        { TotalHours: >= 1 } => time.ToString("h\\:mm\\:ss"),
        _ => time.ToString("m\\:ss"),
    };
}
