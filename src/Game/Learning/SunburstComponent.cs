using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Rewards;

namespace VL2.Learning;

/// <summary>Painted rays behind something that is shown in large. They rest, so that it costs nothing to look at it.</summary>
/// <param name="focus">From its middle they come.</param>
internal sealed class SunburstComponent(WindowObject focus) : WindowComponent
{
    private const int Rays = 14;
    private const float Width = 0.5f;

    private static readonly Color light = Color.Parse("#ffd257");

    /// <summary>How bright it is, from 0 to 1.</summary>
    public float strength { get; set; } = 1;

    protected override void Draw(Painter painter)
    {
        var (middle, reach) = (focus.placeOnStage.center - placeOnStage.position, size.y * 0.55f);
        painter.PushClip(new(0, 0, size.x, size.y));
        var (near, far) = (light.WithAlpha(0.4f * strength), light.WithAlpha(0));
        for (var i = 0; i < Rays; i++)
        {
            var angle = i * MathF.Tau / Rays;
            painter.Triangles([middle, End(angle), End(angle + MathF.Tau / Rays * Width)], [near, far, far]);
        }
        painter.DrawGlow(middle, reach, light.WithAlpha(0.4f * strength));
        painter.PopClip();

        Vector2 End(float angle) => middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * reach;
    }
}
