using System.Runtime.CompilerServices;
using KX;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>Which lanes an area catches.</summary>
public sealed partial class Spline
{
    /// <summary>Adds the lanes that cross the ellipse. One that only touches it doesn't count.</summary>
    public void IntersectWithEllipse(Vector2 center, float radiusX, float radiusY, bool direction, List<Crossing> crossings)
    {
        for (var lane = 0; lane < subSplines.Length; lane++)
        {
            var (from, to) = subSplines[lane].IntersectWithEllipse(center, radiusX, radiusY, direction);
            if (from != to) crossings.Add(new(lane, from, to));
        }
    }

    /// <summary>Where somebody who walks a lane enters and leaves an area.</summary>
    public readonly record struct Crossing(int lane, float fromDistance, float toDistance);

    public sealed partial class SubSpline
    {
        /// <summary>The distances of the first and the last node inside; equal when there are no two.</summary>
        /// <remarks>While a map with grass loads, each lane meets each tuft: that can't wait to be optimised.</remarks>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        internal (float from, float to) IntersectWithEllipse(Vector2 center, float radiusX, float radiusY, bool direction)
        {
            if (!bounds.Overlaps(new(center.x - radiusX, center.y - radiusY, 2 * radiusX, 2 * radiusY))) return (0, 0);
            var (first, last) = (-1, -1);
            var (sqrX, sqrY) = (radiusX * radiusX, radiusY * radiusY);
            for (var i = 0; i < nodes.Length; i++)
            {
                var place = nodes[i] - center;
                if (!Geometry.IsInEllipse(place.x, place.y, sqrX, sqrY)) continue;
                if (first < 0) first = i;
                last = i;
            }
            if (first < 0) return (0, 0);
            var (from, to) = (distances[first], distances[last]);
            return direction ? (from, to) : (length - from, length - to);
        }
    }
}
