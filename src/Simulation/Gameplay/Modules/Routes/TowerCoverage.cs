using KX;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>How much of a route a tower reaches. It may be built on any point, so all are measured.</summary>
internal sealed class TowerCoverage(Spline spline, TowerCoverageScan towers)
{
    /// <summary>
    /// The covered lengths, for each tower and each range. Only computer players want to know them, and to measure them takes longer than all else
    /// about a route: so it waits until they ask.
    /// </summary>
    private float[][]? covered;

    /// <param name="index">The index of the point where the tower stands.</param>
    public float GetDistance(int index, float range)
    {
        var covered = (this.covered ?? Measure())[index];
        var steps = range / Spline.towerCoverageRangeStep;
        if (steps <= 0) return covered[0];
        if (steps >= Spline.towerCoverageRangesCount) return covered[^1];
        var step = (int)steps;
        return Arithmetic.Lerp(covered[step], covered[step + 1], steps - step);
    }

    /// <summary>Measures the route once, though several matches can ask in the same moment.</summary>
    private float[][] Measure()
    {
        lock (towers) return covered ??= towers.Run(spline);
    }
}
