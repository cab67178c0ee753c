using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Views;

namespace VL2.Rewards;

/// <summary>A dark background with rays of coloured light. The rays stop turning after a while, so that a resting page needs no redrawing.</summary>
internal sealed class LightRaysComponent : WindowComponent
{
    private const int Rays = 12;
    private const float TurnTime = 50, LongestTurn = 20, ChangeTime = 0.12f;

    private static readonly Color night = Color.Parse("#21131f");

    private Color color = night, target = night;
    private Vector2 middle;
    private float time, turned;

    /// <summary>The source of the light. By default, it is in the upper middle.</summary>
    private Vector2 source => middle == default ? new(size.x / 2, size.y * 0.36f) : middle;

    public void Shine(Color color) => (target, time) = (color, 0);

    /// <summary>Moves the light a little closer to this position. Called in each frame.</summary>
    public void Follow(Vector2 focus)
        => middle = middle == default ? focus : Vector2.Lerp(focus, middle, MathF.Exp(-Frame.UnscaledDeltaTime / ChangeTime));

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (time > LongestTurn) return;
        time += Frame.UnscaledDeltaTime;
        turned = (turned + Frame.UnscaledDeltaTime / TurnTime * Rays) % Rays;
        color = Color.Lerp(target, color, MathF.Exp(-Frame.UnscaledDeltaTime / ChangeTime));
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(rect, night);
        var middle = source;
        var reach = 1.2f * new Vector2(MathF.Max(middle.x, size.x - middle.x), MathF.Max(middle.y, size.y - middle.y)).magnitude;
        painter.DrawGlow(middle, reach, color.WithAlpha(0.4f));
        var (light, end) = (color.WithAlpha(0.34f), color.WithAlpha(0));
        for (var i = 0; i < Rays; i++)
        {
            var angle = (i + turned) * MathF.Tau / Rays;
            painter.Triangles([middle, End(angle), End(angle + MathF.PI / Rays)], [light, end, end]);
        }

        Vector2 End(float angle) => middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * reach;
    }
}
