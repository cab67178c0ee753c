using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// The left button selects, by click or rectangle, and drags units out of a building. The right one sends from all that is selected,
/// and a click with it on the only selected building opens the menu of that.
/// </summary>
internal sealed class MouseHandler(Module input, GameplayComponent root) : IPointerHandler
{
    public bool OnPointerDown(PointerEvent press)
    {
        if (root.actor is not { values.dead: false } actor || press.button > 1) return false;
        var isOtherHeld = input.gesture != null;
        input.gesture = null;
        if (isOtherHeld) // the second button only takes back what the first has begun
        {
            input.PutSkillAway();
            return false;
        }
        if (input.aim is { } aim) return BeginCast(actor, press, aim);
        input.hand = press.position;
        var point = input.FindPoint(input.pointer, actor.battle.parameters.input.clickNearestThreshold);
        var onlyClosesMenu = OnlyClosesMenu(actor, point);
        input.gesture = press.button == 0 ? BeginPress(actor, point, onlyClosesMenu) : BeginOrder(actor, point, onlyClosesMenu);
        return true;
    }

    public void OnPointerMoved(PointerEvent move)
    {
        if (input.gesture?.button == move.button) input.hand = move.position;
    }

    public void OnDragBegin(PointerEvent press)
    {
        if (input.gesture?.button == press.button) input.gesture = input.gesture.TurnIntoDrag();
    }

    public void OnPointerUp(PointerEvent release)
    {
        OnPointerMoved(release);
        if (input.gesture is not { } ended || ended.button != release.button) return;
        input.gesture = null;
        ended.Complete();
    }

    public void OnPointerCancelled(PointerEvent press) => input.gesture = null;

    /// <summary>An open menu closes at every press. Only one on another building means more than that.</summary>
    private bool OnlyClosesMenu(Player actor, PointInfo? point)
    {
        var shown = root.hud?.pointWithMenu;
        return root.hud?.TryToHideBuildingMenu(actor) == true && (point == null || point == shown);
    }

    private bool BeginCast(Player actor, PointerEvent press, SkillAim aim)
    {
        if (press.button == 0 || !aim.isLostByRightClick) input.gesture = new SkillPress(input, actor, press.button);
        else input.PutSkillAway();
        return true;
    }

    private Press BeginPress(Player actor, PointInfo? point, bool onlyClosesMenu)
    {
        var toggles = Keyboard.IsDown(Key.Control) || Keyboard.IsDown(Key.Shift);
        if (!onlyClosesMenu) input.Select(actor, point, toggles);
        return new(input, actor, input.pointer, point, toggles, onlyClosesMenu);
    }

    /// <summary>While no building is chosen, the press chooses its own.</summary>
    private Gesture BeginOrder(Player actor, PointInfo? point, bool onlyClosesMenu)
    {
        if (onlyClosesMenu) return new MenuPress(input, actor, null);
        var selected = input.GetSelectedPoints(actor);
        if (selected.Count == 0 || (selected is [var last] && last == input.borrowed && point?.owner == actor)) input.Borrow(actor, point);
        return selected is [var only] && only == point ? new MenuPress(input, actor, point) : new WayDrawing(input, actor, 1, null);
    }
}
