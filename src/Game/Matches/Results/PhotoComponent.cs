using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules;

namespace VL2.Matches;

/// <summary>A moment of a match on paper.</summary>
internal sealed class PhotoComponent : WindowComponent
{
    private const float Paper = 6, Radius = 6;

    private readonly Photo photo;

    /// <param name="height">With its edge of paper.</param>
    public PhotoComponent(Photo photo, float height)
    {
        this.photo = photo;
        this.Size((height - 2 * Paper) * ScreenshotsModule.SCREEN_WIDTH / ScreenshotsModule.SCREEN_HEIGHT + 2 * Paper, height);
        this.Align(Align.Center, Align.Center);
    }

    public override string description => "photo";

    protected override void Draw(Painter painter)
    {
        var paper = new Rect(0, 0, size.x, size.y);
        painter.Fill(paper, Color.white, Radius);
        painter.Draw(photo, paper.Inset(Paper), Color.white);
        painter.Stroke(paper, Theme.outline, Theme.line, Radius);
    }
}
