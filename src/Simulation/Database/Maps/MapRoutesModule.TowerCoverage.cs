using VL2.Gameplay.Modules.Routes;

namespace VL2.Database.Map;

public sealed partial class MapRoutesModule
{
    /// <summary>
    /// Lets each route find out how much of it a tower would reach from any point, since it may be built on all. Only computer
    /// players want to know, and it takes longer than all else at the start of a match: so each route waits until they ask.
    /// </summary>
    public void ScanTowerCoverages(List<MapPointsModule.PointInfo> points, BattleParametersInfo parameters)
    {
        var scan = new TowerCoverageScan(points.Select(point => point.position), parameters.world.aspectRatio);
        var settings = LaneSettings.Of(parameters);
        foreach (var route in list)
            route.towersCoverage = new(() => scan.Run(route.CreateSpline(parameters.common.unitsInRow, settings)));
    }

    public sealed partial class SplineRouteInfo
    {
        internal Lazy<OrderedDictionary<int, float[]>> towersCoverage = new([]);

        /// <summary>By the index of the tower's point: the covered length for each step of the range.</summary>
        public OrderedDictionary<int, float[]> GetTowersCoverage() => towersCoverage.Value;
    }
}
