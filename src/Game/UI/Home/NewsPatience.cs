using KX;
using KX.Engine;

namespace VL2.UI;

/// <summary>
/// Remembers since which day an announcement has been waiting, even after a restart. Announcements normally wait until no rewards are shown, which
/// may never happen with one battle a day. So they wait at most until the next day.
/// </summary>
internal static class NewsPatience
{
    private const string SinceKey = "Home.NewsSince";

    /// <summary>Whether an announcement has been waiting since another day.</summary>
    public static bool isOver => PlayerPrefs.GetInt(SinceKey, today) != today;

    private static int today => (int)(WallClock.UtcNow - DateTimeOffset.UnixEpoch).TotalDays;

    /// <summary>Called when an announcement is queued.</summary>
    public static void Begin()
    {
        if (!PlayerPrefs.HasKey(SinceKey)) PlayerPrefs.SetInt(SinceKey, today);
    }

    /// <summary>Called when an announcement was shown. Further announcements then wait again, at most until the next day.</summary>
    public static void Renew(bool isMoreWaiting)
    {
        if (isMoreWaiting) PlayerPrefs.SetInt(SinceKey, today);
        else PlayerPrefs.DeleteKey(SinceKey);
    }
}
