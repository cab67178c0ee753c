using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The left button is down. Whether that is a click or a drag isn't clear yet.</summary>
/// <param name="begin">Where it went down, on the map.</param>
/// <param name="point">The building that was pressed, whoever owns it.</param>
/// <param name="toggles">The selection is changed instead of begun anew. That counts as it was when the button went down.</param>
/// <param name="onlyClosesMenu">Then a click is over with that, but a drag begins as ever.</param>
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
        if (!onlyClosesMenu) person.clicks.Click(toggles ? null : point);
    }
}
