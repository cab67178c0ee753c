using KX;

namespace VL2.Gameplay.Modules.Routes;

public sealed partial class Spline
{
    /// <summary>One lane. Its distances count from its first node, whichever way units walk.</summary>
    public sealed partial class SubSpline
    {
        private const int BETWEEN_NODE_COUNT = 10;

        private readonly Spline spline;

        /// <summary>The places through which the smooth path leads.</summary>
        public readonly Vector2[] nodes;

        private readonly Rect bounds;

        private readonly Step[] steps;

        /// <summary>Where units look on each step that walk towards the end of the lane. The others look the other way.</summary>
        private readonly byte[] orientations;

        /// <summary>How far it is from the first node to each.</summary>
        private readonly float[] distances;

        public readonly float length;

        private readonly float alphaFadeThreshold;

        /// <summary>Whether the lane begins and ends beside the buildings. Lanes that are too short lead into them.</summary>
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

        /// <summary>Cuts both ends alike, so that the way is the same for either side.</summary>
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

        /// <summary>Where somebody looks who goes there: 0 is up, the others follow clockwise up to 7.</summary>
        private static byte GetOrientation(Vector2 along) => (byte)((10 - Geometry.GetOrientation(Vector2.zero, along)) % 8);

        /// <summary>
        /// The way from one node to the next. Thousands of units look for theirs in each tick, so what their places follow from lies side by side,
        /// and in little room. The last node begins none: whatever lies beyond it belongs to the step before.
        /// </summary>
        /// <param name="start">The distance from the first node.</param>
        private readonly record struct Step(float start, float length, Vector2 from);
    }
}
