using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows.Components;
using VL2.Rewards;

namespace VL2.Campaign;

/// <summary>A star that was won. It comes down to its place from above, and lands there with a chime.</summary>
/// <param name="delay">Seconds until the star comes.</param>
internal sealed class LandingStarComponent(float delay) : ImageComponent
{
    private const float FallTime = 0.35f, FirstScale = 3.2f;

    private float time = -delay;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (time >= FallTime) return;
        time += Frame.UnscaledDeltaTime;
        if (time >= FallTime) AddPart(new TrophyComponent(picture));
    }

    protected override void Draw(Painter painter)
    {
        if (time is < 0 or >= FallTime) return;
        var part = Ease.InQuad(time / FallTime);
        var scale = float.Lerp(FirstScale, 1, part);
        painter.Push(Transform2D.From(size / 2 * (1 - scale), new(scale, scale), 0), part);
        base.Draw(painter);
        painter.Pop();
    }
}
