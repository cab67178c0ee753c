using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.MapEditor;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>In which order players meet the maps, and how far the one here has come.</summary>
public static class MapOrder
{
    public static IEnumerable<MapHeader> all
        => DatabaseManager.GetFiltered<MapHeader>(map => map.isForFreePlay).OrderBy(map => map.mapId);

    /// <summary>For lists to choose from. What the player has made last comes first: nobody looks for it behind all others.</summary>
    public static IEnumerable<MapHeader> ownFirst => all.OrderByDescending(map => OwnLand.IsOwn(map) ? map.mapId : 0);

    /// <summary>One of the game's own that shows what lands can look like.</summary>
    public static MapHeader glimpse
    {
        get
        {
            MapHeader[] maps = [.. all.Where(map => !OwnLand.IsOwn(map))];
            return maps[maps.Length / 2 + 1];
        }
    }

    /// <summary>Without those that the player has to finish first.</summary>
    public static IEnumerable<MapHeader> open => all.Where(map => map.fault == null);

    /// <summary>Where to begin, for whoever has won nowhere yet, and hasn't met others either.</summary>
    public static MapHeader? first => won.isEmpty && SocialUtils.player.experience == 0 ? all.FirstOrDefault() : null;

    private static WonMaps won => MatchesManager.instance.wonMaps;

    /// <summary>The first on which such opponents still wait to be beaten.</summary>
    public static MapHeader? FindNext(AIComplexity strength) => open.FirstOrDefault(map => !won.IsWon(map.mapId, strength));
}
