using Stage.Input;
using Stage.Windows;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// The controls for the mouse. The left button selects buildings, and drags units out of a building. The right button sends units from all selected
/// buildings, or opens the menu of the only selected one.
/// </summary>
internal sealed class MouseHandler(PlayerInput playerInput) : IPointerHandler
{
    private readonly Player player = playerInput.player;

    /// <summary>
    /// Whether a lesson shows how to use a building menu. Then a right click on an own building opens its menu, even if another building is selected.
    /// </summary>
    private bool isMenuTaught => player.battle.tutorials.finger?.task == FingerTask.Convert;

    public bool OnPointerDown(PointerEvent press)
    {
        if (player.values.dead || press.button > 1) return false;
        var isOtherHeld = playerInput.gesture != null;
        playerInput.gesture = null;
        if (isOtherHeld) // the second button only cancels what the first one has begun
        {
            playerInput.skills.DeselectCard();
            return false;
        }
        playerInput.hand = press.position;
        var point = playerInput.FindPoint(playerInput.pointer, player.battle.parameters.input.clickNearestThreshold);
        if (playerInput.skills.aim is { } aim) return BeginCast(press, aim, point);
        var onlyClosesMenu = OnlyClosesMenu(point);
        playerInput.gesture = press.button == 0 ? BeginPress(point, onlyClosesMenu) : BeginOrder(point, onlyClosesMenu);
        return true;
    }

    public void OnPointerMoved(PointerEvent move)
    {
        if (playerInput.gesture?.button == move.button) playerInput.hand = move.position;
    }

    public void OnDragBegin(PointerEvent press)
    {
        if (playerInput.gesture?.button == press.button) playerInput.gesture = playerInput.gesture.TurnIntoDrag();
    }

    public void OnPointerUp(PointerEvent release)
    {
        OnPointerMoved(release);
        if (playerInput.gesture is not { } ended || ended.button != release.button) return;
        playerInput.gesture = null;
        ended.Complete();
    }

    public void OnPointerCancelled(PointerEvent press) => playerInput.gesture = null;

    /// <summary>Closes the building menu if it is open. Returns whether a click does nothing else, because it isn't on another building.</summary>
    private bool OnlyClosesMenu(PointInfo? point)
    {
        var shown = playerInput.pointWithMenu;
        return playerInput.root.hud?.TryToHideBuildingMenu(player) == true && (point == null || point == shown);
    }

    private bool BeginCast(PointerEvent press, SkillAim aim, PointInfo? point)
    {
        if (press.button == 0 || !aim.deselectsOnRightClick) playerInput.gesture = new SkillCastGesture(playerInput, point, press.button);
        else playerInput.skills.DeselectCard();
        return true;
    }

    private PressGesture BeginPress(PointInfo? point, bool onlyClosesMenu)
    {
        var toggles = Keyboard.IsDown(Key.Control) || Keyboard.IsDown(Key.Shift);
        if (!onlyClosesMenu) playerInput.selection.Select(point, toggles);
        return new(playerInput, playerInput.pointer, point, toggles, onlyClosesMenu);
    }

    /// <summary>Begins an order from the selected buildings, or a click that opens or closes a building menu.</summary>
    private Gesture BeginOrder(PointInfo? point, bool onlyClosesMenu)
    {
        if (onlyClosesMenu) return new MenuPressGesture(playerInput, null);
        var selected = playerInput.selection.points;
        var isBorrowed = selected is [var last] && last == playerInput.selection.borrowed;
        if (selected.Count == 0 || ((isBorrowed || isMenuTaught) && point?.Obeys(player) == true)) playerInput.selection.Borrow(point);
        return selected is [var only] && only == point ? new MenuPressGesture(playerInput, point) : new OrderGesture(playerInput, 1, null);
    }
}
