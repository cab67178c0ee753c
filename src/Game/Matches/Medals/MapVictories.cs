using KX;
using KX.Content;
using Stage.Texts;
using VL2.Database.Map;
using VL2.Managers;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Stores the player's best times for victories over computer players, in seconds: one for each map and strength.</summary>
/// <param name="memory">The part of the profile in which the victories are stored.</param>
public sealed class MapVictories(BinDataRaw memory)
{
    private const string BestTime = "Matches.BestTime.";

    public bool isEmpty => !memory.Find(BestTime).Any();

    /// <summary>Adds a victory, and returns what is new about it.</summary>
    public Victory Add(int mapId, AIComplexity strength, int seconds)
    {
        if (!MapPointsModule.complexityTypes.Contains(strength)) return new(strength, seconds); // the opponents weren't computer players
        var best = GetBestTime(mapId, strength);
        var victory = new Victory(strength, seconds) { isFirst = !IsWon(mapId, strength), isFastest = seconds < best };
        memory.Set(GetKey(mapId, strength), int.Min(seconds, best ?? int.MaxValue));
        return victory;
    }

    /// <summary>Whether the player has beaten opponents of this strength or a greater one on the map.</summary>
    public bool IsWon(int mapId, AIComplexity strength) => GetStrongest(mapId) >= strength;

    /// <summary>The greatest strength of opponents whom the player has beaten on the map; null if there are none.</summary>
    public AIComplexity? GetStrongest(int mapId)
        => MapPointsModule.complexityTypes.Where(strength => GetBestTime(mapId, strength) != null).Max(strength => (AIComplexity?)strength);

    public int? GetBestTime(int mapId, AIComplexity strength)
        => memory.Get(GetKey(mapId, strength)) is > 0 and var seconds ? (int)seconds : null;

    private static string GetKey(int mapId, AIComplexity strength) => $"{BestTime}{mapId}.{strength}";
}

/// <summary>A victory over computer players on a map, and what is new about it.</summary>
/// <param name="strength">The strength of the computer players who were beaten.</param>
public sealed record Victory(AIComplexity strength, int seconds)
{
    /// <summary>
    /// Whether this is the first victory on the map over opponents of this strength or a greater one. Such a victory brings a new medal.
    /// </summary>
    public bool isFirst { get; init; }

    /// <summary>Whether the victory took less time than the player's previous best on this map against opponents of the same strength.</summary>
    public bool isFastest { get; init; }

    /// <summary>The reward to show: a new medal or a best time; null if the victory has brought neither.</summary>
    public Gain? gain => isFirst
        ? new("icon/medal", 0, () => Localization.Get("Gain|Mark", (LocalizationKey)$"Complexity|{strength}")) { isRare = true }
        : isFastest ? new("icon/clock", 0, () => Localization.Get("Gain|BestTime")) { isRare = true } : null;
}

/// <summary>Moves victories into the profile from this machine's settings, where older versions of the game stored them.</summary>
internal static class VictoryMigration
{
    private const string Count = "Matches.Victories", Maps = "Matches.WonMaps";

    public static void Migrate(BinDataRaw memory, MapVictories mapVictories)
    {
        foreach (var victory in JSON.Deserialize<Entry?[]>(PlayerPrefs.GetString(Maps, null)) ?? [])
            if (victory is { seconds: > 0 }) mapVictories.Add(victory.map, victory.strength, victory.seconds);
        memory.Set(Count, memory.Get(Count) + PlayerPrefs.GetInt(Count, 0));
        PlayerPrefs.DeleteKey(Maps);
        PlayerPrefs.DeleteKey(Count);
    }

    private sealed class Entry
    {
        public int map { get; set; }
        public AIComplexity strength { get; set; }
        public int seconds { get; set; }
    }
}
