using KX;
using VL2.Managers;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Before there were profiles, only the machine knew who had won where. What it still knows becomes part of the profile, once.</summary>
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
