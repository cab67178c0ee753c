namespace Server.People;

/// <summary>
/// Calculates days and weeks. A day begins at four in the morning in the time zone of the server, when hardly anybody plays. Weeks begin on Monday.
/// </summary>
internal static class Calendar
{
    /// <summary>In milliseconds.</summary>
    public const long Hour = 60 * 60 * 1000;

    private static readonly TimeSpan turn = TimeSpan.FromHours(4);

    /// <summary>Day 1, a Monday, on which the first season began.</summary>
    private static readonly DateTime first = new(2026, 1, 5, 0, 0, 0, DateTimeKind.Unspecified);

    /// <param name="now">In milliseconds since 1970.</param>
    public static int GetDay(long now)
    {
        var local = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeMilliseconds(now), TimeZoneInfo.Local).DateTime;
        return Math.Max(1, 1 + (int)Math.Floor((local - turn - first).TotalDays));
    }

    public static int GetDay(DateOnly date) => 1 + date.DayNumber - DateOnly.FromDateTime(first).DayNumber;

    /// <summary>The first day of the next week.</summary>
    public static int GetNextWeek(int day) => day + 7 - (day - 1) % 7;

    /// <summary>The number of the period to which a day belongs, such as a season. Each period has <paramref name="days"/> days.</summary>
    public static int GetPeriod(int day, int days) => 1 + (day - 1) / days;

    public static int GetFirstDay(int period, int days) => 1 + (period - 1) * days;

    /// <summary>When a day begins, in milliseconds since 1970.</summary>
    public static long GetBegin(int day)
    {
        var local = first.AddDays(day - 1) + turn;
        return new DateTimeOffset(local, TimeZoneInfo.Local.GetUtcOffset(local)).ToUnixTimeMilliseconds();
    }

    /// <summary>The number of seconds until a day begins.</summary>
    public static int GetSecondsUntil(int day, long now) => CountSeconds(now, GetBegin(day));

    /// <summary>The number of seconds from now until a time, rounded up so that clients don't stop waiting too early.</summary>
    public static int CountSeconds(long now, long until) => (int)Math.Clamp((until - now + 999) / 1000, 0, int.MaxValue);
}
