using KX;
using Stage.Input;
using VL2.Database.Input;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// The controls for a gamepad. The left stick moves the selection from one own building to the next. While the button for orders is held, the stick
/// chooses the target instead, and other buttons send the units.
/// </summary>
public sealed class JoystickInputStrategy1(PlayerInput playerInput)
{
    private readonly Player player = playerInput.player;
    private readonly GamepadCursor cursor = new(playerInput.player.battle);
    private Mode lastMode;

    /// <summary>The building from which the stick moves the selection to another one. It may already belong to another player.</summary>
    private PointInfo? origin;

    /// <summary>The building that was chosen as the target. It is kept for later orders.</summary>
    private PointInfo? target;

    public GamepadLayout layout { get; } = new(playerInput);

    /// <summary>The position of the cursor on the map.</summary>
    public Vector2 place => cursor.place;

    /// <summary>Whether the player moves the cursor over the land to select a building.</summary>
    public bool isChoosing => cursor.isMoving && !isAiming && lastMode != Mode.UnitsMove;

    private bool isAiming => playerInput.skills.aim != null;

    /// <summary>The building that would be selected if the player released the stick now, or null.</summary>
    internal PointInfo? pointedAt => isChoosing ? cursor.FindSnapTarget(FindOffered()) : null;

    internal void Update(float elapsed)
    {
        if (playerInput.device != InputDevice.Gamepad || player.values.dead)
        {
            Cancel();
            return;
        }
        KeepOrigin();
        var now = layout.mode;
        if (now != lastMode) OnModeChanged(now);
        foreach (var item in layout.FindPressed(now)) Do(item);
        MoveCursor(elapsed);
    }

    /// <summary>Stops the movement of the cursor, and cancels the order that the player is preparing.</summary>
    internal void Cancel()
    {
        cursor.Stop();
        if (playerInput.gesture is GamepadOrderGesture) playerInput.gesture = null;
        lastMode = layout.mode;
    }

    /// <summary>Starts aiming at the nearest possible target.</summary>
    internal void BeginAim(SkillAim aim)
    {
        if (aim.candidates.MinBy(candidate => (candidate.position - place).sqrMagnitude) is { } nearest) cursor.place = nearest.position;
    }

    /// <summary>The target of the next order, or null.</summary>
    internal PointInfo? FindTarget() => cursor.isMoving
        ? player.battle.gameplay.GetNearestPoint(place, player.battle.parameters.input.targetNearestThreshold, CanBeTarget, player) : target;

    /// <summary>Selects a building if none is selected, so that it is clear where a flick of the stick starts.</summary>
    private void KeepOrigin()
    {
        var selected = playerInput.selection.points;
        if (selected.Count == 0)
        {
            if (playerInput.gesture is GamepadOrderGesture) playerInput.gesture = null; // the gesture started from a building that is lost
            var own = player.battle.gameplay.points.FindAll(IsOwn);
            var next = origin == null ? own.MaxBy(point => point.garrison.value)
                : own.MinBy(point => (point.position - origin.position).sqrMagnitude);
            if (next != null) selected.Add(next);
        }
        origin = selected.FirstOrDefault() ?? origin;
    }

    private void OnModeChanged(Mode now)
    {
        if (pointedAt is { } point) Choose(point);
        lastMode = now;
        cursor.Stop();
        if (playerInput.gesture is GamepadOrderGesture) playerInput.gesture = null;
        if (now != Mode.UnitsMove || origin is not { } from || !IsOwn(from)) return;
        playerInput.skills.DeselectCard();
        playerInput.root.hud?.TryToHideBuildingMenu(player);
        if (target == null || !CanBeTarget(target)) target = player.battle.gameplay.GetNearestPoint(from.position, -1, CanBeTarget, player);
        playerInput.gesture = new GamepadOrderGesture(playerInput, from);
    }

    private void Do(in InputConfig.JoystickItem item)
    {
        if (item.mode == Mode.UpgradeMenu && origin != null) playerInput.orders.OpenMenu(origin);
        else if (item.action == InputAction.ActivateCurrentSkill) playerInput.skills.CastSkill();
        else if (lastMode == Mode.UnitsMove) Send(Hotkeys.GetPercent(item.action));
        else playerInput.hotkeys.Do(item.action);
    }

    private void Send(float percent)
    {
        if (playerInput.gesture is not GamepadOrderGesture || FindTarget() is not { } to) return;
        playerInput.share.SetPercent(percent);
        playerInput.orders.Send(to);
    }

    private void MoveCursor(float elapsed)
    {
        if (!cursor.isMoving && !isAiming) cursor.place = (lastMode == Mode.UnitsMove ? target : origin)?.position ?? place;
        var chosen = cursor.Step(playerInput.pad.left, elapsed, FindOffered());
        playerInput.hand = playerInput.root.camera.WorldToScreen(place);
        if (chosen == null || isAiming) return;
        if (lastMode == Mode.UnitsMove) target = chosen;
        else if (chosen != origin) Choose(chosen);
    }

    private void Choose(PointInfo point)
    {
        playerInput.root.hud?.TryToHideBuildingMenu(player);
        playerInput.selection.Choose(point);
    }

    /// <summary>The buildings that the stick can choose at the moment.</summary>
    private List<PointInfo> FindOffered() => playerInput.skills.aim is { } aim
        ? aim.snapsToPoints ? [.. aim.candidates.OfType<PointInfo>()] : []
        : player.battle.gameplay.points.FindAll(lastMode == Mode.UnitsMove ? CanBeTarget : IsOwn);

    private bool IsOwn(PointInfo point) => point.Obeys(player) && IsReachable(point);

    private bool CanBeTarget(PointInfo point) => point != origin && IsReachable(point);

    private bool IsReachable(PointInfo point)
        => point.type != PointInfo.Type.Graveyard && player.battle.multiscreen.IsPointInsideScreen(player, point);
}

/// <summary>The current meaning of the gamepad's buttons.</summary>
public sealed class GamepadLayout(PlayerInput playerInput)
{
    /// <summary>The mode of the button that is held. If there is none, the mode depends on the player's current action.</summary>
    public Mode mode => !playerInput.acceptsInput ? Mode.Default
        : held != Mode.None ? held
        : playerInput.skills.aim != null ? Mode.UseSkill
        : playerInput.pointWithMenu != null ? Mode.UpgradeMenu : Mode.Default;

    private Mode held => playerInput.config.FindHeldMode(playerInput.pad);

    /// <summary>Whether the match currently uses the button, so that it doesn't have its usual function in windows.</summary>
    public bool Takes(PadButton button) => held != Mode.None || FindItems(mode).Any(item => item.button == button);

    internal bool IsHeld(InputAction action) => FindItems(mode).Any(item => item.action == action && playerInput.pad.IsDown(item.button));

    internal InputConfig.JoystickItem[] FindPressed(Mode mode) => [.. FindItems(mode).Where(item => playerInput.pad.WentDown(item.button))];

    /// <summary>In the building menu and while a card is selected, buttons without a function of their own keep their default action.</summary>
    private IEnumerable<InputConfig.JoystickItem> FindItems(Mode mode)
    {
        var items = playerInput.config.joystickItems;
        var own = items.Where(item => item.activationMode == mode);
        if (mode is not (Mode.UpgradeMenu or Mode.UseSkill)) return own;
        return own.Concat(items.Where(item => item.activationMode == Mode.Default && !own.Any(other => other.button == item.button)));
    }
}
