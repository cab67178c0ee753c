using VL2.Database.Map;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>On which maps somebody has beaten computer players of which strength, and in how many seconds at best.</summary>
/// <param name="memory">Where it is remembered.</param>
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

    /// <summary>Whoever has beaten the strong has beaten the weak.</summary>
    public bool IsWon(int mapId, AIComplexity strength) => GetStrongest(mapId) >= strength;

    /// <summary>The strongest who were beaten there.</summary>
    public AIComplexity? GetStrongest(int mapId)
        => MapPointsModule.complexityTypes.Where(strength => GetBestTime(mapId, strength) != null).Max(strength => (AIComplexity?)strength);

    public int? GetBestTime(int mapId, AIComplexity strength)
        => memory.Get(GetKey(mapId, strength)) is > 0 and var seconds ? (int)seconds : null;

    private static string GetKey(int mapId, AIComplexity strength) => $"{BestTime}{mapId}.{strength}";
}
