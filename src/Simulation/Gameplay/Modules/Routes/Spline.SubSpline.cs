using KX;

namespace VL2.Gameplay.Modules.Routes;

public sealed partial class Spline
{
    /// <summary>One lane. Its distances count from its first node, whichever way units walk.</summary>
    public sealed partial class SubSpline(Spline spline)
    {
        /// <summary>The points of the route, moved to the side.</summary>
        public Vector2[] points = [];

        /// <summary>A way drawn for this lane alone; it then replaces the <see cref="points"/>.</summary>
        public Vector2[]? rawNodes;

        /// <summary>The smooth path.</summary>
        public Vector2[] nodes = [];

        /// <summary>From each node to the next.</summary>
        public float[] nodesLength = [];

        /// <summary>From the first node to each.</summary>
        private float[] distances = [];

        // Where units look on each stretch, whichever way they walk.
        private byte[] orientations = [];
        private byte[] backwardOrientations = [];

        /// <summary>The lane in many equal parts: where each begins. Whoever looks for a place starts from there.</summary>
        private int[] ends = [];
        private float endsPerUnit;

        private bool isCut;

        public float length { get; private set; }

        public void Recalculate()
        {
            var path = Interpolate.NewCatmullRom(rawNodes is { Length: > 1 } ? rawNodes : points, BETWEEN_NODE_COUNT, false);
            var cut = spline.settings.pathPointOffset;
            isCut = path.Count > 0 && Vector2.Distance(path[0], path[^1]) > 4 * cut;
            if (isCut) CutEnds(path, cut);
            nodes = [.. path];
            Measure();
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

        private void Measure()
        {
            nodesLength = new float[int.Max(0, nodes.Length - 1)];
            distances = new float[nodes.Length];
            for (var i = 0; i < nodesLength.Length; i++)
            {
                nodesLength[i] = Vector2.Distance(nodes[i], nodes[i + 1]);
                distances[i + 1] = distances[i] + nodesLength[i];
            }
            length = distances.LastOrDefault();
            orientations = [.. Stretches().Select(GetOrientation)];
            backwardOrientations = [.. Stretches().Select(along => GetOrientation(-along))];
            PrepareSearch();
        }

        private IEnumerable<Vector2> Stretches() => nodesLength.Select((_, i) => nodes[i + 1] - nodes[i]);

        private static byte GetOrientation(Vector2 along) => (byte)((10 - Math.GetOrientation(Vector2.zero, along)) % 8);

        private void PrepareSearch()
        {
            (ends, endsPerUnit) = (new int[nodes.Length], nodes.Length / length);
            for (int i = 0, end = 1; i < ends.Length; i++)
            {
                while (end < nodes.Length - 1 && distances[end] < i / endsPerUnit) end++;
                ends[i] = end;
            }
        }
    }
}
