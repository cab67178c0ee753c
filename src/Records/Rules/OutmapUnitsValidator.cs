using VL2.Database.Map;
using VL2.Gameplay.Modules;

namespace VL2.Database.Rules;

/// <summary>Armies from outside the map must start where nobody sees them, and each army must set out at some time.</summary>
internal sealed class OutmapUnitsValidator : RecordValidator<MapHeader>
{
    protected override void Check(MapHeader map)
    {
        if (map.GetCachedData() is not { } data) return;
        var (armies, viewports) = (data.environment.outmapUnits, new MapViewports(map, data));
        for (var i = armies.countOnMap; i < data.points.list.Count; i++)
            Expect(!IsSeen(viewports.ToScreen(data.points.list[i].position)), $"mapData.points.list.{i}",
                $"Armies come from here: put it where nobody sees it, more than {MultiscreenModule.halfScreenSize.x} to the side or {MultiscreenModule.halfScreenSize.y} up or down");
        foreach (var (i, item) in armies.items.Index()) Check(item, data, $"mapData.environment.outmapUnits.items.{i}");
        if (armies.defaultItem is { } usual) Check(usual, data, "mapData.environment.outmapUnits.defaultItem");
    }

    private void Check(OutmapUnits.ComplexityItem item, MapData map, string path)
    {
        var first = map.environment.outmapUnits.countOnMap;
        Expect(item.sourcePointsIndexFrom == first && first < map.points.list.Count, path,
            "\"sourcePointsIndexFrom\" is the first point outside, the same for every difficulty");
        foreach (var move in item.moveActions ?? [])
        {
            Expect(move.from >= first && move.from < map.points.list.Count && move.to >= 0 && move.to < first && move.count > 0, path,
                $"An army goes \"from\" a point outside \"to\" one on the map, and has a \"count\": not that after {move.time} seconds");
            Expect(item.timerRepeatDuration <= 0 || move.time < item.timerRepeatDuration, path,
                $"The army after {move.time} seconds never leaves, because the timer restarts after {item.timerRepeatDuration}");
        }
    }

    private static bool IsSeen(KX.Vector2 place)
        => MathF.Abs(place.x) < MultiscreenModule.halfScreenSize.x && MathF.Abs(place.y) < MultiscreenModule.halfScreenSize.y;
}
