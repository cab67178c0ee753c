using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>The scale, rotation and height of something that is animated, relative to its resting position.</summary>
/// <param name="angle">The rotation in degrees.</param>
internal readonly record struct Pose(Vector2 scale, float angle = 0, float lift = 0)
{
    public static Pose rest => new(Vector2.one);

    /// <summary>Squashes a thing: wider and flatter, or narrower and taller if the number is negative.</summary>
    public static Pose Squashed(float by, float lift = 0) => new(new(1 + by, 1 - by), 0, lift);

    /// <summary>The pose of a thing that pops up and briefly swings around its final size.</summary>
    public static Pose Pop(float seconds)
        => seconds <= 0 ? new(Vector2.zero) : seconds > 1 ? rest : new(Vector2.one * (1 - MathF.Exp(-9 * seconds) * MathF.Cos(17 * seconds)));

    /// <summary>The transformation that draws something in this pose. The given point is the centre of the scaling and the rotation.</summary>
    public Transform2D Around(Vector2 point)
        => Transform2D.From(point - new Vector2(0, lift), scale, angle).Of(Transform2D.identity with { tx = -point.x, ty = -point.y });
}

/// <summary>Draws its children in a pose, independently of their layout. They are hidden until a pose is set.</summary>
internal sealed class PosedComponent : WindowComponent
{
    public PosedComponent() => alpha = 0;

    public Pose pose
    {
        get;
        set => (field, alpha) = (value, value.scale.x > 0 ? 1 : 0);
    }

    protected override void DrawChildren(Painter painter)
    {
        painter.Push(pose.Around(size / 2));
        base.DrawChildren(painter);
        painter.Pop();
    }
}
