using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Views;

/// <summary>Hides a thing in the landscape if the panels of a page cover more than a third of it.</summary>
/// <param name="things">The things, which are direct children of the landscape's node.</param>
internal sealed class ThingsBehindPanels(Node[] things)
{
    /// <summary>The part of a picture that panels may cover.</summary>
    private const float MaxHiddenShare = 1 / 3f;

    private readonly CachedVisibility[] visibilities = new CachedVisibility[things.Length];

    /// <summary>
    /// Hides the things that panels cover. If the panels change, the things fade in or out. Has to be called in each frame, before the things are
    /// drawn.
    /// </summary>
    public void Arrange(Node land, Pictures pictures)
    {
        if (land.parent is not PageComponent { coveredAreas: var covered }) return;
        for (var i = 0; i < things.Length; i++)
        {
            var thing = things[i];
            if (!thing.active) continue;
            ref var sight = ref visibilities[i];
            if (sight.version != covered.version || sight.position != thing.position || sight.scale != thing.scale)
            {
                var isFree = IsFree(thing, Transform2D.identity, land.rect, covered, pictures);
                var since = sight.version == 0 ? double.NegativeInfinity : isFree == sight.isFree ? sight.since : Frame.RealTime;
                sight = new(covered.version, thing.position, thing.scale, isFree, since);
            }
            var way = (float)Math.Min(1, (Frame.RealTime - sight.since) / Theme.showTime);
            thing.alpha = sight.isFree ? way : 1 - way;
        }
    }

    /// <summary>Whether enough of a thing and its parts is visible. Parts that turn in the wind are measured at angle 0.</summary>
    private static bool IsFree(Node thing, in Transform2D toPage, Rect page, CoveredAreas covered, Pictures pictures)
    {
        var place = toPage.Of(Transform2D.From(thing.position, thing.scale, 0));
        if (thing is LandscapeSprite landscapeSprite)
        {
            landscapeSprite.Fit(pictures);
            var whole = place.ApplyToRect(landscapeSprite.rect);
            var shown = whole.Intersect(page); // the window's edge counts like a panel
            if ((1 - covered.GetCoveredShare(shown)) * shown.width * shown.height < (1 - MaxHiddenShare) * whole.width * whole.height) return false;
        }
        foreach (var part in thing.Children)
            if (!IsFree(part, place, page, covered, pictures)) return false;
        return true;
    }

    /// <param name="version">The version of the panels for which the visibility was determined; 0 if it hasn't been determined yet.</param>
    private readonly record struct CachedVisibility(int version, Vector2 position, Vector2 scale, bool isFree, double since);
}
