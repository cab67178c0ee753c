using KX;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Casts a skill on a building, and gives the building an order as soon as the skill has taken effect.</summary>
public abstract class AISkillThenOrder(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>How many seconds the order waits for the skill to take effect, before it is dropped.</summary>
    private const float LongestWait = 1;

    private PointInfo? building;
    private Action? order;
    private float waitEnd;

    public override void Update()
    {
        if (building == null) return;
        if (HasTakenHold(building)) order!();
        else if (battle.time.GetBattleTime() < waitEnd) return;
        building = null;
    }

    protected bool UseSkill(PointInfo from, PointInfo to)
    {
        if (ai.HasNotClosedGroupFrom(from)) return false; // the new units could join a group that is still leaving, without the effect of the skill
        return UseSkill(from, () => AI6Shared.InvokeSend(from, to, (int)from.garrison.value, ai));
    }

    protected bool UseSkill(PointInfo building, Action order)
    {
        if (!UseSkill(building.position)) return false;
        this.building = building;
        this.order = order;
        waitEnd = battle.time.GetBattleTime() + LongestWait;
        return true;
    }

    private bool HasTakenHold(PointInfo point)
        => point.modificators.Any(effect => effect.values.isUsed && effect.skillElement.skillItem == skill);
}

/// <summary>
/// Casts an attack skill on the player's largest garrison, and sends it to the strongest building that it can capture. Flying units prefer targets to
/// which the road makes a long detour.
/// </summary>
public sealed class AISkillAttack(AIBase ai, SkillItem skill) : AISkillThenOrder(ai, skill)
{
    private readonly bool isFlying = FindEffect<PointsFlyingUnits>(skill) != null;

    private readonly int most = FindEffect<PointsCloseRows>(skill)?.count ?? FindEffect<PointsShortWay>(skill)?.count
        ?? (FindEffect<PointsFlyingUnits>(skill)?.maxValue is > 0 and var flyers ? flyers : int.MaxValue);

    protected override bool TryToUseSkill()
    {
        var source = FindBestTarget(state => AISkillOnBuilding.LargestSafeGarrison(this, state), minUnits);
        if (source == null) return false;
        var target = FindBest(state => Measure(source, state.point), minUnits);
        return target != null && UseSkill(source, target);
    }

    /// <summary>The value of a building that the army can capture; null for all others.</summary>
    private float? Measure(PointInfo source, PointInfo target)
    {
        if (IsFriend(target.owner) || !source.garrison.HasWayTo(target)) return null;
        var need = ai.GetNeedCount(source, target);
        return need <= int.Min(most, (int)source.garrison.value) ? need * GetDetour(source, target) : null;
    }

    /// <summary>The ratio of the route's length to the straight line; 1 if the army can't fly.</summary>
    private float GetDetour(PointInfo from, PointInfo to)
        => isFlying && battle.routes.Find(from, to, out _) is { } road ? road.spline.length / (from.position - to.position).magnitude : 1;
}

/// <summary>
/// Takes control of a part of a large enemy or neutral garrison, and sends it to capture a building or to reinforce one of the player's.
/// </summary>
public sealed class AISkillHypnosis(AIBase ai, SkillItem skill) : AISkillThenOrder(ai, skill)
{
    private readonly float share = (FindEffect<PointsHypnosis>(skill)?.percent ?? 0) / 100;

    protected override bool TryToUseSkill()
        => (FindLargest(IsEnemy) ?? FindLargest(owner => owner.info.isNeutral)) is { } source
            && (FindPrey(source) ?? FindHome(source)) is { } target && UseSkill(source, () => player.SendUnits(source, target, 0));

    private PointInfo? FindLargest(Predicate<Player> isRight)
        => FindBestTarget(state => isRight(state.point.owner) ? state.availableUnits * share : null, minUnits);

    /// <summary>The strongest building that the controlled units can capture.</summary>
    private PointInfo? FindPrey(PointInfo source)
    {
        var strength = source.garrison.value * share * player.strength.wholeAttack;
        return FindBest(state => !IsFriend(state.point.owner) && state.point != source && source.garrison.HasWayTo(state.point)
            && state.fullDefense >= 0 && state.fullDefense < strength ? state.fullDefense : null);
    }

    private PointInfo? FindHome(PointInfo source)
        => FindBest(state => state.point.owner == player && source.garrison.HasWayTo(state.point)
            ? -Distances.GetDistanceBetweenPoints(source, state.point) : null);
}

/// <summary>Sends an illusory army from the player's strongest building to the weakest enemy building that a real army could capture.</summary>
public sealed class AISkillIllusionWave(AIBase ai, SkillItem skill) : AISkillThenOrder(ai, skill)
{
    private readonly float size = FindEffect<PointsIllusionUnits>(skill)?.unitsPerSoldier ?? 1;

    protected override bool TryToUseSkill()
    {
        if (FindBest(state => state.point.owner == player ? state.attackValue : null) is not { } source) return false;
        var attack = ai.mapState.GetPointState(source).attackValue * size;
        var target = FindBest(state => IsEnemy(state.point.owner) && state.defenseValueOnTheWay <= 0 && state.defenseValue <= attack
            && state.availableUnits < attack ? -state.availableUnits : null);
        return target != null && UseSkill(source, target);
    }
}

/// <summary>Teleports units from a building that isn't under attack to one that would fall without them.</summary>
public sealed class AISkillTeleport(AIBase ai, SkillItem skill) : AISkillThenOrder(ai, skill)
{
    private readonly PointsTeleport? teleport = FindEffect<PointsTeleport>(skill);

