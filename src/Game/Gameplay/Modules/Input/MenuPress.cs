using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The right button is down where a click opens or closes the menu of a building. A drag sends units as ever.</summary>
/// <param name="point">Whose menu a click opens. None: the press has closed one, and a click is over with that.</param>
public sealed class MenuPress(Module input, Player actor, PointInfo? point) : Gesture(input, actor, 1)
{
    public override Gesture TurnIntoDrag() => new WayDrawing(input, actor, button, null);

    public override void Complete()
    {
        if (point != null) input.OpenMenu(actor, point);
    }
}
