using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The right button is down where a click opens or closes the menu of a building. A drag sends units as ever.</summary>
/// <param name="point">Whose menu a click opens. None: the press has closed one, and a click is over with that.</param>
public sealed class MenuPress(PlayerInput person, PointInfo? point) : Gesture(person, 1)
{
    public override Gesture TurnIntoDrag() => new WayDrawing(person, button, null);

    public override void Complete()
    {
        if (point != null) person.orders.OpenMenu(point);
    }
}