    protected override bool TryToUseSkill()
    {
        var target = FindBest(state => IsFalling(state) && FindHelp(state) != null ? state.attackerUnitsOnTheWay : null, minUnits);
        return target != null && UseSkill(FindHelp(ai.mapState.GetPointState(target))!, target);
    }

    private bool IsFalling(AI6MapState.PointState state) => state.point.owner == player && state.attackerUnitsOnTheWay > 0 && state.fullDefense <= 0
        && teleport?.targetFilter?.TestPoint(state.point, new(player, skill.skillData, state.point.position)) == true;

    /// <summary>The building with the most units among those that can save the falling building before the attackers arrive.</summary>
    private PointInfo? FindHelp(AI6MapState.PointState falling)
    {
        var needed = -falling.fullDefense / falling.point.defence.GetFullDefenseCoefficient();
        return FindBest(state => AISkillOnBuilding.LargestSafeGarrison(this, state) is { } units
            && units * teleport!.unitsTeleportPercent / 100 > needed
            && battle.routes.FindUnlocked(state.point, falling.point, out _) is { } route
            && teleport.grabUnitsDuration + teleport.GetTravelTime(route) < falling.minTimeToIncomeAttack ? units : null);
    }
}

/// <summary>Makes a building that is about to fall share the units of the player's strongest building that isn't under attack.</summary>
public sealed class AISkillOneness(AIBase ai, SkillItem skill) : AISkillThenOrder(ai, skill)
{
    protected override bool TryToUseSkill()
        => FindBestTarget(state => AISkillOnBuilding.Falling(this, state), minUnits) is { } falling
            && FindBest(state => AISkillOnBuilding.LargestSafeGarrison(this, state), minUnits) is { } strong
            && UseSkill(falling, strong);
}

/// <summary>Redirects the attackers of an own building to the strongest building of an enemy.</summary>
public sealed class AISkillSpiritedAway(AIBase ai, SkillItem skill) : AISkillThenOrder(ai, skill)
{
    protected override bool TryToUseSkill()
        => FindBestTarget(state => AISkillOnBuilding.Besieged(this, state), minUnits) is { } besieged
            && FindBest(state => besieged.garrison.HasWayTo(state.point) ? AISkillOnBuilding.LargestEnemyGarrison(this, state) : null) is { } other
            && UseSkill(besieged, other);
}

/// <summary>Casts a wave or a barrier from the player's building with the largest group of attackers, towards where they started.</summary>
public sealed class AISkillFreezeWave(AIBase ai, SkillItem skill) : AISkillThenOrder(ai, skill)
{
    protected override bool TryToUseSkill()
    {
        var building = FindBestTarget(Measure, minUnits);
        return building != null && FindLargest(building) is { } attackers && UseSkill(building, attackers.fromPoint);
    }

    private float? Measure(AI6MapState.PointState state)
        => state.point.owner == player && state.attackerUnitsOnTheWay > 0 ? FindLargest(state.point)?.countWithoutDead ?? 0 : null;

    /// <summary>The largest group that attacks a building.</summary>
    private UnitGroup? FindLargest(PointInfo building)
    {
        UnitGroup? largest = null;
        foreach (var group in battle.units.groups)
            if (group.toPoint == building && !IsFriend(group.owner) && Sees(group)
                && group.countWithoutDead > (largest?.countWithoutDead ?? 0)) largest = group;
        return largest;
    }
}

/// <summary>Calls wind in the direction that speeds up the attackers of the player's team and slows down the enemies that attack the team.</summary>
public sealed class AISkillWind(AIBase ai, SkillItem skill) : AISkillThenOrder(ai, skill)
{
    protected override bool TryToUseSkill()
    {
        var direction = FindBestDirection();
        if (direction.sqrMagnitude < minUnits * minUnits) return false;
        var from = FindBestTarget(state => state.point.owner == player ? Measure(state.point, direction, out _) : null, minUnits);
        if (from == null) return false;
        Measure(from, direction, out var to);
        return to != null && UseSkill(from, to);
    }

    /// <summary>The best direction for the wind. The longer the vector, the greater the benefit.</summary>
    private Vector2 FindBestDirection()
    {
        var direction = Vector2.zero;
        foreach (var group in battle.units.groups)
        {
            if (group.isFake || !Sees(group) || IsFriend(group.owner) == IsFriend(group.toPoint.owner)) continue;
            var way = (group.toPoint.position - group.fromPoint.position).normalized * group.countWithoutDead;
            direction += IsFriend(group.owner) ? way : -way;
        }
        return direction;
    }

    /// <param name="to">The end of the route that matches the direction best.</param>
    private float Measure(PointInfo from, Vector2 direction, out PointInfo? to)
    {
        var best = 0f;
        to = null;
        foreach (var point in battle.gameplay.points)
        {
            if (point == from || !from.garrison.HasWayTo(point)) continue;
            var value = Vector2.Dot((point.position - from.position).normalized, direction);
            if (value > best) (best, to) = (value, point);
        }
        return best;
    }
}

/// <summary>Speeds up construction at the building with the most expensive next level, and starts the upgrade.</summary>
public sealed class AISkillFastConvert(AIBase ai, SkillItem skill) : AISkillThenOrder(ai, skill)
{
    protected override bool TryToUseSkill()
        => FindBestTarget(state => AISkillOnBuilding.MostExpensiveUpgrade(this, state), minUnits) is { } building
            && UseSkill(building, () => AI6Shared.InvokeUpgrade(building));
}
