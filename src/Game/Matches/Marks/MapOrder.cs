using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.MapEditor;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>The order of the maps, and the player's progress in it.</summary>
public static class MapOrder
{
    public static IEnumerable<MapHeader> all
        => DatabaseManager.GetFiltered<MapHeader>(map => map.isForFreePlay).OrderBy(map => map.mapId);

    /// <summary>All maps in the order of selection lists: the player's own ones first, the newest of them at the top.</summary>
    public static IEnumerable<MapHeader> ownFirst => all.OrderByDescending(map => OwnLand.IsOwn(map) ? map.mapId : 0);

    /// <summary>One of the game's own maps, as an example of what maps can look like.</summary>
    public static MapHeader glimpse
    {
        get
        {
            MapHeader[] maps = [.. all.Where(map => !OwnLand.IsOwn(map))];
            return maps[maps.Length / 2 + 1];
        }
    }

    /// <summary>The playable maps. Unfinished maps of the player are left out.</summary>
    public static IEnumerable<MapHeader> open => all.Where(map => map.fault == null);

    /// <summary>The recommended map for the first match; null after the player has won somewhere or has played online.</summary>
    public static MapHeader? first => won.isEmpty && SocialUtils.player.experience == 0 ? all.FirstOrDefault() : null;

    private static WonMaps won => MatchesManager.instance.wonMaps;

    /// <summary>The first map on which the player hasn't yet beaten opponents of this strength; null if there is none.</summary>
    public static MapHeader? FindNext(AIComplexity strength) => open.FirstOrDefault(map => !won.IsWon(map.mapId, strength));
}
