using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Gameplay.HUD;

/// <summary>Shows the wind as a wind sock, seen from above. It points in the direction of the current or the last gust.</summary>
internal sealed class WinIndicator(Wind wind) : TipSourceComponent
{
    public const float Size = 56;
    private const float DegreesPerSecond = 220;
    private const float Trembling = 5;

    /// <summary>Seconds in which a gust lifts the wind sock.</summary>
    private const float LiftingTime = 0.4f;

    /// <summary>The visible share of the wind sock's length while it hangs.</summary>
    private const float CalmLength = 0.55f;
    private const float CalmAlpha = 0.7f;

    private float shownAngle;
    private float lifted;
    private float time;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        time += elapsed;
        lifted = float.Clamp(lifted + (wind.isBlowing ? elapsed : -elapsed) / LiftingTime, 0, 1);
        var turn = MathF.IEEERemainder(wind.values.activeDirectionIndex * 45 - shownAngle, 360);
        shownAngle += float.Clamp(turn, -DegreesPerSecond * elapsed, DegreesPerSecond * elapsed);
    }

    protected override TipWindow? ShowTip() => Tips.Show<TextTipWindow>(this, onParametersPass: tip => tip.OnParametersPass("Sight|Wind"));

    protected override void Draw(Painter painter)
    {
        var trembling = lifted * MathF.Sin(time * 9) * MathF.Sin(time * 2.3f);
        var length = float.Lerp(CalmLength, 1, lifted) + 0.06f * trembling;
        painter.Push(Transform2D.From(size / 2, new(1, length), shownAngle + Trembling * trembling));
        painter.Draw(painter.pictures.Get("icon/wind-flag"), new(-Size / 2, -Size / 2, Size, Size),
            Color.white.WithAlpha(float.Lerp(CalmAlpha, 1, lifted)), Color.white);
        painter.Pop();
    }
}
