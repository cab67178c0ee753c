using System.Globalization;
using KX;

namespace VL2.Matches;

/// <summary>
/// The break for players who leave others again and again just when they have found each other: they have to wait a little before the next match with
/// others. It is forgotten after a day.
/// </summary>
public static class MultiplayerBreak
{
    private const string CountKey = "LocalProfile.MultiplayerBreak.Count", EndKey = "LocalProfile.MultiplayerBreak.UTCLastTime",
        ResetKey = "LocalProfile.MultiplayerBreak.UTCResetTime";

    private const long SecondsForEach = 120, SecondsInMemory = 86_400;
    private const int FreeTimes = 2;

    /// <summary>The clock by which the break is measured.</summary>
    public static TimeProvider clock { get; set; } = TimeProvider.System;

    /// <summary>Seconds until the player may look for others again.</summary>
    public static int secondsLeft
        => PlayerPrefs.GetInt(CountKey, 0) <= FreeTimes ? 0
        : (int)double.Ceiling(double.Clamp(Read(EndKey) - now ?? 0, 0, SecondsInMemory));

    /// <summary>The time in seconds.</summary>
    private static double now => clock.GetUtcNow().Ticks / (double)TimeSpan.TicksPerSecond;

    /// <summary>Notes that the player has just left somebody. The first times are free, and each further one makes the break longer.</summary>
    public static void Record()
    {
        var count = Read(ResetKey) < now ? 1 : PlayerPrefs.GetInt(CountKey, 0) + 1;
        PlayerPrefs.SetInt(CountKey, count);
        Write(ResetKey, now + SecondsInMemory);
        Write(EndKey, now + GetSeconds(count));
        PlayerPrefs.Save();
    }

    private static long GetSeconds(int count) => SecondsForEach * int.Max(0, count - FreeTimes);

    private static double? Read(string key)
        => double.TryParse(PlayerPrefs.GetString(key, ""), CultureInfo.InvariantCulture, out var seconds) ? seconds : null;

    private static void Write(string key, double seconds) => PlayerPrefs.SetString(key, seconds.ToString(CultureInfo.InvariantCulture));
}
