using KX.Engine;

namespace KX;

/// <summary>A value animated by the <see cref="Tweener"/>, in one leg or several in a row.</summary>
public sealed class Tween
{
    private readonly List<Leg> legs = [];
    private int current;
    private bool repeats;

    /// <summary>Seconds since the start of the current leg.</summary>
    private float elapsed;
    private Action<float>? update;
    private Action? complete;

    internal Tween(object target, float duration, float start, float end)
    {
        this.target = target;
        legs.Add(new(duration, start, end));
    }

    internal object target { get; }
    internal bool hasEnded { get; private set; }

    /// <param name="curve">The easing of the leg that was added last, from <see cref="Ease"/>. The first leg is linear by default.</param>
    public Tween ease(Func<float, float> curve)
    {
        legs[^1].curve = curve;
        return this;
    }

    /// <summary>Sets a delay in seconds before the leg that was added last. A repetition doesn't wait again.</summary>
    public Tween delay(float seconds)
    {
        legs[^1].delay = seconds;
        return this;
    }

    /// <summary>Adds a leg from the end of the previous leg to another value, with the easing of the first leg.</summary>
    public Tween addTarget(float duration, float end)
    {
        legs.Add(new(duration, legs[^1].end, end) { curve = legs[0].curve });
        return this;
    }

    /// <summary>Repeats all legs until the tween is removed or its target is destroyed.</summary>
    public Tween repeat()
    {
        repeats = true;
        return this;
    }

    /// <summary>Adds a listener that is called with each new value.</summary>
    public Tween onUpdate(Action<float> listener)
    {
        update += listener;
        return this;
    }

    /// <summary>Adds a listener that is called at the end, but not if the tween is stopped before.</summary>
    public Tween onComplete(Action? listener)
    {
        complete += listener;
        return this;
    }

    internal void Stop() => hasEnded = true;

    internal void Step(float seconds)
    {
        if (target is EngineObject { IsDestroyed: true }) Stop();
        elapsed += seconds;
        if (!hasEnded && elapsed >= legs[current].time && (repeats || current < legs.Count - 1)) StartNextLeg();
        var leg = legs[current];
        if (hasEnded || elapsed < leg.delay) return;
        update?.Invoke(leg.GetValue(elapsed));
        if (elapsed < leg.time || repeats || hasEnded) return; // the listener may have stopped the tween
        Stop();
        complete?.Invoke();
    }

    /// <summary>Starts the next leg. Its first value is reported at once, even if the leg begins with a delay.</summary>
    private void StartNextLeg()
    {
        elapsed -= legs[current].time;
        legs[current].delay = 0;
        current = (current + 1) % legs.Count;
        update?.Invoke(legs[current].start);
    }

    private sealed class Leg(float duration, float start, float end)
    {
        public readonly float start = start, end = end;
        public float delay;
        public Func<float, float>? curve;

        public float time => delay + duration;

        public float GetValue(float elapsed)
        {
            if (elapsed >= time) return end;
            var part = (elapsed - delay) / duration;
            return Arithmetic.Lerp(start, end, curve?.Invoke(part) ?? part);
        }
    }
}
