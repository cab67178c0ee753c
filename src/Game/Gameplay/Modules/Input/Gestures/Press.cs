using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The left button is down. Whether that is a click or a drag isn't clear yet.</summary>
/// <param name="begin">Where the button went down, on the map.</param>
/// <param name="point">The building that was pressed, whoever owns it.</param>
/// <param name="toggles">The selection is changed instead of begun anew. That counts as it was when the button went down.</param>
/// <param name="onlyClosesMenu">The press has closed a menu: a click does nothing more, but a drag begins as ever.</param>
public sealed class Press(PlayerInput person, Vector2 begin, PointInfo? point, bool toggles, bool onlyClosesMenu) : Gesture(person, 0)
{
    public override Gesture TurnIntoDrag()
    {
        if (onlyClosesMenu) person.selection.Select(point, toggles);
        if (point?.Obeys(player) != true || toggles) return new RectSelection(person, begin, point, toggles);
        person.selection.borrowed = point;
        return new WayDrawing(person, button, point);
    }

    public override void Complete()
    {
        if (onlyClosesMenu) return;
        person.clicks.Click(toggles ? null : point);
        if (point == null) person.orders.ExplainWall();
    }
}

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
