using KX;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>How much of the route a tower reaches, for ranges from 0 on in equal steps.</summary>
public sealed partial class Spline
{
    public const float towerCoverageSplineSampleApproximateLength = 10;
    public const int towerCoverageRangesCount = 20;
    public const float towerCoverageRangeStep = 50;

    /// <summary>By the index of the point where the tower stands.</summary>
    public Lazy<OrderedDictionary<int, float[]>> towerCoverages = new([]);

    public float GetTowerCoverageDistance(int index, float range)
    {
        if (!towerCoverages.Value.TryGetValue(index, out var covered)) return 0;
        var steps = range / towerCoverageRangeStep;
        if (steps <= 0) return covered[0];
        if (steps >= towerCoverageRangesCount) return covered[^1];
        var step = (int)steps;
        return Arithmetic.Lerp(covered[step], covered[step + 1], steps - step);
    }
}
