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
/// The land of a map, just as the match will show it, but dark and out of focus, so that portraits and words stand before something calm. Some maps
/// have pictures of their story instead.
/// </summary>
internal sealed class LandComponent : WindowComponent
{
    /// <summary>The part of the screen's pixels that the land has. Stretched, they are as soft as what lies behind what one looks at.</summary>
    private const float Focus = 0.09f;

    private readonly Node picture;
    private Target? soft;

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
        if (picture is not MapPicture land) return;
        land.closeness = 1;
        land.Fit(size);
        var (seen, all) = (land.view, land.ground.land);
        land.closeness = MathF.Max(1, MathF.Max(seen.width / all.width, seen.height / all.height)); // nothing beyond it is seen
        land.Fit(size);
    }

    /// <summary>It is painted while it comes into view, and stands still from then on.</summary>
    protected override void DrawChildren(Painter painter)
    {
        if (soft?.size != size)
        {
            soft?.Dispose();
            soft = new(size, Focus);
        }
        if (soft.isEmpty || alpha < 1)
        {
            painter.BeginTarget(soft);
            base.DrawChildren(painter);
            painter.EndTarget();
        }
        painter.Draw(soft, rect, Color.white);
    }

    protected override void OnDestroyed()
    {
        soft?.Dispose();
        base.OnDestroyed();
    }

    protected override void DrawOver(Painter painter) => painter.Fill(new Rect(0, 0, size.x, size.y), Theme.shade);
}
