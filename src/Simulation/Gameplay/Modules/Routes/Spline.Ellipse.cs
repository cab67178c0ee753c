using KX;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>Which lanes an area catches.</summary>
public sealed partial class Spline
{
    /// <summary>Adds the lanes that cross the ellipse. One that only touches it doesn't count.</summary>
    public void IntersectWithEllipse(
        Vector2 center, float radiusX, float radiusY, bool direction, Module.RouteIntersectionData data)
    {
        for (var lane = 0; lane < subSplines.Length; lane++)
        {
            subSplines[lane].IntersectWithEllipse(center, radiusX, radiusY, direction, out var from, out var to);
            if (float.IsNaN(from) || from == to) continue;
            data.splineIds.Add(lane);
            data.fromDistances.Add(from);
            data.toDistances.Add(to);
        }
    }

    public sealed partial class SubSpline
    {
        /// <summary>The distances of the first and the last node inside, or not-a-number when there is none.</summary>
        public void IntersectWithEllipse(
            Vector2 center, float radiusX, float radiusY, bool direction, out float fromDistance, out float toDistance)
        {
            fromDistance = toDistance = float.NaN;
            for (var i = 0; i < nodes.Length; i++)
            {
                var d = nodes[i] - center;
                if (!Math.IsInEllipse(d.x, d.y, radiusX * radiusX, radiusY * radiusY)) continue;
                toDistance = direction ? distances[i] : length - distances[i];
                if (float.IsNaN(fromDistance)) fromDistance = toDistance;
            }
        }
    }
}
