using KX;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Database.Map;

/// <summary>The ways between the points. A route serves both directions.</summary>
public sealed partial class MapRoutesModule : MapModuleBase
{
    public List<SplineRouteInfo> list = [];

    /// <summary>The length of the straight pieces with which a route leaves and enters its points.</summary>
    public const float defaultInOutLength = 100;

    public sealed partial class SplineRouteInfo
    {
        /// <summary>A mark of the map editor: nobody needs to look at this route again.</summary>
        public bool isDone;
        public int pointFromId;
        public int pointToId;
        public List<SplinePointInfo> points = [];
        public List<CoverageByTower> towersCoverage = [];
        public List<RawSplineLine> rawSplineLines = [];

        public sealed class SplinePointInfo
        {
            public Vector2 position;
            public Spline.Offset offset = new();
            public ZoneType zoneFlags;
            public float slowdownCoefficient;
        }

        /// <summary>How much of the route a tower at one point would reach, for growing ranges.</summary>
        public sealed class CoverageByTower
        {
            public int pointIndex;
            public float[]? distances;
        }

        /// <summary>The way of one lane.</summary>
        public sealed class RawSplineLine
        {
            public List<Vector2> rawNodes = [];
        }
    }
}
