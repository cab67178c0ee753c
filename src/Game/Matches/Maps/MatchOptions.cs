using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>How the player likes to play, wherever a map leaves that open. It is remembered on this machine.</summary>
public static class MatchOptions
{
    private const string TeamsKey = "Matches.Teams";

    /// <summary>Two against two instead of everyone for themselves.</summary>
    public static bool inTeams
    {
        get => PlayerPrefs.GetBool(TeamsKey, false);
        set => PlayerPrefs.SetBool(TeamsKey, value);
    }

    public static bool OffersTeams(MapHeader map) => map.HasMode(Mode.COOP) && map.HasMode(Mode.FFA);

    public static void Apply(MapHeader map, Matching.Result match)
    {
        if (OffersTeams(map)) match.mode = inTeams ? Mode.COOP : Mode.FFA;
    }
}
