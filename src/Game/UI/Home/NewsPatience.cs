using KX;
using KX.Engine;

namespace VL2.UI;

/// <summary>
/// Remembers since which day news have been waiting for a rest, also from one start of the game to the next. Whoever plays one battle a day and finds
/// rewards each time has no such rest.
/// </summary>
internal static class NewsPatience
{
    private const string SinceKey = "Home.NewsSince";

    /// <summary>Whether news have been waiting since another day.</summary>
    public static bool isOver => PlayerPrefs.GetInt(SinceKey, today) != today;

    private static int today => (int)(WallClock.UtcNow - DateTimeOffset.UnixEpoch).TotalDays;

    /// <summary>Something new waits, perhaps after others.</summary>
    public static void Begin()
    {
        if (!PlayerPrefs.HasKey(SinceKey)) PlayerPrefs.SetInt(SinceKey, today);
    }

    /// <summary>The player has heard something new. All else that waits can do so for another day.</summary>
    public static void Renew(bool isMoreWaiting)
    {
        if (isMoreWaiting) PlayerPrefs.SetInt(SinceKey, today);
        else PlayerPrefs.DeleteKey(SinceKey);
    }
}
