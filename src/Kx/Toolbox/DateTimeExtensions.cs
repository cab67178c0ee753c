public static class DateTimeExtensions
{
    /// <summary>Whole seconds since the start of 1970. Takes the time for UTC, whatever its kind says.</summary>
    public static long TotalSeconds(this DateTime dateTime)
        => (dateTime - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerSecond;
}
