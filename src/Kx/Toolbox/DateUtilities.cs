namespace KX;

public static class DateUtilities
{
    /// <summary>Seconds since 1970, to the nearest. Takes the date as it stands, whatever its kind.</summary>
    public static long ToUnixTime(DateTime date) => (long)System.Math.Round((date - DateTime.UnixEpoch).TotalSeconds);

    public static DateTime FromUnixTimeMillis(long timestampMillis) => DateTime.UnixEpoch.AddMilliseconds(timestampMillis);
}
