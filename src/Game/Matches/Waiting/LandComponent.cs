using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Surfaces;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>The land of a map, just as the match will show it, in the shade so that what stands before it is read well.</summary>
internal sealed class LandComponent(Pictures pictures) : WindowComponent
{
    private readonly BackdropSurface unknown = new(Theme.sky, Theme.land);
    private MapPicture? picture;

    public override bool isOpaque => true;

    /// <summary>Until then nobody knows where the match will be.</summary>
    public void SetMap(MapHeader map)
    {
        picture?.Destroy();
        picture = Add(new MapPicture(pictures, map));
        picture.Fit(size);
    }

    protected override void ArrangeParts() => picture?.Fit(size);

    protected override void Draw(Painter painter)
    {
        if (picture == null) painter.Draw(unknown, rect, Color.white);
    }

    protected override void DrawOver(Painter painter)
    {
        if (picture != null) painter.Fill(rect, Theme.shade);
    }
}
