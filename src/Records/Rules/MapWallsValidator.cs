using VL2.Database.AI.Actions;
using VL2.Database.Map;

namespace VL2.Database.Rules;

internal sealed class MapWallsValidator : RecordValidator<MapData>
{
    public override bool isForFinished => true;

    protected override void Check(MapData map)
    {
        var walls = map.destructibleObjects.list;
        foreach (var (i, wall) in walls.Index()) Check(map, wall, $"destructibleObjects.list.{i}");
        var opened = (map.bot.triggerInfo ?? new()).FindActions<ActionOpenWalls>().SelectMany(action => action.walls).Distinct();
        foreach (var wall in opened.Where(wall => wall < 0 || wall >= walls.Count))
            Expect(false, "bot.triggerInfo", $"The script opens the wall {wall}, but the map has only {walls.Count}, counted from 0");
    }

    private void Check(MapData map, DestructibleObjectInfo wall, string path)
    {
        Expect(wall.radius > 0, path, "The \"radius\" of a wall reaches from its middle to its ends");
        Expect(wall.hp > 0, path, "The number of bullets that the wall survives must be above 0: \"hp\"");
        Expect(map.routes.list.Exists(wall.Closes), path, "The wall closes no route: move it to one, or make it longer");
        var forgotten = map.routes.list.Find(route => wall.IsCrossed(route, out _) && !wall.Closes(route));
        Expect(forgotten == null, path,
            $"Armies would march through the wall from {forgotten?.pointFromId} to {forgotten?.pointToId}: leave out \"closedRoutes\", and it closes all that lead there");
        foreach (var group in wall.destructIfCatched ?? [])
            Expect(group.indices is { Length: > 0 } points && points.All(point => point >= 0 && point < map.points.list.Count), path,
                "Each group of \"destructIfCatched\" needs \"indices\" of buildings");
        Expect(wall.CanFall(map), path, "Nothing can bring this wall down: no tower reaches it, no buildings hold it, and no script opens it");
    }
}
