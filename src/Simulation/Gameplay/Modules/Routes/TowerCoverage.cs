using System.Runtime.CompilerServices;
using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>How much of a route a tower on each point would cover.</summary>
internal sealed class TowerCoverage(Spline spline, TowerCoverageScan towers)
{
    /// <summary>For each point, the length that a tower there would cover with each range; null until it is measured.</summary>
    private float[][]? covered;

    /// <param name="index">The index of the point where the tower is.</param>
    public float GetDistance(int index, float range)
    {
        var covered = (this.covered ?? Measure())[index];
        var steps = range / Spline.towerCoverageRangeStep;
        if (steps <= 0) return covered[0];
        if (steps >= Spline.towerCoverageRangesCount) return covered[^1];
        var step = (int)steps;
        return Arithmetic.Lerp(covered[step], covered[step + 1], steps - step);
    }

    /// <summary>Measures the route once, even if several matches request it at the same time.</summary>
    private float[][] Measure()
    {
        lock (towers) return covered ??= towers.Run(spline);
    }
}

/// <summary>
/// For each building of the map, measures how much of a route a tower in its place would cover, for all ranges at once. For each range, the lane with
/// the longest covered part counts.
/// </summary>
public sealed class TowerCoverageScan
{
    private const int Steps = Spline.towerCoverageRangesCount + 1;

    /// <summary>Scales positions so that the range of a tower is a circle, whose radius grows by 1 with each step.</summary>
    private readonly Vector2 scale;
    private readonly Vector2[] towers;

    /// <summary>For each tower, the additional length that each range covers compared with the previous one.</summary>
    private readonly float[] added;

    /// <param name="aspectRatio">The ratio of height to width of a tower's range.</param>
    public TowerCoverageScan(IEnumerable<Vector2> towers, float aspectRatio)
    {
        scale = new Vector2(1, 1 / aspectRatio) / Spline.towerCoverageRangeStep;
        this.towers = [.. towers.Select(tower => tower * scale)];
        added = new float[this.towers.Length * Steps];
    }

    /// <summary>Adds the parameters of this scan to a list, so that scans can be compared.</summary>
    public void Describe(List<float> numbers)
    {
        numbers.AddRange(scale.x, scale.y);
        foreach (var tower in towers) numbers.AddRange(tower.x, tower.y);
    }

    /// <returns>The covered length for each tower and range.</returns>
    public float[][] Run(Spline spline)
    {
        float[][] coverage = [.. towers.Select(_ => new float[Steps])];
        var places = new Vector2[(int)MathF.Ceiling(spline.length / Spline.towerCoverageSplineSampleApproximateLength)];
        var lengths = GetLengths(spline, places.Length);
        foreach (var lane in spline.subSplines)
        {
            for (var i = 0; i < places.Length; i++) places[i] = lane.GetPosition(lane.length * ((i + 0.5f) / places.Length), out _);
            Measure(places, lengths);
            for (var tower = 0; tower < towers.Length; tower++)
                KeepLarger(coverage[tower], added.AsSpan(tower * Steps, Steps));
        }
        return coverage;
    }

    /// <summary>
    /// The length that each sample represents, multiplied by the slowdown there. Blind zones, where towers can't see units, don't count.
    /// </summary>
    private static float[] GetLengths(Spline spline, int count)
    {
        var lengths = new float[count];
        for (var i = 0; i < count; i++)
        {
            spline.subSplines[0].GetZoneAttributes((i + 0.5f) / count, out var zones, out var slowdown);
            lengths[i] = (zones & ZoneType.BlindZone) != 0 ? 0 : slowdown * spline.length / count;
        }
        return lengths;
    }

    /// <summary>
    /// For each tower, adds each length to the smallest range that reaches its position. All positions are compared with all towers while a match is
    /// loaded, so this must be optimised from the first call.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Measure(Vector2[] places, float[] lengths)
    {
        var (towers, added) = (this.towers, this.added);
        Array.Clear(added);
        for (var i = 0; i < places.Length; i++)
        {
            var place = places[i] * scale;
            for (var tower = 0; tower < towers.Length; tower++)
            {
                var distance = (towers[tower] - place).magnitude;
                if (distance <= Steps - 1) added[tower * Steps + (int)MathF.Ceiling(distance)] += lengths[i];
            }
        }
    }

    private static void KeepLarger(float[] coverage, Span<float> added)
    {
        var covered = added[0];
        for (var range = 1; range < Steps; range++)
        {
            covered += added[range];
            coverage[range] = MathF.Max(coverage[range], covered);
        }
    }
}
