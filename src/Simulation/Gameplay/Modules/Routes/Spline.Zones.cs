using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>What the zones of the map do along the route. A stretch lies in a zone when both its ends do.</summary>
public sealed partial class Spline
{
    public ZoneType[] zoneFlags = [];
    public float[] slowdownCoefficients = [];

    /// <summary>From the first point to each, along the middle of the route.</summary>
    public float[] nodesLength = [];

    /// <summary>The length by which computer players compare routes: stretches on which units are slow count as longer.</summary>
    public float aiLength { get; private set; }

    private void InitZoneNodes()
    {
        nodesLength = new float[points.Length];
        aiLength = 0;
        for (var i = 0; i < points.Length - 1; i++)
        {
            var stretch = Vector2.Distance(points[i], points[i + 1]);
            nodesLength[i + 1] = nodesLength[i] + stretch;
            var slowdown = (ZonesOf(i) & ZoneType.Slowdown) != 0 ? SlowdownOf(i) : 0;
            aiLength += slowdown > 0 ? stretch * slowdown : stretch;
        }
    }

    /// <param name="distance">Along the middle of the route.</param>
    public void GetZoneAttributes(float distance, out ZoneType zoneType, out float slowdown)
    {
        zoneType = ZoneType.None;
        slowdown = 1;
        for (var i = 0; i < points.Length - 1; i++)
        {
            if (distance < nodesLength[i] || distance > nodesLength[i + 1]) continue;
            zoneType = ZonesOf(i);
            slowdown = SlowdownOf(i);
            return;
        }
    }

    private ZoneType ZonesOf(int stretch) => zoneFlags[stretch] & zoneFlags[stretch + 1];

    private float SlowdownOf(int stretch) => MathF.Max(slowdownCoefficients[stretch], slowdownCoefficients[stretch + 1]);
}
