using KX;
using Stage.Input;
using VL2.Database.Input;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// Plays with a gamepad. The left stick moves from one own building to the next. As long as the button for orders is held it chooses where their
/// units go instead, and other buttons send them there.
/// </summary>
public sealed class JoystickInputStrategy1(PlayerInput person)
{
    private readonly Player player = person.player;
    private readonly PadCursor cursor = new(person.player.battle);
    private Mode lastMode;

    /// <summary>The building that was chosen last. Others may own it by now.</summary>
    private PointInfo? origin;

    /// <summary>The building to which the last order went. It stays the same for the next one, from wherever that goes out.</summary>
    private PointInfo? target;

    public PadLayout layout { get; } = new(person);

    /// <summary>Where the stick points on the map.</summary>
    public Vector2 place => cursor.place;

    /// <summary>The player leads the cursor over the land to choose a building.</summary>
    public bool isChoosing => cursor.isLed && !isAiming && lastMode != Mode.UnitsMove;

    private bool isAiming => person.skills.aim != null;

    /// <summary>The building that the stick would choose if it were let go now.</summary>
    internal PointInfo? pointedAt => isChoosing ? cursor.FindMeant(FindOffered()) : null;

    internal void Update(float elapsed)
    {
        if (person.device != InputDevice.Gamepad || player.values.dead)
        {
            LetGo();
            return;
        }
        KeepOrigin();
        var now = layout.mode;
        if (now != lastMode) OnModeChanged(now);
        foreach (var item in layout.FindPressed(now)) Do(item);
        MoveCursor(elapsed);
    }

    /// <summary>Ends what is being done. What is held now counts only when it is pressed again.</summary>
    internal void LetGo()
    {
        cursor.LetGo();
        if (person.gesture is PadWay) person.gesture = null;
        lastMode = layout.mode;
    }

    /// <summary>A skill begins at the nearest of those whom it can hit.</summary>
    internal void BeginAim(SkillAim aim)
    {
        if (aim.candidates.MinBy(candidate => (candidate.position - place).sqrMagnitude) is { } nearest) cursor.place = nearest.position;
    }

    /// <summary>The building to which the next order would go.</summary>
    internal PointInfo? FindTarget() => cursor.isLed
        ? player.battle.gameplay.GetNearestPoint(place, player.battle.parameters.input.targetNearestThreshold, CanBeTarget, player) : target;

    /// <summary>Keeps one building chosen at any time, or nobody would know where a flick begins.</summary>
    private void KeepOrigin()
    {
        var selected = person.selection.points;
        if (selected.Count == 0)
        {
            if (person.gesture is PadWay) person.gesture = null; // it went out from a building that is lost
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
        cursor.LetGo();
        if (person.gesture is PadWay) person.gesture = null;
        if (now != Mode.UnitsMove || origin is not { } from || !IsOwn(from)) return;
        person.skills.PutSkillAway();
        person.root.hud?.TryToHideBuildingMenu(player);
        if (target == null || !CanBeTarget(target)) target = player.battle.gameplay.GetNearestPoint(from.position, -1, CanBeTarget, player);
        person.gesture = new PadWay(person, from);
    }

    private void Do(in InputConfig.JoystickItem item)
    {
        if (item.mode == Mode.UpgradeMenu && origin != null) person.orders.OpenMenu(origin);
        else if (item.action == InputAction.ActivateCurrentSkill) person.skills.CastSkill();
        else if (lastMode == Mode.UnitsMove) Send(Hotkeys.GetPercent(item.action));
        else person.hotkeys.Do(item.action);
    }

    private void Send(float percent)
    {
        if (person.gesture is not PadWay || FindTarget() is not { } to) return;
        person.share.SetPercent(percent);
        person.orders.Send(to);
    }

    private void MoveCursor(float elapsed)
    {
        if (!cursor.isLed && !isAiming) cursor.place = (lastMode == Mode.UnitsMove ? target : origin)?.position ?? place;
        var chosen = cursor.Step(person.pad.left, elapsed, FindOffered());
        person.hand = person.root.camera.WorldToScreen(place);
        if (chosen == null || isAiming) return;
        if (lastMode == Mode.UnitsMove) target = chosen;
        else if (chosen != origin) Choose(chosen);
    }

    private void Choose(PointInfo point)
    {
        person.root.hud?.TryToHideBuildingMenu(player);
        person.selection.Choose(point);
    }

    /// <summary>The buildings among which the stick chooses now.</summary>
    private List<PointInfo> FindOffered() => person.skills.aim is { } aim
        ? aim.snapsToPoints ? [.. aim.candidates.OfType<PointInfo>()] : []
        : player.battle.gameplay.points.FindAll(lastMode == Mode.UnitsMove ? CanBeTarget : IsOwn);

    private bool IsOwn(PointInfo point) => point.Obeys(player) && IsReachable(point);

    private bool CanBeTarget(PointInfo point) => point != origin && IsReachable(point);

    private bool IsReachable(PointInfo point)
        => point.type != PointInfo.Type.Graveyard && player.battle.multiscreen.IsPointInsideScreen(player, point);
}

/// <summary>What the buttons of the player's gamepad mean at this moment.</summary>
public sealed class PadLayout(PlayerInput person)
{
    /// <summary>A held button decides first, then what the player is about to do.</summary>
    public Mode mode => !person.isHeard ? Mode.Default
        : held != Mode.None ? held
        : person.skills.aim != null ? Mode.UseSkill
        : person.pointWithMenu != null ? Mode.UpgradeMenu : Mode.Default;

    private Mode held => person.config.FindHeldMode(person.pad);

    /// <summary>Whether a button does something of its own now, rather than what it does everywhere.</summary>
    public bool Takes(PadButton button) => held != Mode.None || FindItems(mode).Any(item => item.button == button);

    internal bool IsHeld(InputAction action) => FindItems(mode).Any(item => item.action == action && person.pad.IsDown(item.button));

    internal InputConfig.JoystickItem[] FindPressed(Mode mode) => [.. FindItems(mode).Where(item => person.pad.WentDown(item.button))];

    /// <summary>While nothing is held, a button that the mode doesn't use does what it always does.</summary>
    private IEnumerable<InputConfig.JoystickItem> FindItems(Mode mode)
    {
        var items = person.config.joystickItems;
        var own = items.Where(item => item.activationMode == mode);
        if (mode is not (Mode.UpgradeMenu or Mode.UseSkill)) return own;
        return own.Concat(items.Where(item => item.activationMode == Mode.Default && !own.Any(other => other.button == item.button)));
    }
}
