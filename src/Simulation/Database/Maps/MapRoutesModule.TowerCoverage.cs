using VL2.Gameplay.Modules.Routes;

namespace VL2.Database.Map;

public sealed partial class MapRoutesModule
{
    /// <summary>Finds out how much of each route a tower would reach from any point, since it may be built on all.</summary>
    public void ScanTowerCoverages(List<MapPointsModule.PointInfo> points, BattleParametersInfo parameters)
    {
        var scan = new TowerCoverageScan(points.Select(point => point.position), parameters.world.aspectRatio);
        var settings = LaneSettings.Of(parameters);
        foreach (var route in list)
            route.SetTowersCoverage(scan.Run(route.CreateSpline(parameters.common.unitsInRow, settings)));
    }

    public sealed partial class SplineRouteInfo
    {
        /// <summary>How much of the route towers reach. Derived when a battle loads the map.</summary>
        public List<CoverageByTower> towersCoverage { get; private set; } = [];

        /// <param name="coverage">By the index of the tower's point: the covered length for each step of the range.</param>
        public void SetTowersCoverage(OrderedDictionary<int, float[]> coverage)
            => towersCoverage = [.. coverage.Select(tower => new CoverageByTower(tower.Key, tower.Value))];

        public OrderedDictionary<int, float[]> GetTowersCoverage()
            => new(towersCoverage.Select(tower => KeyValuePair.Create(tower.pointIndex, tower.Unpack())));

        /// <summary>Most towers reach a route only from some range on: the zeros before it aren't kept.</summary>
        public sealed class CoverageByTower(int pointIndex, float[] coverage)
        {
            public readonly int pointIndex = pointIndex;
            public readonly float[] distances = [.. coverage.SkipWhile(distance => distance <= 0)];

            internal float[] Unpack()
            {
                var coverage = new float[Spline.towerCoverageRangesCount + 1];
                distances.CopyTo(coverage, coverage.Length - distances.Length);
                return coverage;
            }
        }
    }
}
