using KX.Engine;

namespace KX;

/// <summary>
/// A transition along a drawn curve, stretched over the duration. A curve from 0 to 1 leads from the start to the end.
/// </summary>
public sealed class CurveTransition(Curve curve) : Tweener.ITransition
{
    private readonly Curve _curve = curve;

    public float interpolate(float start, float distance, float elapsedTime, float duration)
        => start + distance * _curve.Evaluate(_curve.duration * elapsedTime / duration);
}
