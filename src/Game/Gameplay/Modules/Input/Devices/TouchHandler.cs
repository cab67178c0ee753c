using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// The controls for a touch screen. The first finger selects and drags like the left mouse button, and opens the menu of a building with a tap. While
/// it stays down, a second finger gives orders like the right mouse button.
/// </summary>
public sealed class TouchHandler(PlayerInput playerInput) : IPointerHandler
{
    private const double DoubleTapTime = 0.3;

    /// <summary>How far the finger may move during a tap, in units of the stage.</summary>
    private const float TapDistance = 100;

    private readonly Player player = playerInput.player;
    private readonly HashSet<int> fingers = [];
    private readonly ThreeFingerTap threeFingers = new();

    /// <summary>The press of the first finger; empty while that finger isn't on the screen.</summary>
    private PointerEvent first;
    private PointInfo? pressed;
    private float wandered;
    private bool canBeTap;

    /// <summary>Whether the finger that was put down last can give an order: only one other finger was down, and no card was selected.</summary>
    private bool canOrder;

    public bool isTouched => fingers.Count > 0;

    /// <summary>Whether the next drag selects all of the player's buildings on its way.</summary>
    public bool multiSelect { get; private set; }

    /// <summary>Whether <see cref="multiSelect"/> stays on after the next drag.</summary>
    public bool isMultiSelectHeld { get; private set; }

    private BattleParametersInfo.Input parameters => player.battle.parameters.input;

    /// <summary>Whether a lesson prevents the player from switching <see cref="multiSelect"/>.</summary>
    private bool IgnoreChangeMultiselectMode => player.battle.tutorials.values.ignoresMultiselect;

    public void SetMultiSelect(bool isOn, bool isHeld = false)
    {
        if (!IgnoreChangeMultiselectMode) ForceMultiSelect(isOn, isHeld);
    }

    /// <summary>Switches <see cref="multiSelect"/> even if a lesson prevents the player from doing so.</summary>
    public void ForceMultiSelect(bool isOn, bool isHeld = true)
    {
        isMultiSelectHeld = isHeld;
        if (multiSelect == isOn) return;
        multiSelect = isOn;
        playerInput.selection.points.Clear();
    }

    public bool OnPointerDown(PointerEvent press)
    {
        if (player.values.dead) return false;
        fingers.Add(press.pointer);
        threeFingers.Press();
        canBeTap = fingers.Count == 1;
        canOrder = fingers.Count == 2 && playerInput.skills.aim == null;
        if (canBeTap) BeginPress(press);
        else playerInput.skills.DeselectCard();
        return true;
    }

    public void OnPointerMoved(PointerEvent move)
    {
        if (move.pointer != first.pointer) return;
        playerInput.hand = move.position;
        wandered = MathF.Max(wandered, Vector2.Distance(first.position, move.position));
        if (wandered > TapDistance) HideMenu(); // the menu would cover the map during the drag
    }

    public void OnDragBegin(PointerEvent press)
    {
        if (press.pointer != first.pointer || playerInput.gesture is not { } gesture) return;
        // A drag that selects buildings may also begin at another player's building.
        var own = pressed?.Obeys(playerInput.player) == true ? pressed : null;
        playerInput.gesture = multiSelect && gesture is not SkillCastGesture ? new MultiSelectionGesture(playerInput, own) : gesture.TurnIntoDrag();
    }

    public void OnPointerUp(PointerEvent release)
    {
        OnPointerMoved(release);
        fingers.Remove(release.pointer);
        var isFirst = release.pointer == first.pointer;
        var ended = isFirst ? TakeGesture() : null;
        if (threeFingers.Release(parameters.multiselectTouchMaxDuration)) SetMultiSelect(!multiSelect);
        else if (!isFirst) Order(release);
        else if (ended != null && !isTouched) Complete(ended);
    }

