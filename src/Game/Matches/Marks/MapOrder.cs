using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.MapEditor;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>The order in which players meet the maps, and how far the player here has come.</summary>
public static class MapOrder
{
    public static IEnumerable<MapHeader> all
        => DatabaseManager.GetFiltered<MapHeader>(map => map.isForFreePlay).OrderBy(map => map.mapId);

    /// <summary>
    /// All maps in the order of lists to choose from. What the player has made last comes first: nobody looks for it behind all others.
    /// </summary>
    public static IEnumerable<MapHeader> ownFirst => all.OrderByDescending(map => OwnLand.IsOwn(map) ? map.mapId : 0);

    /// <summary>A map of the game's own that shows what lands can look like.</summary>
    public static MapHeader glimpse
    {
        get
        {
            MapHeader[] maps = [.. all.Where(map => !OwnLand.IsOwn(map))];
            return maps[maps.Length / 2 + 1];
        }
    }

    /// <summary>The maps on which one can play, without those that the player has to finish first.</summary>
    public static IEnumerable<MapHeader> open => all.Where(map => map.fault == null);

    /// <summary>The map for the first match of players who have won nowhere yet, and haven't met others either; null for all others.</summary>
    public static MapHeader? first => won.isEmpty && SocialUtils.player.experience == 0 ? all.FirstOrDefault() : null;

    private static WonMaps won => MatchesManager.instance.wonMaps;

    /// <summary>The first map on which opponents of this strength still wait to be beaten.</summary>
    public static MapHeader? FindNext(AIComplexity strength) => open.FirstOrDefault(map => !won.IsWon(map.mapId, strength));
}
