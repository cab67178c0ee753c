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

    /// <summary>A land on which many meet has darkness around it. So much larger it fills the screen.</summary>
    private const float Closeness = 1.8f;

    private readonly float closeness;
    private readonly Node picture;
    private Target? soft;

    public LandComponent(Pictures pictures, MapHeader map, BattleStartParameters look)
    {
        closeness = map.isForMany ? Closeness : 1;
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
        (picture.position, picture.size) = (size * (1 - closeness) / 2, size * closeness);
        (picture as MapPicture)?.Fit(picture.size);
    }

    protected override void DrawChildren(Painter painter)
    {
        if (soft?.size != size)
        {
            soft?.Dispose();
            soft = new(size, Focus);
        }
        painter.BeginTarget(soft);
        base.DrawChildren(painter);
        painter.EndTarget();
        painter.Draw(soft, rect, Color.white);
    }

    protected override void OnDestroyed()
    {
        soft?.Dispose();
        base.OnDestroyed();
    }

    protected override void DrawOver(Painter painter) => painter.Fill(new Rect(0, 0, size.x, size.y), Theme.shade);
}
