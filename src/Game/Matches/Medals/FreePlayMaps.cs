using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.MapEditor;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>The order of the maps, and the player's progress in it.</summary>
public static class FreePlayMaps
{
    public static IEnumerable<MapHeader> all
        => DatabaseManager.GetFiltered<MapHeader>(map => map.isForFreePlay).OrderBy(map => map.mapId);

    /// <summary>All maps for free play, with the player's own maps before the others.</summary>
    public static IEnumerable<MapHeader> ownFirst => all.OrderByDescending(map => EditorLauncher.IsOwn(map) ? map.mapId : 0);

    /// <summary>The built-in map whose picture is shown on the card for a new random map.</summary>
    public static MapHeader exampleMap
    {
        get
        {
            MapHeader[] maps = [.. all.Where(map => !EditorLauncher.IsOwn(map))];
            return maps[maps.Length / 2 + 1];
        }
    }

    /// <summary>The playable maps. Unfinished maps of the player are left out.</summary>
    public static IEnumerable<MapHeader> open => all.Where(map => map.error == null);

    /// <summary>The map recommended to new players; null for other players.</summary>
    public static MapHeader? first => victories.isEmpty && SocialUtils.player.experience == 0 ? all.FirstOrDefault() : null;

    private static MapVictories victories => FinishedMatches.instance.mapVictories;

    /// <summary>
    /// The first playable map on which the player hasn't yet beaten opponents of this strength or a greater one; null if there is none.
    /// </summary>
    public static MapHeader? FindNext(AIComplexity strength) => open.FirstOrDefault(map => !victories.IsWon(map.mapId, strength));
}
