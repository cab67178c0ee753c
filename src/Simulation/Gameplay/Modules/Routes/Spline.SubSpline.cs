using System.Runtime.CompilerServices;
using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Routes;

public sealed partial class Spline
{
    /// <summary>A lane of a route. Its positions are found by their distance from the first node, whichever way units walk.</summary>
    public sealed class SubSpline
    {
        private const int BETWEEN_NODE_COUNT = 10;

        private readonly Spline spline;

        /// <summary>The points of the smooth path.</summary>
        public readonly Vector2[] nodes;

        private readonly Rect bounds;

        private readonly Step[] steps;

        /// <summary>
        /// The orientation of units on each step when they walk towards the end of the lane. In the other direction it is the opposite.
        /// </summary>
        private readonly byte[] orientations;

        /// <summary>The distance from the first node to each node, measured along the lane.</summary>
        private readonly float[] distances;

        public readonly float length;

        private readonly float alphaFadeThreshold;

        /// <summary>Whether the lane starts and ends beside the buildings. Very short lanes lead into them.</summary>
        private readonly bool isCut;

        internal SubSpline(Spline spline, Vector2[] way)
        {
            this.spline = spline;
            var path = Interpolate.NewCatmullRom(way, BETWEEN_NODE_COUNT, false);
            var cut = spline.settings.pathPointOffset;
            isCut = path.Count > 0 && Vector2.Distance(path[0], path[^1]) > 4 * cut;
            if (isCut) CutEnds(path, cut);
            nodes = [.. path];
            var (lower, upper) = (path.DefaultIfEmpty().Aggregate(Vector2.Min), path.DefaultIfEmpty().Aggregate(Vector2.Max));
            bounds = new(lower.x, lower.y, upper.x - lower.x, upper.y - lower.y);

            alphaFadeThreshold = spline.settings.alphaFadeThreshold;
            distances = new float[nodes.Length];
            steps = new Step[nodes.Length];
            orientations = new byte[nodes.Length];
            for (var i = 0; i < nodes.Length - 1; i++)
            {
                var along = nodes[i + 1] - nodes[i];
                steps[i] = new(distances[i], along.magnitude, nodes[i]);
                distances[i + 1] = distances[i] + along.magnitude;
                orientations[i] = GetOrientation(along);
            }
            if (steps.Length > 0) steps[^1] = new(float.PositiveInfinity, 0, nodes[^1]);
            length = distances.LastOrDefault();
        }

        /// <summary>The position at a distance, limited to the ends of the lane. <paramref name="along"/> is the direction there.</summary>
        public Vector2 GetPosition(float distance, out Vector2 along)
        {
            var step = FindStep(distance, int.Max(0, (int)(distance / length * steps.Length))); // the search starts as if all steps were equally long
            along = steps[step + 1].from - steps[step].from;
            return GetPosition(distance, step);
        }

        /// <param name="lastStep">The step of the previous call. Any value is valid, but a near one makes the search faster.</param>
        /// <param name="alpha">Below 1 near the buildings, where units fade.</param>
        /// <param name="orientation">The direction that the unit faces, clockwise from 0 (up) to 7.</param>
        public Vector2 GetPosition(float distance, bool direction, ref ushort lastStep, out float alpha, out int orientation)
        {
            var step = lastStep = (ushort)FindStep(distance, lastStep);
            alpha = GetAlpha(distance);
            orientation = direction ? orientations[step] : (orientations[step] + 4) % 8;
            return GetPosition(distance, step);
        }

        public float GetAlpha(float distance)
        {
            var fade = alphaFadeThreshold;
            return distance <= fade ? distance / fade
                : length - distance <= fade ? MathF.Max(0, length - distance) / fade
                : 1;
        }

        /// <param name="progress">The position as a fraction of the lane's length.</param>
        /// <param name="slowdown">The number by which the speed of units is divided at this position.</param>
        public void GetZoneAttributes(float progress, out ZoneType zoneType, out float slowdown)
        {
            // zones are measured from building to building, but lanes are shorter
            var cut = isCut ? spline.settings.pathPointOffset : 0;
            spline.zones.Find(cut + progress * (spline.zones.length - 2 * cut), out zoneType, out slowdown);
        }

        /// <summary>
        /// The distances that units moving in this direction have covered at the lane's first and last nodes inside the ellipse. For units that walk
        /// the lane backwards, the first distance is the larger one. Both are equal if fewer than two nodes are inside.
        /// </summary>
        /// <remarks>While a map with grass is loaded, this is called for each lane and tuft, so it must be optimised from the first call.</remarks>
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

        /// <summary>Shortens the path at both ends, so that it stops at this distance from the buildings.</summary>
        private static void CutEnds(List<Vector2> path, float distance)
        {
            for (var end = 0; end < 2; end++)
            {
                var building = path[0];
                path.RemoveRange(0, path.FindIndex(node => Vector2.Distance(building, node) > distance));
                path[0] = building + (path[0] - building).normalized * distance;
                path.Reverse();
            }
        }

        /// <summary>The direction that a unit faces when it moves along this vector, clockwise from 0 (up) to 7.</summary>
        private static byte GetOrientation(Vector2 along) => (byte)((10 - Geometry.GetOrientation(Vector2.zero, along)) % 8);

        /// <summary>The index of the step that contains this distance.</summary>
        /// <param name="near">Where the search begins.</param>
        private int FindStep(float distance, int near)
        {
            var steps = this.steps;
            var step = int.Min(near, steps.Length - 2);
            while (steps[step + 1].start < distance) step++;
            while (step > 0 && !(steps[step].start < distance)) step--;
            return step;
        }

        private Vector2 GetPosition(float distance, int step)
        {
            var (start, length, from) = steps[step];
            return Vector2.Lerp(from, steps[step + 1].from, length > 0 ? Arithmetic.Clamp01((distance - start) / length) : 0);
        }

        /// <summary>
        /// The section between two nodes. Thousands of units look up their step in each tick, so the data is compact and contiguous in memory.
        /// </summary>
        /// <param name="start">The distance from the first node.</param>
        private readonly record struct Step(float start, float length, Vector2 from);
    }
}
