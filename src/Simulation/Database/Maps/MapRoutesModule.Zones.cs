/*
 * Tests route points against each zone's polygon, merging the flags and multiplying the slowdowns
 * of those that contain them.
 */
namespace VL2.Database.Map;

public sealed partial class MapRoutesModule
{
    /// <summary>Tells the points of all routes in which zones they lie.</summary>
    public void ScanZones(MapZonesModule zoneModule)
    {
        var points = list.SelectMany(route => route.points).ToList();
        // Without this reset, a second scan would multiply onto the first: 2 and 3 give 6, then
        // 36.
        foreach (var point in points) (point.zoneFlags, point.slowdownCoefficient) = (ZoneType.None, 1);
        foreach (var zone in zoneModule.list)
        {
            // Each access builds a new polygon, so one is kept for all points.
            var area = zone.polygon;
            foreach (var point in points)
            {
                if (!area.TestPoint(point.position)) continue;
                point.zoneFlags |= zone.zoneType;
                point.slowdownCoefficient *= zone.slowdownValue;
            }
        }
    }
}
