using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Input;

namespace Stage.Windows.Routing;

/// <summary>The frame around what keys and gamepads have selected. It springs from one part to the next.</summary>
internal sealed class SelectionFrame
{
    private Spring left, top, right, bottom;
    private bool isShown;

    public void Follow()
    {
        var wasShown = isShown;
        isShown = LastDevice.isSelecting && WindowInput.acceptsInput && WindowInput.Selected is { isActiveInTree: true };
        if (!isShown) return;
        var place = WindowInput.Selected!.placeOnStage.Inset(-Theme.smallGap / 2);
        (left.target, top.target, right.target, bottom.target) = (place.xMin, place.yMin, place.xMax, place.yMax);
        Move(ref left, wasShown);
        Move(ref top, wasShown);
        Move(ref right, wasShown);
        Move(ref bottom, wasShown);
    }

    public void Draw(Painter painter)
    {
        if (!isShown) return;
        var place = new Rect(left.value, top.value, right.value - left.value, bottom.value - top.value);
        painter.Stroke(place, Theme.outline, 2 * Theme.line, Theme.buttonRadius);
        painter.Stroke(place, Theme.accent, Theme.line, Theme.buttonRadius);
    }

    private static void Move(ref Spring edge, bool smoothly)
    {
        if (smoothly) edge.Step(Frame.UnscaledDeltaTime, Theme.stiffness, Theme.damping);
        else edge.Rest();
    }
}
