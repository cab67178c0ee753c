using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

// The mouse. Its left button selects, by click or rectangle, and drags units out of a building. The right one sends from all
// that is selected.
public sealed partial class Module
{
    private float scrollAccumulator;

    /// <summary>None while no button is held.</summary>
    public Gesture? gesture { get; private set; }

    /// <summary>The building with which a press would do something.</summary>
    public PointInfo? pointedAt { get; private set; }

    private static bool isCtrlPressed => Keyboard.IsDown(Key.Control);

    /// <returns>Whether anything can follow from the press.</returns>
    public bool OnPointerDown(PointerEvent press)
    {
        if (root.actor is not { } actor || press.button > 1) return false;
        var isOtherHeld = gesture != null;
        gesture = null;
        if (isOtherHeld || root.hud?.TryToHideBuildingMenu(actor) == true) return false; // that was all it was for
        var place = root.ScreenToWorld(press.position);
        var point = FindPoint(place, battle.parameters.input.clickNearestThreshold);
        if (battle.status != Battle.Status.Started)
        {
            if (battle.status == Battle.Status.WaitingForGameStart && point != null) Refuse(point, "Order|NotStarted");
            return false;
        }
        var isMenuWanted = press.button == 1 && point != null && GetSelectedPoints(actor) is [var only] && only == point;
        if (isMenuWanted) root.hud?.OnTogglePoint(actor, point!);
        else root.hud?.OnResetPoint(actor);
        if (press.button == 0) Select(actor, point);
        gesture = press.button == 0 ? new Press(this, actor, place, point) : new WayDrawing(this, actor, press.button, place, null);
        return true;
    }

    public void OnPointerMoved(PointerEvent move)
    {
        if (gesture?.button == move.button) gesture.pointer = root.ScreenToWorld(move.position);
    }

    /// <summary>A press has moved too far for a click.</summary>
    public void OnDragBegin()
    {
        if (gesture is Press press) gesture = press.TurnIntoDrag(isCtrlPressed);
        else if (root.actor is { } actor) root.hud?.OnResetPoint(actor); // the player sends units instead of using the menu
    }

    public void OnPointerUp(PointerEvent release)
    {
        OnPointerMoved(release);
        if (gesture is not { } ended || ended.button != release.button) return;
        gesture = null;
        ended.Complete();
    }

    public void OnPointerCancelled() => gesture = null;

    /// <summary>Fine wheels turn by fractions, which add up to whole steps.</summary>
    public void OnScroll(float turns)
    {
        if (root.actor is not { } actor || battle.status == Battle.Status.Stopped) return;
        scrollAccumulator += turns;
        var steps = MathF.Truncate(scrollAccumulator);
        scrollAccumulator -= steps;
        if (steps != 0) root.hud?.SetPercent(actor, float.Clamp(GetPercent(actor) + steps * 0.25f, 0, 1));
    }

    private PointInfo? FindPointedAt(Player actor)
    {
        if (gesture != null || !root.isPointedAt || battle.status != Battle.Status.Started) return null;
        var found = FindPoint(root.ScreenToWorld(Pointers.mouse), battle.parameters.input.clickNearestThreshold);
        return found?.owner == actor || GetSelectedPoints(actor).Count > 0 ? found : null;
    }

    /// <summary>The building that is meant by a place on the map. Houses stand on theirs, so the eye looks for them above.</summary>
    internal PointInfo? FindPoint(Vector2 place, float threshold)
        => battle.gameplay.GetNearestPoint(place + new Vector2(0, battle.parameters.input.pointClickShifting), threshold, forPlayer: root.actor);
}
