using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Input;

namespace Stage.Windows.Routing;

/// <summary>
/// The frame around what keys and gamepads have selected. It springs from one part to the next, unless that one comes with a page or a window of its
/// own. Where a part is scrolled out of view, so is its frame.
/// </summary>
internal sealed class SelectionFrame
{
    private Spring left, top, right, bottom;
    private bool isShown;

    /// <summary>The part around which it was last.</summary>
    private WindowObject? last;

    /// <summary>The window in which it was last. An overlay shows something of the one below it, and doesn't count.</summary>
    private LayoutWindow? window;

    /// <summary>Where the frame can be seen; everywhere as long as the whole part is.</summary>
    private Rect? view;

    private static float distance => Theme.smallGap / 2;

    public void Follow()
    {
        var wasShown = isShown;
        isShown = LastDevice.isSelecting && WindowInput.acceptsInput && WindowInput.Selected is { isActiveInTree: true };
        if (!isShown)
        {
            (last, window) = (null, null); // or a battle that is over would stay in memory for whoever goes on with the mouse
            return;
        }
        var selected = WindowInput.Selected!;
        if (selected.window is { isOverlay: false } its && its != window) (window, wasShown) = (its, false);
        if (last is not { isActiveInTree: true }) wasShown = false;
        last = selected;
        var part = selected.placeOnStage;
        var seen = FindSeen(selected);
        isShown = seen is { width: > 0, height: > 0 };
        view = seen == part ? null : seen.Inset(-distance - Theme.line);
        var place = part.Inset(-distance);
        (left.target, top.target, right.target, bottom.target) = (place.xMin, place.yMin, place.xMax, place.yMax);
        Move(ref left, wasShown);
        Move(ref top, wasShown);
        Move(ref right, wasShown);
        Move(ref bottom, wasShown);
    }

    public void Draw(Painter painter)
    {
        if (!isShown) return;
        var alpha = FindAlpha(WindowInput.Selected!);
        var place = new Rect(left.value, top.value, right.value - left.value, bottom.value - top.value);
        if (view is { } clip) painter.PushClip(clip);
        painter.Stroke(place, Theme.outline.WithAlpha(alpha), 2 * Theme.line, Theme.buttonRadius);
        painter.Stroke(place, Theme.accent.WithAlpha(alpha), Theme.line, Theme.buttonRadius);
        if (view != null) painter.PopClip();
    }

    /// <summary>Whatever fades in, a window or a page of it, takes the frame with it: there must not be one around nothing.</summary>
    private static float FindAlpha(WindowObject part)
        => part.WithParents().OfType<WindowObject>().Aggregate(part.window!.alpha, (alpha, around) => alpha * around.motion.alpha);

    /// <summary>What is left of a part within those around it, which cut off what lies outside of them.</summary>
    private static Rect FindSeen(WindowObject part)
    {
        var seen = part.placeOnStage;
        for (var around = part.parent; around != null; around = around.parent)
            if (around is WindowObject { clipsParts: true } frame) seen = seen.Intersect(frame.placeOnStage);
        return seen;
    }

    private static void Move(ref Spring edge, bool smoothly)
    {
        if (smoothly) edge.Step(Frame.UnscaledDeltaTime, Theme.stiffness, Theme.damping);
        else edge.Rest();
    }
}
