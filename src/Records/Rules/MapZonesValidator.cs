using KX;
using VL2.Database.Map;

namespace VL2.Database.Rules;

internal sealed class MapZonesValidator : RecordValidator<MapZonesModule>
{
    /// <summary>The size of the grid cells in which a battle looks up zones. A smaller zone would have no effect.</summary>
    private const float SmallestSide = 10;

    protected override void Check(MapZonesModule zones)
    {
        for (var i = 0; i < zones.list.Count; i++)
        {
            var corners = zones.list[i].points;
            Expect(corners.Length > 2 && IsConvex(corners), $"list.{i}",
                "A zone has at least three corners, and none of them points inwards");
            Expect(corners.Length < 3 || IsLargeEnough(corners), $"list.{i}",
                $"Zones smaller than {SmallestSide} by {SmallestSide} are not seen");
            Expect(zones.list[i].slowdownValue > 0, $"list.{i}", "Speeds are divided by slowdownValue");
        }
    }

    private static bool IsLargeEnough(Vector2[] corners)
        => corners.Max(corner => corner.x) - corners.Min(corner => corner.x) >= SmallestSide
            && corners.Max(corner => corner.y) - corners.Min(corner => corner.y) >= SmallestSide;

    private static bool IsConvex(Vector2[] corners)
    {
        var turns = corners.Select((corner, i) => Turn(corner, corners[(i + 1) % corners.Length], corners[(i + 2) % corners.Length])).ToArray();
        return turns.All(turn => turn >= 0) || turns.All(turn => turn <= 0);
    }

    private static float Turn(Vector2 from, Vector2 over, Vector2 to)
        => (over.x - from.x) * (to.y - over.y) - (over.y - from.y) * (to.x - over.x);
}
