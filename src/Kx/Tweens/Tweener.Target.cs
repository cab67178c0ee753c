namespace KX;

public partial class Tweener
{
    public partial class Tween<T>
    {
        /// <summary>One leg of a tween.</summary>
        private sealed class Target
        {
            public float start;
            public float value;

            /// <summary>In seconds.</summary>
            public float duration;

            /// <summary>Seconds before the leg plays. Waited for once, not again when the tween repeats.</summary>
            public float delay;

            /// <summary>How much of the delay has been waited.</summary>
            public float currentDelay;

            public ITransition transition = Ease.Linear;

            /// <summary>The leg plays backwards, from its value to its start.</summary>
            public bool inverse;

            /// <summary>The value with which the leg ends.</summary>
            public float end => inverse ? start : value;

            public float ValueAt(float elapsed)
            {
                if (duration <= 0) return end;
                return transition.interpolate(start, value - start, inverse ? duration - elapsed : elapsed, duration);
            }
        }
    }
}
