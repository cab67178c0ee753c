using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Events.Trials;

/// <summary>A hero in a spotlight, on a stage in their colour.</summary>
internal sealed class TrialHeroComponent : PanelComponent
{
    private const float Edge = 6, Light = 1.5f, Curtain = 0.4f, ClosedCurtain = 0.65f;
    private const int Folds = 5;

    private readonly ImageComponent picture = new();
    private bool isClosed;

    public TrialHeroComponent() : base(PanelKind.Hollow) => Add(picture);

    /// <param name="isClosed">Whether the curtain is closed, so that it covers the upper part of the hero.</param>
    public void SetInfo(HeroInfo hero, bool isClosed)
    {
        this.isClosed = isClosed;
        var look = hero.GetLook();
        (picture.picture, color) = (look.GetIconResource(IconSize.Large), look.color);
    }

    protected override void ArrangeParts()
    {
        var side = MathF.Min(size.x, size.y) - Edge;
        picture.Arrange(new((size.x - side) / 2, size.y - side - 2, side, side));
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        painter.PushClip(new(Edge, Edge, size.x - 2 * Edge, size.y - 2 * Edge));
        DrawSpotlight(painter);
        DrawCurtain(painter, picture.position.y * Curtain);
        painter.DrawGlow(picture.position + picture.size / 2, picture.size.x * Light, Theme.chalk.WithAlpha(0.7f));
        painter.PopClip();
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        if (!isClosed) return;
        painter.PushClip(new(Edge, Edge, size.x - 2 * Edge, size.y - 2 * Edge));
        DrawCurtain(painter, picture.position.y + picture.size.y * ClosedCurtain);
        painter.PopClip();
    }

    /// <summary>Draws a cone of light from the top of the stage to the middle of the hero.</summary>
    private void DrawSpotlight(Painter painter)
    {
        var middle = size.x / 2;
        var floor = picture.position.y + picture.size.y / 2;
        var light = Theme.chalk.WithAlpha(0.4f);
        Vector2 left = new(middle - size.x / 8, 0), right = new(middle + size.x / 8, 0), farLeft = new(0, floor), farRight = new(size.x, floor);
        painter.Triangles([left, right, farLeft, right, farLeft, farRight], [light, light, Color.clear, light, Color.clear, Color.clear]);
    }

    /// <summary>Draws the curtain from the top of the stage down to this height.</summary>
    private void DrawCurtain(Painter painter, float height)
    {
        var width = (size.x - 2 * Edge) / Folds;
        for (var fold = 0; fold < Folds; fold++)
        {
            var shade = Color.Lerp(color ?? Theme.wood, Theme.ink, fold % 2 == 0 ? 0.3f : 0.4f);
            painter.Fill(new(Edge + fold * width, -width, width, height + width), shade, width / 2);
        }
    }
}
