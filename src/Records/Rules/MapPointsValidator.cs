/*
 * Checks the points of a map by themselves, without its players or races: each needs a type, a
 * level and a full set of values, and no two may be too close.
 */
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.Rules;

internal sealed class MapPointsValidator : RecordValidator<MapPointsModule>
{
    /// <summary>The minimum distance between two buildings. Players couldn't reliably click buildings that are closer together.</summary>
    private const float ShortestDistance = 300;

    protected override void Check(MapPointsModule points)
    {
        for (var i = 0; i < points.list.Count; i++) CheckPoint(points.list[i], $"list.{i}");
        // As j stays below i, each pair is measured once and reported at the later point. A
        // distance of exactly 300 passes.
        for (var i = 0; i < points.list.Count; i++)
            for (var j = 0; j < i; j++)
                Expect((points.list[i].position - points.list[j].position).magnitude >= ShortestDistance, $"list.{i}",
                    $"Too near to the point {j}: keep {ShortestDistance} between them");
    }

    private void CheckPoint(MapPointsModule.PointInfo point, string path)
    {
        Expect(point.startType != PointInfo.Type.None && point.startLevel > 0, path, "The type or the level of the building is missing");
        // Only the number of values can be checked, so a wrong order isn't noticed here.
        Expect(point.values.Length == MapPointsModule.complexityTypes.Length, path,
            "A point needs values for easy, normal, hard and expert, in this order");
    }
}
