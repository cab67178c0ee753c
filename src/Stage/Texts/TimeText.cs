namespace Stage.Texts;

/// <summary>Formats durations for players.</summary>
public static class TimeText
{
    /// <summary>A thousand years. Servers can send values that are too large for a <see cref="TimeSpan"/>.</summary>
    private const double Longest = 1000 * 365.0 * 24 * 3600;

    /// <summary>Formats a duration. From one day on, minutes are left out.</summary>
    public static string Write(double seconds) => TimeSpan.FromSeconds(double.Clamp(seconds, 0, Longest)) switch
    {
        { TotalDays: >= 1 } time => Localization.Get("Time|Days", (int)time.TotalDays, time.Hours),
        { TotalHours: >= 1 } time => time.ToString("h\\:mm\\:ss"),
        var time => time.ToString("m\\:ss"),
    };
}
