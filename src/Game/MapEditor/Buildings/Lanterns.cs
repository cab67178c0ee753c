using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>
/// Moves and removes lanterns together with their buildings. Create this object before the buildings change, so that it finds out which lantern
/// belongs to which building.
/// </summary>
internal sealed class Lanterns
{
    public static readonly PictureId picture = "nature/lantern";

    /// <summary>The offset of a lantern from its building.</summary>
    private static readonly Vector2 aside = new(80, -18);

    private readonly MapData map;
    private readonly MapScenery land;
    private readonly (MapPointsModule.PointInfo building, int lantern)[] pairs;

    public Lanterns(MapData map)
    {
        (this.map, land) = (map, (MapScenery)map.frontObjectSource!);
        pairs = [.. from building in map.pointsOnMap
                    from thing in land.things.Index()
                    where thing.Item.picture == picture && Vector2.Distance(thing.Item.at, FindPlace(building.position)) < 1
                    select (building, thing.Index)];
    }

    public static Vector2 FindPlace(Vector2 building) => building + aside;

    /// <summary>Moves each lantern beside its building again, and removes the lanterns of buildings that no longer exist.</summary>
    public void Follow()
    {
        foreach (var (building, lantern) in pairs) land.things[lantern].at = FindPlace(building.position);
        var lone = pairs.Where(pair => !map.pointsOnMap.Contains(pair.building)).Select(pair => pair.lantern).ToHashSet();
        land.things = [.. land.things.Where((_, thing) => !lone.Contains(thing))];
    }
}
