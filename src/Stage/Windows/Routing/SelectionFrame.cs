using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Input;

namespace Stage.Windows.Routing;

/// <summary>
/// The frame around the part selected by keys or a gamepad. It moves smoothly from part to part, but jumps to another page or window. If the part is
/// partly scrolled out of view, the frame is clipped as well.
/// </summary>
internal sealed class SelectionFrame
{
    private Spring left, top, right, bottom;
    private bool isShown;

    /// <summary>The part that the frame surrounded last.</summary>
    private WindowObject? last;

    /// <summary>The window in which the frame was last. Overlays don't count, so that the frame also moves smoothly into and out of them.</summary>
    private LayoutWindow? window;

    /// <summary>The visible area of the frame; null while the whole part is visible.</summary>
    private Rect? view;

    private static float distance => Theme.smallGap / 2;

    public void Follow()
    {
        var wasShown = isShown;
        isShown = LastInputDevice.isSelecting && WindowInput.acceptsInput && WindowInput.Selected is { isActiveInTree: true };
        if (!isShown)
        {
            (last, window) = (null, null); // otherwise a finished battle would stay in memory while the player uses the mouse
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

    /// <summary>The alpha of the frame, which fades in and out together with its part.</summary>
    private static float FindAlpha(WindowObject part)
        => part.WithParents().OfType<WindowObject>().Aggregate(part.window!.alpha, (alpha, around) => alpha * around.motion.alpha);

    /// <summary>The visible area of a part, after clipping by its parents.</summary>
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
        else edge.Finish();
    }
}
