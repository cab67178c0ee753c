/*
 * Draws a hero's picture near the bottom of a panel with a glow behind it; ArrangeParts places the
 * picture, and Draw centres the glow on that position.
 */
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Rewards;

namespace VL2.Events.Trials;

/// <summary>A hero in the limelight, on the boards of a stage in their own colour.</summary>
internal sealed class TrialStageComponent : PanelComponent
{
    private const float Edge = 6, Light = 1.5f;

    private readonly ImageComponent picture = new();

    public TrialStageComponent() : base(PanelKind.Hollow) => Add(picture);

    public void SetInfo(HeroInfo hero)
    {
        picture.picture = hero.GetIconResource(IconSize.Large);
        color = hero.skin!.defaultSkin!.color;
    }

    protected override void ArrangeParts()
    {
        // In a panel of 226 by 200, side is 194 and the picture sits at (16, 4).
        var side = MathF.Min(size.x, size.y) - Edge;
        picture.Arrange(new((size.x - side) / 2, size.y - side - 2, side, side));
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        // The glow is sized at 1.5 times the picture's width, so it is clipped to stay inside the
        // edge.
        painter.PushClip(new(Edge, Edge, size.x - 2 * Edge, size.y - 2 * Edge));
        painter.DrawGlow(picture.position + picture.size / 2, picture.size.x * Light, Theme.chalk.WithAlpha(0.7f));
        painter.PopClip();
    }
}
