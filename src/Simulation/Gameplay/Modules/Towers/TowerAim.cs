using KX;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>Finds targets within the range of a tower, and calculates where the bullet will hit them.</summary>
internal sealed class TowerAim(ITowerModule tower)
{
    /// <summary>The minimum time between the hit and the target's arrival at its building, in seconds.</summary>
    private const float ArrivalMargin = 0.5f;

    // The blocks of the players' unit maps that are within the range, and the range for which they were calculated.
    private readonly List<int> coverageIndexes = [];
    private (Vector2 origin, Vector2 radius) coveredRange;

    private Battle battle => tower.owner.battle;

    /// <summary>Looks for a target, preferably a unit. The tower alternates between the players whose units it can hit.</summary>
    public void FindTarget()
    {
        ref var values = ref tower.values;
        if (values.state != TowerModule.State.Idle) return;
        var (owner, range, players) = (tower.owner, tower.range, battle.players.players);
        var hitsFriends = owner.customRules.buildings.HitsFriends();
        for (var i = 1; i <= players.Length; i++)
        {
            var player = players[(values.lastVictim + i) % players.Length];
            if ((!hitsFriends && battle.players.InAlliance(owner, player)) || owner.customRules.buildings.CanFriendlyFire(player)
                || !FindTarget(player.unitsMap, range)) continue;
            values.lastVictim = player.index;
            return;
        }
        if (owner != battle.players.neutral) FindOtherTarget();
    }

    /// <summary>Looks for a target other than a unit.</summary>
    private void FindOtherTarget()
    {
        var targets = battle.towers.bullets.targets;
        for (var i = 0; i < targets.Length; i++)
            if (targets[i] is ITowerTarget target && target.CanBeHit(tower, out var position))
            {
                SetTarget(i, position);
                return;
            }
        if (tower.FindBuilding() is { } building) SetTarget(building.index, building.position);
    }

    private void SetTarget(int index, Vector2 position)
    {
        ref var values = ref tower.values;
        values.attackingTarget = index + 1;
        values.attackPosition = position;
        values.state = TowerModule.State.Attacking;
    }

    private bool FindTarget(UnitsMap map, in Ellipse range)
    {
        if (!coveredRange.Equals((range.origin, range.radius)))
        {
            coveredRange = (range.origin, range.radius);
            map.GetGridIndexesInRangeSquare(coverageIndexes, range.origin, range.radius.x, range.radius.y);
        }
        foreach (var block in coverageIndexes)
            foreach (var slot in map.GetUnitsIn(block))
                if (slot != 0 && SetTarget(battle.units.GetUnit(slot), range)) return true;
        return false;
    }

    private bool SetTarget(Unit unit, in Ellipse range)
    {
        if (!range.Contains(unit.values.position) || !IsTarget(unit) || !CanMeet(unit, range, out var position)) return false;
        unit.values.targeted = true;
        ref var values = ref tower.values;
        values.attackPosition = position;
        values.attackingUnitId = unit.id;
        values.state = TowerModule.State.Attacking;
        return true;
    }

    /// <summary>Whether a tower can choose this unit. Units that a tower or a toad already aims at are excluded.</summary>
    private static bool IsTarget(Unit unit)
        => unit is { values.targeted: false, isTargetable: true, group.isFake: false } && !unit.group.HasFlag(UnitGroup.GroupFlags.IgnoredByTowers);

    /// <summary>
    /// Finds out whether a bullet can hit the unit, and where. The time of the hit is calculated as if the unit moved in a straight line.
    /// </summary>
    private bool CanMeet(Unit unit, in Ellipse range, out Vector2 position)
    {
        ref var unitValues = ref unit.values;
        position = unitValues.position;
        var (speed, bulletSpeed) = (unit.pace.GetSpeed(), tower.fireMetersPerSecond);
        var velocity = (unitValues.position - unitValues.prevPosition).normalized * speed;
        var offset = unitValues.position - range.origin;
        var a = speed * speed - bulletSpeed * bulletSpeed;
        var b = 2 * Vector2.Dot(velocity, offset);
        var c = offset.sqrMagnitude;
        if (MathF.Abs(a) <= Vector2.Tolerance)
            return MathF.Abs(b) >= Vector2.Tolerance && c >= Vector2.Tolerance && CanMeetAfter(unit, velocity, -c / b, range, out position);
        var discriminant = b * b - 4 * a * c;
        if (discriminant < 0) return false;
        var root = MathF.Sqrt(discriminant);
        return CanMeetAfter(unit, velocity, (root - b) / (2 * a), range, out position)
            || CanMeetAfter(unit, velocity, (-b - root) / (2 * a), range, out position);
    }

    private static bool CanMeetAfter(Unit unit, Vector2 velocity, float time, in Ellipse range, out Vector2 position)
    {
        position = unit.values.position;
        return time > 0 && time <= unit.pace.timeToPoint - ArrivalMargin && range.Contains(position + velocity * time)
            && unit.pace.GetPositionInTime(time, out position, out var zone) && (zone & ZoneType.BlindZone) == 0;
    }
}
