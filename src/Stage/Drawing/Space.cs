using KX;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>What is pushed on a painter: the way from the present space to the pixels, and how far everything has faded.</summary>
/// <param name="unit">How many pixels a unit of the screen has, or one of the world seen through a camera.</param>
/// <param name="isYUp">Whether y grows upwards on the screen, as in the world of a camera.</param>
internal readonly record struct Space(Transform2D toPixels, float alpha, float unit, bool isYUp = false)
{
    public Space Enter(in Transform2D inner, float fade)
    {
        var turnsOver = inner is { a: > 0, b: 0, c: 0, d: < 0 };
        return new(toPixels.Of(inner), alpha * fade, turnsOver ? unit * inner.a : unit, isYUp != turnsOver);
    }

    /// <summary>The way to the pixels from the middle of something painted with y growing downwards: a picture, a text.</summary>
    public Transform2D Place(Vector2 center, Vector2 scale, float degrees = 0)
        => toPixels.Of(Transform2D.From(center, new(scale.x, isYUp ? -scale.y : scale.y), degrees));
}
