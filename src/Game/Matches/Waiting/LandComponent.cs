using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>The land of a map, just as the match will show it, in the shade so that what stands before it is read well.</summary>
internal sealed class LandComponent : WindowComponent
{
    private readonly MapPicture picture;

    public LandComponent(Pictures pictures, MapHeader map) => picture = Add(new MapPicture(pictures, map));

    protected override void ArrangeParts() => picture.Fit(size);

    protected override void DrawOver(Painter painter) => painter.Fill(new Rect(0, 0, size.x, size.y), Theme.shade);
}
