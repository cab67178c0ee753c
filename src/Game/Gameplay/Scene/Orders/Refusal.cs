using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>Says in a few words why an order can't be carried out. It shakes its head, rises and fades.</summary>
public sealed class Refusal : Node
{
    private const float Height = 110, Rise = 26, Duration = 1.7f, FadeTime = 0.35f, ShakeTime = 0.35f;

    private static readonly TextStyle style = new(25, TextWeight.Black) { outline = 5, outlineColor = Theme.outline };

    private readonly Label label;
    private float time;

    /// <param name="place">Over it, but where the whole text fits into the room that nothing covers.</param>
    /// <param name="tip">What the player reads meanwhile. That isn't hidden.</param>
    public Refusal(string reason, Vector2 place, Rect room, Rect? tip)
    {
        label = Add(new Label { text = reason, style = style, color = Theme.tooDear });
        var half = Fonts.Layout(reason, style).size / 2 + new Vector2(Theme.gap, Theme.gap);
        var highest = room.yMin + half.y + Rise;
        position = new(float.Clamp(place.x, room.xMin + half.x, room.xMax - half.x), MathF.Max(place.y - Height, highest));
        if (tip is not { } read || !read.Overlaps(new(position.x - half.x, position.y - half.y - Rise, 2 * half.x, 2 * half.y + Rise))) return;
        var above = read.yMin - half.y;
        position = position with { y = above >= highest ? above : read.yMax + half.y + Rise };
    }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        var shake = MathF.Max(0, 1 - time / ShakeTime) * 9 * MathF.Sin(time * 45);
        label.position = new(shake, -Rise * (1 - MathF.Exp(-3 * time)));
        alpha = float.Clamp((Duration - time) / FadeTime, 0, 1);
        if (time >= Duration) Destroy();
    }
}
