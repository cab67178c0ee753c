using KX;
using KX.Content;
using Stage.Texts;
using VL2.Database.Map;
using VL2.Managers;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Remembers on which maps somebody has beaten computer players of which strength, and in how many seconds at best.</summary>
/// <param name="memory">The part of the profile that remembers it.</param>
public sealed class WonMaps(BinDataRaw memory)
{
    private const string BestTime = "Matches.BestTime.";

    public bool isEmpty => !memory.Find(BestTime).Any();

    /// <summary>Tells what is new about a victory.</summary>
    public Victory Add(int mapId, AIComplexity strength, int seconds)
    {
        if (!MapPointsModule.complexityTypes.Contains(strength)) return new(strength, seconds); // no computer players
        var best = GetBestTime(mapId, strength);
        var victory = new Victory(strength, seconds) { isFirst = !IsWon(mapId, strength), isFastest = seconds < best };
        memory.Set(GetKey(mapId, strength), int.Min(seconds, best ?? int.MaxValue));
        return victory;
    }

    /// <summary>Whether such players were beaten there. Whoever has beaten the strong has beaten the weak.</summary>
    public bool IsWon(int mapId, AIComplexity strength) => GetStrongest(mapId) >= strength;

    /// <summary>The strength of the strongest who were beaten there; null if nobody was.</summary>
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
    /// <summary>Whether nobody as strong was ever beaten there, so that the map gets a new mark.</summary>
    public bool isFirst { get; init; }

    /// <summary>Whether it took less time than all victories over such players there.</summary>
    public bool isFastest { get; init; }

    /// <summary>The mark or else the honour that the victory has brought; null if it has brought neither.</summary>
    public Gain? gain => isFirst
        ? new("icon/medal", 0, () => Localization.Get("Gain|Mark", (LocalizationKey)$"Complexity|{strength}")) { isRare = true }
        : isFastest ? new("icon/clock", 0, () => Localization.Get("Gain|BestTime")) { isRare = true } : null;
}

/// <summary>
/// Takes over old victories. Before there were profiles, only the machine knew who had won where. What it still knows becomes part of the profile,
/// once.
/// </summary>
internal static class OldVictories
{
    private const string Count = "Matches.Victories", Maps = "Matches.WonMaps";

    public static void TakeOver(BinDataRaw memory, WonMaps wonMaps)
    {
        foreach (var victory in JSON.Deserialize<Entry?[]>(PlayerPrefs.GetString(Maps, null)) ?? [])
            if (victory is { seconds: > 0 }) wonMaps.Add(victory.map, victory.strength, victory.seconds);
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
