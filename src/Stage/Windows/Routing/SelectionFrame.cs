using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Input;

namespace Stage.Windows.Routing;

/// <summary>
/// The frame around what keys and gamepads have selected. It springs from one part to the next, and where a part is scrolled out of view, so is its
/// frame.
/// </summary>
internal sealed class SelectionFrame
{
    private Spring left, top, right, bottom;
    private bool isShown;

    /// <summary>Where the frame can be seen; everywhere as long as the whole part is.</summary>
    private Rect? view;

    private static float distance => Theme.smallGap / 2;

    public void Follow()
    {
        var wasShown = isShown;
        isShown = LastDevice.isSelecting && WindowInput.acceptsInput && WindowInput.Selected is { isActiveInTree: true };
        if (!isShown) return;
        var part = WindowInput.Selected!.placeOnStage;
        var seen = FindSeen(WindowInput.Selected);
        isShown = seen is { width: > 0, height: > 0 };
        view = seen == part ? null : seen.Inset(-distance - Theme.line);
        var place = part.Inset(-distance);
        (left.target, top.target, right.target, bottom.target) = (place.xMin, place.yMin, place.xMax, place.yMax);
        Move(ref left, wasShown);
        Move(ref top, wasShown);
        Move(ref right, wasShown);
        Move(ref bottom, wasShown);
    }

    /// <param name="alpha">That of the window in which the part lies: while it fades in there must not be a frame around nothing.</param>
    public void Draw(Painter painter, float alpha)
    {
        if (!isShown) return;
        var place = new Rect(left.value, top.value, right.value - left.value, bottom.value - top.value);
        if (view is { } clip) painter.PushClip(clip);
        painter.Stroke(place, Theme.outline.WithAlpha(alpha), 2 * Theme.line, Theme.buttonRadius);
        painter.Stroke(place, Theme.accent.WithAlpha(alpha), Theme.line, Theme.buttonRadius);
        if (view != null) painter.PopClip();
    }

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
