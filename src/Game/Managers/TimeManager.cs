using System.Globalization;

namespace VL2.Managers;

/// <summary>Turns the server's moments, in milliseconds since 1970, into the player's time and into texts.</summary>
public sealed class TimeManager : BaseManager<TimeManager>
{
    public static readonly DateTime dtEpoch = DateTime.UnixEpoch;

    public static DateTime JavaTimeStampToDateTime(long javaTimeStamp) => dtEpoch.AddMilliseconds(javaTimeStamp).ToLocalTime();

    /// <summary>In the player's time: only what today's date doesn't say already.</summary>
    public static string DateTimeToText(DateTime dateTime) => DateTimeToText(dateTime, DateTime.UtcNow);

    public static string DateTimeToText(DateTime dateTime, DateTime now)
    {
        (dateTime, now) = (dateTime.ToLocalTime(), now.ToLocalTime());
        var format = dateTime.Date == now.Date ? "HH:mm" : dateTime.Year == now.Year ? "dd/MM HH:mm" : "dd/MM/yyyy HH:mm";
        return dateTime.ToString(format, CultureInfo.InvariantCulture);
    }
}
