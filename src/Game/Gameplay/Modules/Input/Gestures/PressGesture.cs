using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>A press of the left mouse button or of a finger that can still become a click or a drag.</summary>
/// <param name="begin">Where the press began, on the map.</param>
/// <param name="point">The building that was pressed, no matter who owns it; null if there is none.</param>
/// <param name="toggles">
/// Whether the press adds the building to the selection or removes it, instead of replacing the selection. True if Ctrl or Shift was held when the
/// mouse button was pressed.
/// </param>
/// <param name="onlyClosesMenu">Whether a click does nothing more, because the press has already closed a menu. A drag works as usual.</param>
public sealed class PressGesture(PlayerInput playerInput, Vector2 begin, PointInfo? point, bool toggles, bool onlyClosesMenu)
    : Gesture(playerInput, 0)
{
    public override Gesture TurnIntoDrag()
    {
        if (onlyClosesMenu) playerInput.selection.Select(point, toggles);
        if (point?.Obeys(player) != true || toggles) return new RectSelectionGesture(playerInput, begin, point, toggles);
        playerInput.selection.borrowed = point;
        return new OrderGesture(playerInput, button, point);
    }

    public override void Complete()
    {
        if (onlyClosesMenu) return;
        playerInput.clicks.Click(toggles ? null : point);
        if (point == null) playerInput.orders.ExplainWall();
    }
}

/// <summary>A press of the right button where a click opens or closes a building menu. A drag sends units as usual.</summary>
/// <param name="point">The building whose menu a click opens; null if the press has just closed one.</param>
public sealed class MenuPressGesture(PlayerInput playerInput, PointInfo? point) : Gesture(playerInput, 1)
{
    public override Gesture TurnIntoDrag() => new OrderGesture(playerInput, button, null);

    public override void Complete()
    {
        if (point != null) playerInput.orders.OpenMenu(point);
    }
}
