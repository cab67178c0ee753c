namespace KX;

/// <summary>A transition along one of the <see cref="Easings"/>.</summary>
public sealed class EaseTransition(Func<float, float, float, float, float> func) : Tweener.ITransition
{
    private readonly Func<float, float, float, float, float> _func = func;

    public float interpolate(float start, float distance, float elapsedTime, float duration)
        => _func(elapsedTime, start, distance, duration);
}
