using KX;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// The first finger selects and drags like the left mouse button, and its tap opens the menu of a building. While it rests, a second
/// one gives orders like the right button.
/// </summary>
public sealed class TouchHandler(Module input, GameplayComponent root) : IPointerHandler
{
    private const double DoubleTapTime = 0.3;

    /// <summary>How far the finger of a tap may wander, in units of the stage.</summary>
    private const float TapDistance = 100;

    private readonly HashSet<int> fingers = [];
    private readonly ThreeFingerTap threeFingers = new();

    /// <summary>The press of the first finger. The mouse's number: there is none.</summary>
    private PointerEvent first;
    private PointInfo? pressed;
    private float wandered;
    private bool canBeTap;

    /// <summary>A second finger is there, and no third.</summary>
    private bool canOrder;

    public bool isTouched => fingers.Count > 0;

    /// <summary>Whether the next drag gathers buildings on its way.</summary>
    public bool multiSelect { get; private set; }

    /// <summary>Whether that stays so after the drag.</summary>
    public bool isMultiSelectHeld { get; private set; }

    private BattleParametersInfo.Input parameters => root.battle.parameters.input;

    public void SetMultiSelect(bool isOn, bool isHeld = false)
    {
        isMultiSelectHeld = isHeld;
        if (multiSelect == isOn) return;
        multiSelect = isOn;
        if (root.actor is { } actor) input.GetSelectedPoints(actor).Clear();
    }

    public bool OnPointerDown(PointerEvent press)
    {
        if (root.actor is not { values.dead: false } actor) return false;
        fingers.Add(press.pointer);
        threeFingers.Press();
        canBeTap = fingers.Count == 1;
        canOrder = fingers.Count == 2 && input.aim == null;
        if (canBeTap) BeginPress(actor, press);
        else input.PutSkillAway();
        return true;
    }

    public void OnPointerMoved(PointerEvent move)
    {
        if (move.pointer != first.pointer) return;
        input.hand = move.position;
        wandered = MathF.Max(wandered, Vector2.Distance(first.position, move.position));
        if (wandered > TapDistance) HideMenu(); // it would lie over the way
    }

    public void OnDragBegin(PointerEvent press)
    {
        if (press.pointer != first.pointer || input.gesture is null or SkillPress) return;
        input.gesture = multiSelect ? new MultiSelection(input, root.actor!, pressed) : input.gesture.TurnIntoDrag();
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

    private void BeginPress(Player actor, PointerEvent press)
    {
        (first, wandered) = (press, 0);
        input.hand = press.position;
        if (input.aim != null)
        {
            input.gesture = new SkillPress(input, actor);
            return;
        }
        pressed = input.FindPoint(input.pointer, parameters.touchNearestThreshold);
        if (pressed == null || pressed != root.hud?.pointWithMenu) HideMenu();
        input.Select(actor, pressed, toggles: false);
        input.gesture = new Press(input, actor, input.pointer, pressed, toggles: false, onlyClosesMenu: false);
    }

    private Gesture? TakeGesture()
    {
        var ended = input.gesture;
        (input.gesture, first) = (null, default);
        return ended;
    }

    /// <summary>The first finger has left the screen as the last one. A short drag that ends where it began is only a shaky tap.</summary>
    private void Complete(Gesture ended)
    {
        var actor = root.actor!;
        var point = input.FindPoint(input.pointer, parameters.touchNearestThreshold);
        if (ended is SkillPress) ended.Complete();
        else if (canBeTap && wandered <= TapDistance && point != null && point == pressed) Tap(actor, point);
        else if (ended is not Press) ended.Complete();
        if (!isMultiSelectHeld) SetMultiSelect(false);
    }

    private void Tap(Player actor, PointInfo point)
    {
        if (input.Click(actor, point, DoubleTapTime)) HideMenu();
        else if (point.owner == actor && !point.upgradeData.upgrading) input.OpenMenu(actor, point);
    }

    /// <summary>Another finger than the first was lifted from what it means.</summary>
    private void Order(PointerEvent release)
    {
        if (!canOrder || !root.isInFront || root.actor is not { } actor) return;
        var target = input.FindPoint(root.ScreenToWorld(release.position), parameters.secondTouchNearestThreshold);
        if (target == null) return;
        if (input.GetSelectedPoints(actor) is [var only] && only == target) input.OpenMenu(actor, target);
        else input.Send(actor, target);
    }

    private void HideMenu() => root.hud?.TryToHideBuildingMenu(root.actor!);
}
