using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The left button is down. Whether that is a click or a drag isn't clear yet.</summary>
/// <param name="point">The building that was pressed, whoever owns it.</param>
public sealed class Press(Module input, Player actor, Vector2 pointer, PointInfo? point) : Gesture(input, actor, 0, pointer)
{
    /// <param name="isCtrlPressed">The selection is changed instead of begun anew.</param>
    public Gesture TurnIntoDrag(bool isCtrlPressed)
    {
        var own = point?.owner == actor ? point : null;
        return own != null && !isCtrlPressed
            ? new WayDrawing(input, actor, button, begin, own)
            : new RectSelection(input, actor, begin, own, isCtrlPressed);
    }

    public override void Complete() => input.Click(actor, point);
}
