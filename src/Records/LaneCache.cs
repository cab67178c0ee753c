using System.Runtime.InteropServices;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Database;

/// <summary>Lets matches on the same map share the lanes of their routes, since lanes take long to calculate and need much memory.</summary>
internal sealed class LaneCache
{
    /// <summary>The lowest value of <see cref="capacity"/>.</summary>
    private const int MinCapacity = 1000;

    /// <summary>The lanes, by all numbers from which they are built. Lanes that no match uses any more are removed now and then.</summary>
    private readonly Dictionary<float[], WeakReference<Spline>> known = new(new ArrayComparer());

    /// <summary>When there are more entries than this, those of unused lanes are removed.</summary>
    private int capacity = MinCapacity;

    public Spline Get(MapRoutesModule.SplineRouteInfo route, int lanesCount, LaneSettings settings, TowerCoverageScan towers)
    {
        var origin = Describe(route, lanesCount, settings, towers);
        lock (known)
            if (known.TryGetValue(origin, out var there) && there.TryGetTarget(out var spline)) return spline;
        var created = new Spline(route, lanesCount, settings, towers); // another thread can do the same meanwhile, with the same result
        lock (known)
        {
            known[origin] = new(created);
            if (known.Count <= capacity) return created;
            foreach (var (key, reference) in known)
                if (!reference.TryGetTarget(out _)) known.Remove(key);
            capacity = int.Max(MinCapacity, 2 * known.Count);
        }
        return created;
    }

    private static float[] Describe(MapRoutesModule.SplineRouteInfo route, int lanesCount, LaneSettings settings, TowerCoverageScan towers)
    {
        var numbers = new List<float>(500) { lanesCount, settings.columnsPadding, settings.alphaFadeThreshold, settings.pathPointOffset,
            route.points.Count };
        foreach (var point in route.points)
        {
            numbers.AddRange(point.position.x, point.position.y, (float)point.zoneFlags, point.slowdownCoefficient);
            numbers.AddRange(point.offset.offsets);
        }
        foreach (var line in route.rawSplineLines)
        {
            numbers.Add(line.rawNodes.Count);
            foreach (var node in line.rawNodes) numbers.AddRange(node.x, node.y);
        }
        towers.Describe(numbers);
        return [.. numbers];
    }

    private sealed class ArrayComparer : IEqualityComparer<float[]>
    {
        public bool Equals(float[]? a, float[]? b) => MemoryMarshal.AsBytes<float>(a).SequenceEqual(MemoryMarshal.AsBytes<float>(b));

        public int GetHashCode(float[] numbers)
        {
            var hash = new HashCode();
            hash.AddBytes(MemoryMarshal.AsBytes<float>(numbers));
            return hash.ToHashCode();
        }
    }
}