    public void OnPointerCancelled(PointerEvent press)
    {
        fingers.Remove(press.pointer);
        threeFingers.Forget();
        if (press.pointer == first.pointer) TakeGesture();
    }

    private void BeginPress(PointerEvent press)
    {
        (first, wandered) = (press, 0);
        playerInput.hand = press.position;
        pressed = playerInput.FindPoint(playerInput.pointer, parameters.touchNearestThreshold);
        if (playerInput.skills.aim != null)
        {
            playerInput.gesture = new SkillCastGesture(playerInput, pressed);
            return;
        }
        if (pressed == null || pressed != playerInput.pointWithMenu) HideMenu();
        // A one-finger tap gives no orders, so it ends the selection.
        if (pressed?.Obeys(playerInput.player) == false) playerInput.selection.points.Clear();
        playerInput.selection.Select(pressed, toggles: false);
        playerInput.gesture = new PressGesture(playerInput, playerInput.pointer, pressed, toggles: false, onlyClosesMenu: false);
    }

    private Gesture? TakeGesture()
    {
        var ended = playerInput.gesture;
        (playerInput.gesture, first) = (null, default);
        return ended;
    }

    /// <summary>
    /// Completes the gesture of the first finger if this finger is lifted last. A short drag that ends on the building where it began counts as a
    /// tap.
    /// </summary>
    private void Complete(Gesture ended)
    {
        var point = playerInput.FindPoint(playerInput.pointer, parameters.touchNearestThreshold);
        if (ended is SkillCastGesture) ended.Complete();
        else if (canBeTap && wandered <= TapDistance && point != null && point == pressed) Tap(point);
        else if (ended is not PressGesture || (canBeTap && pressed == null && point == null)) ended.Complete();
        if (!isMultiSelectHeld) SetMultiSelect(false);
    }

    private void Tap(PointInfo point)
    {
        if (playerInput.clicks.Click(point, DoubleTapTime)) HideMenu();
        else if (point.owner == player && !point.upgradeData.upgrading) playerInput.orders.OpenMenu(point);
    }

    /// <summary>
    /// Sends units to the building where the second finger is lifted, or opens the menu of that building if it is the only selected one.
    /// </summary>
    private void Order(PointerEvent release)
    {
        if (!canOrder || !playerInput.root.isInFront) return;
        var target = playerInput.FindPoint(playerInput.root.ScreenToWorld(release.position), parameters.secondTouchNearestThreshold);
        if (target == null) return;
        if (playerInput.selection.points is [var only] && only == target) playerInput.orders.OpenMenu(target);
        else playerInput.orders.Send(target);
    }

    private void HideMenu() => playerInput.root.hud?.TryToHideBuildingMenu(player);
}

/// <summary>Detects a tap with three fingers, as opposed to several separate touches.</summary>
internal sealed class ThreeFingerTap
{
    private readonly List<double> downs = [];
    private readonly List<double> ups = [];

    /// <summary>
    /// False if a finger was put down after another one had been lifted. The stored times can't show this if everything happens in the same frame.
    /// </summary>
    private bool areTogether = true;

    public void Press()
    {
        areTogether &= ups.Count == 0;
        downs.Add(Frame.RealTime);
    }

    /// <param name="longestSpread">
    /// The maximum number of seconds between the first and the last finger, both when they are put down and when they are lifted.
    /// </param>
    /// <returns>Whether this was the last finger of a tap with three fingers.</returns>
    public bool Release(float longestSpread)
    {
        ups.Add(Frame.RealTime);
        if (ups.Count < downs.Count) return false;
        var isTap = areTogether && downs.Count == 3 && BuildingClicks.FindPause(downs[0], downs[^1]) <= longestSpread
            && BuildingClicks.FindPause(ups[0], ups[^1]) <= longestSpread;
        Forget();
        return isTap;
    }

    public void Forget()
    {
        downs.Clear();
        ups.Clear();
        areTogether = true;
    }
}
