using KX;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>How much of the route a tower reaches. It may be built on any point, so all are measured.</summary>
public sealed partial class Spline
{
    public const float towerCoverageSplineSampleApproximateLength = 10;
    public const int towerCoverageRangesCount = 20;
    public const float towerCoverageRangeStep = 50;

    private readonly TowerCoverageScan? towers;

    /// <summary>Only computer players want to know, and it takes longer than all else here: so the route waits until they ask.</summary>
    private float[][]? towersCoverage;

    /// <summary>Several matches can ask in the same moment.</summary>
    private float[][] MeasureTowersCoverage()
    {
        lock (towers!) return towersCoverage ??= towers.Run(this);
    }

    /// <summary>0 where towers don't matter, as to those who fly.</summary>
    /// <param name="index">That of the point where the tower stands.</param>
    public float GetTowerCoverageDistance(int index, float range)
    {
        if (towers == null) return 0;
        var covered = (towersCoverage ?? MeasureTowersCoverage())[index];
        var steps = range / towerCoverageRangeStep;
        if (steps <= 0) return covered[0];
        if (steps >= towerCoverageRangesCount) return covered[^1];
        var step = (int)steps;
        return Arithmetic.Lerp(covered[step], covered[step + 1], steps - step);
    }
}
