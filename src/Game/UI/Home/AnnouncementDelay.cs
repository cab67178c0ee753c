using KX;
using KX.Engine;

namespace VL2.UI;

/// <summary>
/// Remembers since which day an announcement has been waiting. Normally, announcements don't open together with other windows, such as rewards. From
/// the next day on they do, because a player who gets rewards at each visit might otherwise never see them.
/// </summary>
internal static class AnnouncementDelay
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

    /// <summary>Called when an announcement was shown. If others are waiting, their waiting time starts again.</summary>
    public static void Restart(bool isMoreWaiting)
    {
        if (isMoreWaiting) PlayerPrefs.SetInt(SinceKey, today);
        else PlayerPrefs.DeleteKey(SinceKey);
    }
}
