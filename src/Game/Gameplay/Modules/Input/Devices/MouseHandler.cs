using Stage.Input;
using Stage.Windows;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// The controls for the mouse. The left button selects buildings, and drags units out of a building. The right button sends units from all selected
/// buildings, or opens the menu of the only selected one.
/// </summary>
internal sealed class MouseHandler(PlayerInput person) : IPointerHandler
{
    private readonly Player player = person.player;

    /// <summary>
    /// Whether a lesson shows how to use a building menu. Then a right click on an own building opens its menu, even if another building is selected.
    /// </summary>
    private bool isMenuTaught => player.battle.tutorials.finger?.task == FingerTask.Convert;

    public bool OnPointerDown(PointerEvent press)
    {
        if (player.values.dead || press.button > 1) return false;
        var isOtherHeld = person.gesture != null;
        person.gesture = null;
        if (isOtherHeld) // the second button only cancels what the first one has begun
        {
            person.skills.DeselectCard();
            return false;
        }
        person.hand = press.position;
        var point = person.FindPoint(person.pointer, player.battle.parameters.input.clickNearestThreshold);
        if (person.skills.aim is { } aim) return BeginCast(press, aim, point);
        var onlyClosesMenu = OnlyClosesMenu(point);
        person.gesture = press.button == 0 ? BeginPress(point, onlyClosesMenu) : BeginOrder(point, onlyClosesMenu);
        return true;
    }

    public void OnPointerMoved(PointerEvent move)
    {
        if (person.gesture?.button == move.button) person.hand = move.position;
    }

    public void OnDragBegin(PointerEvent press)
    {
        if (person.gesture?.button == press.button) person.gesture = person.gesture.TurnIntoDrag();
    }

    public void OnPointerUp(PointerEvent release)
    {
        OnPointerMoved(release);
        if (person.gesture is not { } ended || ended.button != release.button) return;
        person.gesture = null;
        ended.Complete();
    }

    public void OnPointerCancelled(PointerEvent press) => person.gesture = null;

    /// <summary>Closes the building menu if it is open. Returns whether a click does nothing else, because it isn't on another building.</summary>
    private bool OnlyClosesMenu(PointInfo? point)
    {
        var shown = person.pointWithMenu;
        return person.root.hud?.TryToHideBuildingMenu(player) == true && (point == null || point == shown);
    }

    private bool BeginCast(PointerEvent press, SkillAim aim, PointInfo? point)
    {
        if (press.button == 0 || !aim.deselectsOnRightClick) person.gesture = new SkillPress(person, point, press.button);
        else person.skills.DeselectCard();
        return true;
    }

    private Press BeginPress(PointInfo? point, bool onlyClosesMenu)
    {
        var toggles = Keyboard.IsDown(Key.Control) || Keyboard.IsDown(Key.Shift);
        if (!onlyClosesMenu) person.selection.Select(point, toggles);
        return new(person, person.pointer, point, toggles, onlyClosesMenu);
    }

    /// <summary>Begins an order from the selected buildings, or a click that opens or closes a building menu.</summary>
    private Gesture BeginOrder(PointInfo? point, bool onlyClosesMenu)
    {
        if (onlyClosesMenu) return new MenuPress(person, null);
        var selected = person.selection.points;
        var isBorrowed = selected is [var last] && last == person.selection.borrowed;
        if (selected.Count == 0 || ((isBorrowed || isMenuTaught) && point?.Obeys(player) == true)) person.selection.Borrow(point);
        return selected is [var only] && only == point ? new MenuPress(person, point) : new OrderGesture(person, 1, null);
    }
}
