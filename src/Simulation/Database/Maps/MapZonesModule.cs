using KX;

namespace VL2.Database.Map;

/// <summary>Areas that slow units down, hide them or keep them out.</summary>
public sealed partial class MapZonesModule : MapModuleBase
{
    public List<ZoneInfo> list = [];

    public sealed partial class ZoneInfo
    {
        public ZoneType zoneType = ZoneType.BlindZone;

        /// <summary>The speed of a unit fully inside is divided by this.</summary>
        public float slowdownValue = 1;
        public Vector2[] points = [];

        public Polygon polygon => new([.. points]);

        public bool IsPointInside(Vector2 point) => Polygon.Contains(points, point);
    }
}
