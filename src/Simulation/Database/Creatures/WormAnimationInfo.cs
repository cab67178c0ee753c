using KX;
using KX.Content;
using KX.Engine;

namespace VL2.Database;

/// <summary>How a piece of the worm moves while it appears or goes.</summary>
public sealed class WormAnimationInfo : DatabaseItem<WormAnimationInfo>
{
    public float duration;
    public Curve? xAxisAnimation;
    public Curve? yAxisAnimation;
    public Curve? angleAnimation;
    public Curve? alphaAnimation;
    public Curve? scaleAnimation;
    public PictureId visualEffectResource;

    public void DoCorrection(float time, ref Vector2 position, ref float angle, ref float alpha, ref float scale)
    {
        if (duration == 0) return;
        var time01 = float.Clamp(time / duration, 0, 1);
        position += new Vector2(EvaluateAnimation(time01, xAxisAnimation), EvaluateAnimation(time01, yAxisAnimation));
        angle += EvaluateAnimation(time01, angleAnimation);
        alpha = float.Clamp(alpha * EvaluateAnimation(time01, alphaAnimation, 1), 0, 1);
        scale *= EvaluateAnimation(time01, scaleAnimation, 1);
    }

    /// <summary>The value at a part of the way from the first to the last key.</summary>
    public static float EvaluateAnimation(float time01, Curve? curve, float without = 0)
    {
        if (curve is not { keys: [var first, .., var last] }) return curve?.Evaluate(0) ?? without;
        return curve.Evaluate(first.time + float.Clamp(time01, 0, 1) * (last.time - first.time));
    }
}
