using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>The frame that the player draws around buildings. It blinks, and fades when it isn't needed any more.</summary>
public sealed class SelectionRect(BattleParametersInfo.Visual timing) : Node
{
    private const float Line = 6, Radius = 18, FadeTime = 0.15f;

    private Rect place;
    private Color color;
    private float time;
    private bool isShown;

    public void Show(Rect place, Color color) => (this.place, this.color, isShown) = (place, color, true);

    public void Hide() => isShown = false;

    protected override void Update(float elapsed)
    {
        time += elapsed;
        alpha = isShown ? 1 : MathF.Max(0, alpha - elapsed / FadeTime);
    }

    protected override void Draw(Painter painter)
    {
        var blink = MathF.Abs(time / timing.blinkDuration % 2 - 1);
        painter.Fill(place, color.WithAlpha(0.12f + 0.08f * blink), Radius);
        painter.Stroke(place, Theme.outline.WithAlpha(0.6f), Line + 6, Radius);
        painter.Stroke(place, Color.Lerp(color, Color.white, blink * 0.6f), Line, Radius);
    }
}
