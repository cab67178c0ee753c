using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

// The mouse. Its left button selects, by click or rectangle, and drags units out of a building. The right one sends from all
// that is selected, and a click with it on the only selected building opens the menu of that.
public sealed partial class Module
{
    private float scrollAccumulator;

    /// <summary>Where the held pointer is on the screen.</summary>
    private Vector2 hand;

    /// <summary>None while no button is held.</summary>
    public Gesture? gesture { get; private set; }

    /// <summary>The place below the held pointer. The land can move there.</summary>
    internal Vector2 pointer => root.ScreenToWorld(hand);

    /// <summary>The building with which a press would do something.</summary>
    public PointInfo? pointedAt { get; private set; }

    /// <returns>Whether anything can follow from the press.</returns>
    public bool OnPointerDown(PointerEvent press)
    {
        if (root.actor is not { values.dead: false } actor || press.button > 1) return false;
        var isOtherHeld = gesture != null;
        gesture = null;
        if (isOtherHeld) return false; // the second button only takes back what the first has begun
        var hasClosedMenu = root.hud?.TryToHideBuildingMenu(actor) == true;
        hand = press.position;
        var point = FindPoint(pointer, battle.parameters.input.clickNearestThreshold);
        gesture = press.button == 0 ? BeginPress(actor, point, hasClosedMenu) : BeginOrder(actor, point, hasClosedMenu);
        return true;
    }

    public void OnPointerMoved(PointerEvent move)
    {
        if (gesture?.button == move.button) hand = move.position;
    }

    /// <summary>A press has moved too far for a click.</summary>
    public void OnDragBegin(PointerEvent press)
    {
        if (gesture?.button == press.button) gesture = gesture.TurnIntoDrag();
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

    private Press BeginPress(Player actor, PointInfo? point, bool hasClosedMenu)
    {
        var toggles = Keyboard.IsDown(Key.Control) || Keyboard.IsDown(Key.Shift);
        if (!hasClosedMenu) Select(actor, point, toggles);
        return new(this, actor, pointer, point, toggles, hasClosedMenu);
    }

    /// <summary>While no building is selected, the press selects its own.</summary>
    private Gesture BeginOrder(Player actor, PointInfo? point, bool hasClosedMenu)
    {
        if (hasClosedMenu) return new MenuPress(this, actor, null);
        var selected = GetSelectedPoints(actor);
        if (selected.Count == 0) Select(actor, point, toggles: false);
        return selected is [var only] && only == point ? new MenuPress(this, actor, point) : new WayDrawing(this, actor, 1, null);
    }

    private PointInfo? FindPointedAt(Player actor)
    {
        if (gesture != null || !root.isPointedAt) return null;
        var found = FindPoint(root.ScreenToWorld(Pointers.mouse), battle.parameters.input.clickNearestThreshold);
        return found?.owner == actor || GetSelectedPoints(actor).Count > 0 ? found : null;
    }

    /// <summary>The building that is meant by a place on the map. Houses stand on theirs, so the eye looks for them above.</summary>
    internal PointInfo? FindPoint(Vector2 place, float threshold)
        => battle.gameplay.GetNearestPoint(place + new Vector2(0, battle.parameters.input.pointClickShifting), threshold, forPlayer: root.actor);
}
