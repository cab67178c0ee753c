using KX;

namespace VL2.Gameplay.Modules.Routes;

public sealed partial class Spline
{
    public sealed partial class SubSpline
    {
        /// <summary>Beyond the ends it is the ends. <paramref name="along"/> points forwards there.</summary>
        public Vector2 GetPosition(float distance, out Vector2 along)
        {
            var end = FindEnd(distance);
            along = nodes[end] - nodes[end - 1];
            return GetPosition(distance, end);
        }

        /// <param name="alpha">Below 1 near the buildings, where units fade.</param>
        /// <param name="orientation">Where the unit looks: 0 is up, the others follow clockwise up to 7.</param>
        public Vector2 GetPosition(float distance, bool direction, out float alpha, out int orientation)
        {
            var end = FindEnd(distance);
            alpha = GetAlpha(distance);
            orientation = direction ? orientations[end - 1] : (orientations[end - 1] + 4) % 8;
            return GetPosition(distance, end);
        }

        public float GetAlpha(float distance)
        {
            var fade = spline.settings.alphaFadeThreshold;
            return distance <= fade ? distance / fade
                : length - distance <= fade ? MathF.Max(0, length - distance) / fade
                : 1;
        }

        /// <summary>The end of the first stretch that reaches as far.</summary>
        private int FindEnd(float distance)
        {
            var end = ends[int.Clamp((int)(distance * endsPerUnit), 0, ends.Length - 1)];
            while (end > 1 && distances[end - 1] >= distance) end--;
            while (end < nodes.Length - 1 && distances[end] < distance) end++;
            return end;
        }

        private Vector2 GetPosition(float distance, int end)
        {
            var stretch = nodesLength[end - 1];
            var part = stretch > 0 ? Arithmetic.Clamp01((distance - distances[end - 1]) / stretch) : 0;
            return Vector2.Lerp(nodes[end - 1], nodes[end], part);
        }
    }
}
