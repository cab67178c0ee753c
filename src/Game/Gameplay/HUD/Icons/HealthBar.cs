using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// A bar with the remaining strength of something that towers shoot at, such as a wall. It is visible for a short time after a hit.
/// </summary>
internal sealed class HealthBar : HUDItem
{
    private const float ShownTime = 2.5f, FadeTime = 0.3f;

    private static readonly Rect bar = new(-32, 0, 64, 12);

    private SmallProgressBar left = new(Theme.accent, 1);
    private float time;

    /// <param name="below">The distance between the thing and the bar below it.</param>
    public HealthBar(GameplayComponent root, Node thing, float below)
    {
        alpha = 0;
        InitHUD(thing, root.camera, new(0, -below));
    }

    /// <summary>Shows the bar because the thing has been hit.</summary>
    /// <param name="share">The remaining strength, from 0 to 1.</param>
    public void Show(float share)
    {
        left = left.Fill(Theme.accent, share);
        time = share > 0 ? ShownTime : 0;
    }

    protected override void LateUpdate(float elapsed)
    {
        time = MathF.Max(0, time - elapsed);
        alpha = float.Clamp(time / FadeTime, 0, 1);
        if (alpha > 0) base.LateUpdate(elapsed);
    }

    protected override void Draw(Painter painter) => painter.Draw(left, bar, Color.white);
}
