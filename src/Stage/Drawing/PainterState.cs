using KX;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>The current state of a painter's stack: the transform to pixels, and the alpha of everything.</summary>
/// <param name="unit">Pixels per unit of what is drawn on: the screen, a camera's world or a target.</param>
/// <param name="isYUp">Whether y grows upwards, as in a camera's world.</param>
internal readonly record struct PainterState(Transform2D toPixels, float alpha, float unit, bool isYUp = false)
{
    public PainterState Enter(in Transform2D inner, float fade)
    {
        var turnsOver = inner is { a: > 0, b: 0, c: 0, d: < 0 };
        return new(toPixels.Of(inner), alpha * fade, turnsOver ? unit * inner.a : unit, isYUp != turnsOver);
    }

    /// <summary>The transform to pixels for something that is painted around its centre with y downwards, such as a picture or a text.</summary>
    public Transform2D Place(Vector2 center, Vector2 scale, float degrees = 0)
        => toPixels.Of(Transform2D.From(center, new(scale.x, isYUp ? -scale.y : scale.y), degrees));
}
