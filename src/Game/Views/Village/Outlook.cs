using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Views;

/// <summary>
/// What is seen of a land behind the boards of a page. Whatever they would leave only scraps of isn't there at all. That is decided once the boards
/// have their places, and stays while they scroll or slide in.
/// </summary>
/// <param name="things">Pictures that stand in the land, right below its node; some have parts.</param>
internal sealed class Outlook(Node[] things)
{
    /// <summary>The part of a picture that boards may hide.</summary>
    private const float MostHidden = 1 / 3f;

    private readonly Sight[] sights = new Sight[things.Length];

    /// <summary>
    /// Hides things that would be cut off. What comes or goes with other boards fades as they do. Has to be called in each frame, before the things
    /// are drawn.
    /// </summary>
    public void Arrange(Node land, Pictures pictures)
    {
        if (land.parent is not PageComponent { boards: var boards }) return;
        for (var i = 0; i < things.Length; i++)
        {
            var thing = things[i];
            if (!thing.active) continue;
            ref var sight = ref sights[i];
            if (sight.version != boards.version || sight.position != thing.position || sight.scale != thing.scale)
            {
                var isFree = IsFree(thing, Transform2D.identity, land.rect, boards, pictures);
                var since = sight.version == 0 ? double.NegativeInfinity : isFree == sight.isFree ? sight.since : Frame.RealTime;
                sight = new(boards.version, thing.position, thing.scale, isFree, since);
            }
            var way = (float)Math.Min(1, (Frame.RealTime - sight.since) / Theme.showTime);
            thing.alpha = sight.isFree ? way : 1 - way;
        }
    }

    /// <summary>Whether the boards leave a thing free as it stands, however the wind turns it.</summary>
    private static bool IsFree(Node thing, in Transform2D toPage, Rect page, PageBoards boards, Pictures pictures)
    {
        var place = toPage.Of(Transform2D.From(thing.position, thing.scale, 0));
        if (thing is Cutout cutout)
        {
            cutout.Fit(pictures);
            var whole = place.ApplyToRect(cutout.rect);
            var shown = whole.Intersect(page); // the window's edge hides as much as a board
            if ((1 - boards.FindHidden(shown)) * shown.width * shown.height < (1 - MostHidden) * whole.width * whole.height) return false;
        }
        foreach (var part in thing.Children)
            if (!IsFree(part, place, page, boards, pictures)) return false;
        return true;
    }

    /// <param name="version">The version of the boards for which this was decided; 0 if it wasn't yet.</param>
    private readonly record struct Sight(int version, Vector2 position, Vector2 scale, bool isFree, double since);
}
