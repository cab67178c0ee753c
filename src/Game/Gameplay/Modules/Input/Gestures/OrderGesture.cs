using KX;
using KX.Taptic;
using Stage.Sounds;
using Stage.Windows;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Shows where units would go from all selected buildings, and sends them when the button is released.</summary>
/// <param name="start">
/// The building from which the player drags; null if the drag may start anywhere. This building can't be the target. Otherwise a click would give an
/// order if the pointer moved slightly.
/// </param>
public class OrderGesture(PlayerInput playerInput, int button, PointInfo? start) : Gesture(playerInput, button)
{
    /// <summary>The selected buildings from which an arrow is shown.</summary>
    public List<PointInfo> from { get; } = [];

    /// <summary>The selected buildings that can't reach the target.</summary>
    public List<PointInfo> staying { get; } = [];

    /// <summary>The building to which units would go, or null.</summary>
    public PointInfo? target { get; private set; }

    /// <summary>The total number of units that would leave the selected buildings.</summary>
    public int unitsCount { get; private set; }

    /// <summary>A skill that this order would trigger in one of the buildings instead of sending its units, or null.</summary>
    public SkillItem? skill { get; private set; }

    /// <summary>The share of each garrison that would go.</summary>
    protected virtual float share => playerInput.share.percent;

    /// <summary>Whether the building where the drag began was lost meanwhile, which cancels the order.</summary>
    private bool isLost => start != null && !start.Obeys(player);

    public override void Update()
    {
        if (isLost) playerInput.selection.points.Clear();
        FindTarget();
        FindUnits();
    }

    public override void Complete()
    {
        Update();
        if (isLost) return;
        if (target != null) playerInput.orders.Send(target);
        else if (player.battle.gameplay.graveyard is { } graveyard && IsPointedAt(graveyard)) playerInput.orders.ShowRefusal(graveyard, "Order|Graveyard");
        else playerInput.orders.ExplainWall();
    }

    private bool IsPointedAt(PointInfo point) => Vector2.Distance(point.position, pointer) < player.battle.parameters.input.clickNearestThreshold;

    protected virtual PointInfo? FindPointed() => playerInput.FindPoint(pointer, player.battle.parameters.input.targetNearestThreshold);

    private void FindTarget()
    {
        var before = target;
        target = FindPointed();
        if (target == start) target = null;
        if (target == null || target == before) return;
        Sound.Play(Theme.selectSound);
        playerInput.Rumble(TapticType.Light);
    }

    /// <summary>
    /// Collects the buildings that would send units, and separately those that can't reach the target. If no building would send any, all that can
    /// reach the target are collected, so that the player still sees the routes.
    /// </summary>
    private void FindUnits()
    {
        from.Clear();
        staying.Clear();
        (unitsCount, skill) = (0, null);
        foreach (var point in playerInput.selection.points)
        {
            if (point == target) continue;
            if (target != null && !BuildingOrders.CanReach(player, point, target))
            {
                staying.Add(point);
                continue;
            }
            from.Add(point);
            if (point.canSend) Count(point);
        }
        if (unitsCount > 0) from.RemoveAll(point => !point.canSend);
    }

    private void Count(PointInfo point)
    {
        var sent = player.CountToSend(point, share);
        var leaving = target == null ? sent : point.garrison.CountLeaving(target, sent, player);
        unitsCount += leaving;
        if (leaving == 0 && (target == null || point.garrison.CanSendTo(target, sent, player)))
            skill ??= point.GetFirstOrDefaultModificator<PointsModificatorBase>(effect => effect.isWaitingForOrder)?.skillElement.skillItem;
    }
}

/// <summary>Selects every own building that the finger passes, and sends units from all of them to the building where the finger is lifted.</summary>
public sealed class MultiSelectionGesture(PlayerInput playerInput, PointInfo? start) : OrderGesture(playerInput, 0, start)
{
    public override void Update()
    {
        var passed = playerInput.FindNearest(pointer, player.battle.parameters.input.multiSelectThreshold);
        if (passed?.Obeys(player) == true && !playerInput.selection.points.Contains(passed)) playerInput.selection.Select(passed, toggles: true);
        base.Update();
    }
}

/// <summary>
/// Shows where units would go while the gamepad's button for orders is held. The number of units is that for the largest allowed share, because the
/// player chooses the share only with the next button.
/// </summary>
public sealed class GamepadOrderGesture(PlayerInput playerInput, PointInfo start) : OrderGesture(playerInput, NoMouseButton, start)
{
    private const int NoMouseButton = -1;

    protected override float share => playerInput.share.Preview(1);

    public override void Complete() { }

    protected override PointInfo? FindPointed() => playerInput.joystick.FindTarget();
}
