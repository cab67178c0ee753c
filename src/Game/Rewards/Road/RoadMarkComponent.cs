/*
 * Draws a parchment pill with a centred number on one line, which the owner changes through
 * SetValue.
 */
using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;

namespace VL2.Rewards;

/// <summary>Stands on a road where the player is, and says how much they have.</summary>
internal sealed class RoadMarkComponent : WindowComponent, ISurface
{
    public const float Width = 60, Height = 32;

    private readonly TextComponent number = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    public RoadMarkComponent() => Add(number.Margin((4, 0)).Align(Align.Stretch, Align.Center));

    public Color ink => Theme.ink;
    public Color paleInk => Theme.paleInk;

    public void SetValue(int value) => number.SetValue(value);

    protected override void Draw(Painter painter)
    {
        // Half the constant height, 32 / 2 = 16, rounds the ends fully only while the mark is
        // arranged at that height.
        painter.Fill(rect, Theme.parchment, Height / 2);
        // Follows the fill, which would otherwise paint over it.
        painter.Stroke(rect, Theme.outline, Theme.line, Height / 2);
    }
}
