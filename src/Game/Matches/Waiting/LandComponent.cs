using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Events;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>
/// The land of a map, just as the match will show it, in the shade so that what stands before it is read well. Some maps have pictures of their
/// story instead.
/// </summary>
internal sealed class LandComponent : WindowComponent
{
    private readonly Node picture;

    public LandComponent(Pictures pictures, MapHeader map, BattleStartParameters look)
    {
        var (below, above) = HUDScreen.FindCovered(map);
        picture = Add<Node>(map is { loadBackground: true, customLoadingImagesResource: { Length: > 0 } images }
            ? new EventLand { picture = images[GlobalRandom.Range(0, images.Length)] }
            : new MapPicture(pictures, map, map.usualMode, look)
            {
                covered = below, coveredAbove = above, signHeight = GameplayHUDComponent.Height,
            });
    }

    protected override void ArrangeParts()
    {
        picture.size = size;
        (picture as MapPicture)?.Fit(size);
    }

    protected override void DrawOver(Painter painter) => painter.Fill(new Rect(0, 0, size.x, size.y), Theme.shade);
}
