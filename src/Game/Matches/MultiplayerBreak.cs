using System.Globalization;
using KX;
using VL2.Online;

namespace VL2.Matches;

/// <summary>
/// Makes players wait before their next search if they have repeatedly left after opponents were found. Each server has its own count, because being
/// disconnected by a server also counts as leaving. Stored times that are too far in the future are ignored, because they come from a wrong clock.
/// </summary>
public static class MultiplayerBreak
{
    private const string COUNT_KEY = "LocalProfile.MultiplayerBreak.Count", LAST_SECONDS_KEY = "LocalProfile.MultiplayerBreak.UTCLastTime",
        LAST_RESET_KEY = "LocalProfile.MultiplayerBreak.UTCResetTime";

    private const long SECONDS_LOCK = 120, SECONDS_RESET = 86_400;
    private const int FREE_TIMES = 2;

    /// <summary>Seconds until the player may search again.</summary>
    public static int secondsLeft
    {
        get
        {
            var left = Read(LAST_SECONDS_KEY) - now;
            return left > 0 && left <= GetSeconds(PlayerPrefs.GetInt(KeyOf(COUNT_KEY), 0)) ? (int)double.Ceiling(left.Value) : 0;
        }
    }

    /// <summary>The current time in seconds since 1970.</summary>
    private static double now => ConnectionClock.GetUnixTime() / 1000.0;

    /// <summary>
    /// Records that the player has left after opponents were found. The first few times have no consequence. After that, each time makes the waiting
    /// time longer.
    /// </summary>
    /// <returns>An action that undoes this.</returns>
    public static Action Record()
    {
        var (countKey, textKeys) = (KeyOf(COUNT_KEY), new[] { KeyOf(LAST_RESET_KEY), KeyOf(LAST_SECONDS_KEY) });
        var (countBefore, textsBefore) = (PlayerPrefs.GetInt(countKey, 0), Array.ConvertAll(textKeys, key => PlayerPrefs.GetString(key, null)));
        var isForgotten = Read(LAST_RESET_KEY) - now is < 0 or > SECONDS_RESET;
        var count = isForgotten ? 1 : countBefore + 1;
        PlayerPrefs.SetInt(countKey, count);
        Write(LAST_RESET_KEY, now + SECONDS_RESET);
        Write(LAST_SECONDS_KEY, now + GetSeconds(count));
        PlayerPrefs.Save();
        return () =>
        {
            PlayerPrefs.SetInt(countKey, countBefore);
            foreach (var (key, text) in textKeys.Zip(textsBefore)) PlayerPrefs.SetString(key, text);
        };
    }

    private static long GetSeconds(int count) => SECONDS_LOCK * int.Max(0, count - FREE_TIMES);

    private static string KeyOf(string key) => $"{key}.{ServerIdentity.GetFirstAddress(ChosenServer.address)}";

    private static double? Read(string key)
        => double.TryParse(PlayerPrefs.GetString(KeyOf(key), ""), CultureInfo.InvariantCulture, out var seconds) ? seconds : null;

    private static void Write(string key, double seconds) => PlayerPrefs.SetString(KeyOf(key), seconds.ToString(CultureInfo.InvariantCulture));
}
