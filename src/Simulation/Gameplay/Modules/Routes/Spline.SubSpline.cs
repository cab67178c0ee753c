using KX;

namespace VL2.Gameplay.Modules.Routes;

public sealed partial class Spline
{
    /// <summary>One lane. Its distances count from its first node, whichever way units walk.</summary>
    public sealed partial class SubSpline
    {
        private const int BETWEEN_NODE_COUNT = 10;

        private readonly Spline spline;

        /// <summary>The smooth path.</summary>
        public readonly Vector2[] nodes;

        private readonly Rect bounds;

        /// <summary>From each node to the next.</summary>
        private readonly float[] nodesLength;

        /// <summary>From the first node to each.</summary>
        private readonly float[] distances;

        public readonly float length;

        /// <summary>Where units look on each stretch that walk towards the end. The others look the other way.</summary>
        private readonly byte[] orientations;

        /// <summary>The lane in many equal parts: where each begins. Whoever looks for a place starts from there.</summary>
        private readonly int[] ends;
        private readonly float endsPerUnit;

        /// <summary>It begins and ends beside the buildings. Lanes that are too short lead into them.</summary>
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

            Vector2[] stretches = [.. nodes.Skip(1).Select((node, i) => node - nodes[i])];
            orientations = [.. stretches.Select(GetOrientation)];
            nodesLength = [.. stretches.Select(along => along.magnitude)];
            distances = new float[nodes.Length];
            for (var i = 0; i < nodesLength.Length; i++) distances[i + 1] = distances[i] + nodesLength[i];
            length = distances.LastOrDefault();
            endsPerUnit = nodes.Length / length;
            ends = new int[nodes.Length];
            for (var i = 0; i < ends.Length; i++)
            {
                ends[i] = i > 0 ? ends[i - 1] : 1; // from there on it searches
                ends[i] = FindEnd(i / endsPerUnit);
            }
        }

        /// <summary>Both ends alike, so that the way is the same for either side.</summary>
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

        /// <summary>Clockwise from above, unlike in mathematics.</summary>
        private static byte GetOrientation(Vector2 along) => (byte)((10 - Geometry.GetOrientation(Vector2.zero, along)) % 8);
    }
}
