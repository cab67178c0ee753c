using KX.Engine;
using Stage.Texts;

namespace VL2.Managers;

/// <summary>Converts the server's timestamps, in milliseconds since 1970, to the player's time and to texts.</summary>
public sealed class TimeManager : BaseManager<TimeManager>
{
    public static readonly DateTime dtEpoch = DateTime.UnixEpoch;

    /// <summary>
    /// The latest timestamp that can be converted to a date, because dates end with the year 9999. Later timestamps from a server are reduced to this
    /// one.
    /// </summary>
    private static readonly long latest = (long)(DateTime.MaxValue - dtEpoch).TotalMilliseconds;

    public static DateTime JavaTimeStampToDateTime(long javaTimeStamp)
        => dtEpoch.AddMilliseconds(long.Clamp(javaTimeStamp, 0, latest)).ToLocalTime();

    /// <summary>Writes the day in the player's time, such as "28 May", with the year if it isn't the current one.</summary>
    /// <param name="milliseconds">Since 1970.</param>
    public static string DateToText(long milliseconds) => DateToText(JavaTimeStampToDateTime(milliseconds), WallClock.UtcNow.LocalDateTime);

    /// <summary>Writes a day that is the same in all time zones, such as the date of a news article.</summary>
    /// <inheritdoc cref="DateToText(long)"/>
    public static string SharedDateToText(long milliseconds)
        => DateToText(JavaTimeStampToDateTime(milliseconds).ToUniversalTime(), WallClock.UtcNow.LocalDateTime);

    /// <summary>Writes a date and time in the player's time zone. The date is left out if it is today.</summary>
    public static string DateTimeToText(DateTime dateTime) => DateTimeToText(dateTime, WallClock.UtcNow.UtcDateTime);

    public static string DateTimeToText(DateTime dateTime, DateTime now)
    {
        (dateTime, now) = (dateTime.ToLocalTime(), now.ToLocalTime());
        return dateTime.Date == now.Date ? $"{dateTime:HH:mm}" : $"{DateToText(dateTime, now)}, {dateTime:HH:mm}";
    }

    /// <summary>Writes the day. The program runs without the system's cultures, so the names of the months come from the game's texts.</summary>
    private static string DateToText(DateTime day, DateTime now)
    {
        var date = Localization.Get($"Time|Month|{day.Month}", day.Day);
        return day.Year == now.Year ? date : $"{date} {day.Year}";
    }
}
