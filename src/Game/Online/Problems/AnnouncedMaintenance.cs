using KX;
using KX.Engine;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Stores the maintenance that the player's server has announced. If the server can't be reached during this time, the player is told why.
/// </summary>
public static class AnnouncedMaintenance
{
    private const string Key = "Server.Work";

    /// <summary>The time in milliseconds for which a maintenance without a known end counts as the reason why the server doesn't answer.</summary>
    private const long Longest = 24 * 3600 * 1000;

    private static long now => WallClock.UtcNow.ToUnixTimeMilliseconds();

    /// <param name="maintenance">
    /// The data about the maintenance. Its <see cref="MaintenanceData.maintenanceTime"/> starts to count after <paramref name="beginsIn"/> seconds.
    /// </param>
    /// <param name="beginsIn">Seconds until the maintenance begins.</param>
    public static void Remember(MaintenanceData maintenance, long beginsIn = 0)
    {
        var begin = now + 1000 * beginsIn;
        PlayerPrefs.SetString(Key, JSON.Serialize(new MaintenancePeriod
        {
            server = $"{ChosenServer.address}", begin = begin, end = maintenance.maintenanceTime > 0 ? begin + 1000 * maintenance.maintenanceTime : 0,
            work = maintenance,
        }));
    }

    public static void Forget() => PlayerPrefs.DeleteKey(Key);

    /// <summary>Returns the current maintenance; null if none was announced for this time.</summary>
    internal static MaintenanceData? Find()
    {
        if (JSON.DeserializeUntrusted<MaintenancePeriod>(PlayerPrefs.GetString(Key, null)) is not { work: { } maintenance } maintenancePeriod)
            return null;
        if (maintenancePeriod.server != $"{ChosenServer.address}" || now < maintenancePeriod.begin
            || now >= (maintenancePeriod.end > 0 ? maintenancePeriod.end : maintenancePeriod.begin + Longest)) return null;
        maintenance.maintenanceTime = maintenancePeriod.end > 0 ? (maintenancePeriod.end - now + 999) / 1000 : 0;
        return maintenance;
    }

    private sealed class MaintenancePeriod
    {
        public string? server;

        // The beginning and the end of the maintenance, in milliseconds since 1970. The end is 0 if it is unknown.
        public long begin;
        public long end;
        public MaintenanceData? work;
    }
}
