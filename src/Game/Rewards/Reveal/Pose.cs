using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>How something that is being revealed stands, against how it stands at rest: stretched, turned and lifted.</summary>
/// <param name="angle">The turn in degrees.</param>
internal readonly record struct Pose(Vector2 scale, float angle = 0, float lift = 0)
{
    public static Pose rest => new(Vector2.one);

    /// <summary>A thing that is as much flatter as it is wider, or stretched where the number is below 0.</summary>
    public static Pose Squashed(float by, float lift = 0) => new(new(1 + by, 1 - by), 0, lift);

    /// <summary>A thing that jumps into view and swings around its size for a moment.</summary>
    public static Pose Pop(float seconds)
        => seconds <= 0 ? new(Vector2.zero) : seconds > 1 ? rest : new(Vector2.one * (1 - MathF.Exp(-9 * seconds) * MathF.Cos(17 * seconds)));

    /// <summary>Moves what is drawn around a point that stays in its place.</summary>
    public Transform2D Around(Vector2 point)
        => Transform2D.From(point - new Vector2(0, lift), scale, angle).Of(Transform2D.identity with { tx = -point.x, ty = -point.y });
}

/// <summary>Holds a part that stands in another pose than its place in the layout would have it. The part is hidden until it has one.</summary>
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
