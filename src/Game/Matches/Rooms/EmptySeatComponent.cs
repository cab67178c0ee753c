using KX;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Matches;

/// <summary>Where nobody sits yet: a shadow of somebody, and over it a cross that says "here is room".</summary>
internal sealed class EmptySeatComponent : WindowComponent
{
    private const float Largest = 120, Arm = 0.42f, Thickness = 0.13f;

    protected override void Draw(Painter painter)
    {
        var width = MathF.Min(Largest, MathF.Min(size.x, size.y) * 0.8f);
        var disc = new Rect((size.x - width) / 2, size.y - width - Theme.smallGap, width, width);
        painter.Fill(disc, Theme.outline.WithAlpha(0.45f), width / 2);
        painter.Stroke(disc, Theme.chalk, Theme.line, width / 2);
        var (length, thickness) = (width * Arm, width * Thickness);
        painter.Fill(new(disc.center.x - length / 2, disc.center.y - thickness / 2, length, thickness), Theme.chalk, thickness / 2);
        painter.Fill(new(disc.center.x - thickness / 2, disc.center.y - length / 2, thickness, length), Theme.chalk, thickness / 2);
    }
}
