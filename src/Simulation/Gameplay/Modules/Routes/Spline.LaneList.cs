using System.Collections;
using KX;

namespace VL2.Gameplay.Modules.Routes;

public sealed partial class Spline
{
    /// <summary>
    /// Each lane is only made when somebody needs it. On a large map most ways are never walked, and to make all their lanes would hold the game
    /// for a moment. Several matches can do the same at once, with the same result.
    /// </summary>
    public sealed class LaneList(Spline spline, Vector2[][] ways) : IEnumerable<SubSpline>
    {
        private readonly SubSpline?[] made = new SubSpline?[ways.Length];

        public int Length => made.Length;

        public SubSpline this[int lane] => made[lane] ??= new(spline, ways[lane]);

        public IEnumerator<SubSpline> GetEnumerator() => Enumerable.Range(0, Length).Select(lane => this[lane]).GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
