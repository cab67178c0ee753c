using KX;
using KX.Engine;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Remembers when the player's server is being looked after, as it has said itself. It can be silent then, and players shall know why, so this
/// machine remembers it until the server takes them back.
/// </summary>
public static class AnnouncedMaintenance
{
    private const string Key = "Server.Work";

    /// <summary>Milliseconds that the work can last if nobody knows its end. A longer silence has other reasons.</summary>
    private const long Longest = 24 * 3600 * 1000;

    private static long now => WallClock.UtcNow.ToUnixTimeMilliseconds();

    /// <param name="work">What the server has said of the work. Its time counts from the beginning of the work on.</param>
    /// <param name="beginsIn">Seconds until the work begins.</param>
    public static void Remember(MaintenanceData work, long beginsIn = 0)
    {
        var begin = now + 1000 * beginsIn;
        PlayerPrefs.SetString(Key, JSON.Serialize(new Plan
        {
            server = $"{ChosenServer.address}", begin = begin, end = work.maintenanceTime > 0 ? begin + 1000 * work.maintenanceTime : 0, work = work,
        }));
    }

    public static void Forget() => PlayerPrefs.DeleteKey(Key);

    /// <summary>The work that goes on at this moment; null if the server hasn't said that it would be away.</summary>
    internal static MaintenanceData? Find()
    {
        if (JSON.DeserializeWarily<Plan>(PlayerPrefs.GetString(Key, null)) is not { work: { } work } plan) return null;
        if (plan.server != $"{ChosenServer.address}" || now < plan.begin || now >= (plan.end > 0 ? plan.end : plan.begin + Longest)) return null;
        work.maintenanceTime = plan.end > 0 ? (plan.end - now + 999) / 1000 : 0;
        return work;
    }

    private sealed class Plan
    {
        public string? server;

        // The beginning and the end, in milliseconds since 1970; 0 if nobody knows.
        public long begin;
        public long end;
        public MaintenanceData? work;
    }
}
