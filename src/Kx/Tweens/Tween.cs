namespace KX;

/// <summary>A value on its way, as the <see cref="Tweener"/> moves it.</summary>
public sealed class Tween
{
    private readonly float duration;
    private readonly float start;
    private readonly float end;
    private float elapsed;
    private Func<float, float>? curve;
    private Action<float>? update;
    private Action? complete;

    internal Tween(object target, float duration, float start, float end)
        => (this.target, this.duration, this.start, this.end) = (target, duration, start, end);

    internal object target { get; }
    internal bool hasEnded { get; private set; }

    /// <param name="curve">One of <see cref="Ease"/>. Without any the value moves evenly.</param>
    public Tween ease(Func<float, float> curve)
    {
        this.curve = curve;
        return this;
    }

    /// <summary>At every step, with the new value.</summary>
    public Tween onUpdate(Action<float> listener)
    {
        update += listener;
        return this;
    }

    /// <summary>At the end, but not when the tween was removed before.</summary>
    public Tween onComplete(Action listener)
    {
        complete += listener;
        return this;
    }

    internal void Stop() => hasEnded = true;

    internal void Step(float seconds)
    {
        if (hasEnded) return;
        elapsed += seconds;
        if (elapsed < duration)
        {
            var part = elapsed / duration;
            update?.Invoke(Arithmetic.Lerp(start, end, curve?.Invoke(part) ?? part));
            return;
        }
        update?.Invoke(end);
        if (hasEnded) return; // the listener wanted no more of it
        Stop();
        complete?.Invoke();
    }
}
