using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Views;

namespace VL2.Learning;

/// <summary>
/// The animation of a node when the player learns its skill or takes its reward. Light runs along the links to the node, and bursts into sparks
/// there.
/// </summary>
internal sealed class NodeReachedAnimation
{
    private const float RunTime = 0.4f, BurstTime = 0.6f, Reach = 1.25f;
    private const int Sparks = 10;

    private float time = float.PositiveInfinity;

    /// <summary>The component of the node that is being animated; null if no animation is running.</summary>
    public WindowObject? item { get; private set; }

    private float run => float.Min(1, time / RunTime);

    public void Begin(WindowObject item) => (this.item, time) = (item, 0);

    public void Step()
    {
        if (item == null) return;
        var before = time;
        time += Frame.UnscaledDeltaTime;
        if (before < RunTime && time >= RunTime) item.motion.Hop();
        if (time > RunTime + BurstTime) item = null;
    }

    /// <summary>Draws the light's progress on a link to the node.</summary>
    public void DrawRun(Painter painter, Vector2 from, Vector2 to)
    {
        var head = Vector2.Lerp(from, to, run);
        painter.DrawLink(from, to, isOpen: true, isReached: false);
        if (run > 0) painter.DrawLink(from, head, isOpen: true, isReached: true);
        if (run < 1) painter.DrawGlow(head, 36, Theme.chalk);
    }

    public void DrawBurst(Painter painter, Vector2 middle, float size)
    {
        if (time < RunTime) return;
        var spread = (time - RunTime) / BurstTime;
        var (way, alpha) = (Ease.OutQuad(spread), 1 - Ease.InQuad(spread));
        painter.DrawGlow(middle, size * (0.8f + 0.6f * way), Theme.chalk.WithAlpha(alpha));
        var picture = painter.pictures.Get("effect/star");
        for (var i = 0; i < Sparks; i++)
        {
            var angle = i * MathF.Tau / Sparks;
            var position = middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle))
                * (size * (0.4f + (Reach - 0.4f) * way) * (i % 2 == 0 ? 1 : 0.75f));
            var side = size * 0.2f * (1 - 0.5f * spread);
            painter.Draw(picture, new(position.x - side / 2, position.y - side / 2, side, side), Color.white.WithAlpha(alpha), Color.white);
        }
    }
}
