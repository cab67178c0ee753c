using System.Runtime.CompilerServices;
using KX;

namespace VL2.Gameplay.Modules.Routes;

public sealed partial class Spline
{
    public sealed partial class SubSpline
    {
        public float GetProgress(float currentDistance, bool direction)
            => (direction ? currentDistance : length - currentDistance) / length;

        /// <summary>Beyond the ends it is the ends. <paramref name="along"/> points forwards there.</summary>
        public Vector2 GetPosition(float distance, out Vector2 along)
        {
            var end = FindEnd(distance);
            along = nodes[end] - nodes[end - 1];
            return GetPosition(distance, end);
        }

        public Vector2 GetPosition(float distance, bool direction, out float alpha, out int orientation)
        {
            var end = FindEnd(distance);
            alpha = GetAlpha(distance);
            orientation = (direction ? orientations : backwardOrientations)[end - 1];
            return GetPosition(distance, end);
        }

        /// <summary>The end of the first stretch that reaches as far.</summary>
        private int FindEnd(float distance)
        {
            var end = ends[int.Clamp((int)(distance * endsPerUnit), 0, ends.Length - 1)];
            while (end > 1 && distances[end - 1] >= distance) end--;
            while (end < nodes.Length - 1 && distances[end] < distance) end++;
            return end;
        }

        /// <summary>Fills the list with places at even distances. Faster than to ask for each.</summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public void Spread(Vector2[] places)
        {
            for (int i = 0, end = 1; i < places.Length; i++)
            {
                var distance = length * ((i + 0.5f) / places.Length);
                while (end < nodes.Length - 1 && distances[end] < distance) end++;
                places[i] = GetPosition(distance, end);
            }
        }

        private Vector2 GetPosition(float distance, int end)
        {
            var stretch = nodesLength[end - 1];
            var part = stretch > 0 ? Arithmetic.Clamp01((distance - distances[end - 1]) / stretch) : 0;
            return Vector2.Lerp(nodes[end - 1], nodes[end], part);
        }

        /// <summary>
        /// How far along the middle of the route that is. The middle runs from building to building, which lanes do not.
        /// </summary>
        public float GetMiddleDistance(float progress)
        {
            var cut = isCut ? spline.settings.pathPointOffset : 0;
            return cut + progress * (spline.nodesLength[^1] - 2 * cut);
        }

        public float GetAlpha(float distance)
        {
            var fade = spline.settings.alphaFadeThreshold;
            return distance <= fade ? distance / fade
                : length - distance <= fade ? MathF.Max(0, length - distance) / fade
                : 1;
        }
    }
}
