using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Routes;

public sealed partial class Spline
{
    public sealed partial class SubSpline
    {
        /// <summary>A place on the lane. Beyond the ends it is the ends. <paramref name="along"/> points forwards there.</summary>
        public Vector2 GetPosition(float distance, out Vector2 along)
        {
            var step = FindStep(distance, int.Max(0, (int)(distance / length * steps.Length))); // all steps are about equally long
            along = steps[step + 1].from - steps[step].from;
            return GetPosition(distance, step);
        }

        /// <param name="lastStep">The step where the unit was found last. It may be any step, but the nearer, the sooner the place is found.</param>
        /// <param name="alpha">Below 1 near the buildings, where units fade.</param>
        /// <param name="orientation">Where the unit looks: 0 is up, the others follow clockwise up to 7.</param>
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

        /// <param name="progress">The part of the lane that lies before the place.</param>
        /// <param name="slowdown">1 where nothing slows units down.</param>
        public void GetZoneAttributes(float progress, out ZoneType zoneType, out float slowdown)
        {
            // the middle runs from building to building, which lanes do not
            var cut = isCut ? spline.settings.pathPointOffset : 0;
            spline.zones.Find(cut + progress * (spline.zones.length - 2 * cut), out zoneType, out slowdown);
        }

        /// <summary>The first step that reaches as far.</summary>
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
    }
}
