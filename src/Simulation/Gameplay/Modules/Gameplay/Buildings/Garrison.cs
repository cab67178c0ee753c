using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The units in a building.</summary>
public sealed class Garrison(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.garrisonValues;

    /// <summary>The number of units inside. Connected caves share them.</summary>
    public float value
    {
        get => point.cave is { } cave ? cave.values.value : values.value;
        set
        {
            if (point.cave is { } cave) cave.values.value = value;
            else values.value = value;
        }
    }

    /// <summary>
    /// The building's part of <see cref="value"/>: half of it while a skill makes two buildings share their units, otherwise all of it.
    /// </summary>
    public float share => value / values.valueVisualDivider;

    /// <summary>The capacity of the building. Units that arrive can exceed it.</summary>
    public int maxValue => point.owner.info.isNeutral ? values.maxValueNeutral : point.owner.buildings.GetRoom(point.parameters);

    /// <summary>Leaves out all but one of each group of connected caves, since they share their units.</summary>
    public static IEnumerable<PointInfo> DistinctGarrisons(IEnumerable<PointInfo> points) => points.DistinctBy(point => point.cave ?? (object)point);

    public void Add(float count) => value += point.owner.customRules.buildings.AddUnits(count, point);

    /// <summary>The number of units that can leave. For buildings outside the map, it is unlimited.</summary>
    public int CountAvailable() => point.isOutmap ? int.MaxValue : (int)value;

    /// <summary>Removes the leaving units, unless <paramref name="decreaseUnits"/> is false, as for illusions.</summary>
    /// <returns>The number of units that can leave, at most <paramref name="count"/>.</returns>
    public int Allocate(int count, bool decreaseUnits)
    {
        if (point.isOutmap) return count;
        count = int.Min(count, (int)value);
        if (!decreaseUnits || count < 1) return count;
        value -= count;
        point.fire.RecalcStartAttackValue();
        return count;
    }

    /// <param name="count">
    /// The number of units to send. With <paramref name="checkCount"/> it is limited to those available, and 0 sends a single one.
    /// </param>
    /// <returns>The group that contains the units, or null if no group is sent.</returns>
    public UnitGroup? Go(PointInfo target, int count, bool checkCount = true, bool isSentByEnemySkill = false,
        Player? defaultOwner = null, Player? sender = null, bool isSkeletons = false)
    {
        if (!IsWayAllowed(target)) return null;
        if (!isSentByEnemySkill && FindReplacement(target, sender ?? point.owner) is { } skill)
        {
            skill.ReplaceSend(point, target);
            return null;
        }
        if (!battle.units.TestGoInternal(point, target, count, isSentByEnemySkill, sender ?? point.owner)) return null;
        if (checkCount)
        {
            count = int.Min(count == 0 ? 1 : count, (int)value);
            if (count < 1) return null;
        }
        return battle.units.Go(point, target, count, defaultOwner, isSentByEnemySkill, isSkeletons, sender);
    }

    /// <returns>The number of units killed.</returns>
    public int KillUnits(int count, PlayerStatistic.Key reason, bool silentKill = false, bool shakeBuilding = true)
    {
        count = int.Min(count, (int)value);
        if (count < 1) return 0;
        var owner = point.owner;
        value -= count;
        owner.energy.OnUnitLost(count, reason, !silentKill);
        owner.stats.Add(reason, count);
        if (shakeBuilding && !silentKill) battle.view.OnPointAttacked(point);
        point.souls.Show(owner, int.Max(count / 2, 1));
        return count;
    }

    /// <summary>Kills units by a skill, and credits the kills to its caster.</summary>
    /// <returns>The number of units killed.</returns>
    public int KillBySkill(Player killer, SkillModificatorInfoBase? by, float count, bool silentKill = false, bool shakeBuilding = true)
    {
        var killed = KillUnits((int)count, PlayerStatistic.Key.UnitsDeadBySkills, silentKill, shakeBuilding);
        if (killed > 0) SkillKills.Count(killer, by, point.owner, killed);
        return killed;
    }

    /// <summary>Whether there is a route for units from here to the target.</summary>
    public bool HasWayTo(PointInfo target) => IsWayAllowed(target) && battle.units.FindWay(point, target, out _) != null;

    /// <summary>The effect that would replace a player's order to send units to the target, usually null.</summary>
    public PointsModificatorBase? FindReplacement(PointInfo target, Player sender)
    {
        if (!IsWayAllowed(target) || point.isSilenced || !point.owner.customRules.army.CanMoveUnits(point, target)) return null;
        foreach (var effect in point.modificators)
            if (battle.players.InAlliance(effect.owner, sender) && effect.CanReplaceSend(point, target)) return effect;
        return null;
    }

    /// <summary>Whether rules and skills allow this order to send units, or replace it with another effect. The route isn't checked.</summary>
    public bool CanSendTo(PointInfo target, int count, Player sender)
        => FindReplacement(target, sender) != null || battle.units.TestGoInternal(point, target, count, isSentByEnemySkill: false, sender);

    /// <summary>How many units would leave if the player ordered this many to the target.</summary>
    public int CountLeaving(PointInfo target, int count, Player sender)
    {
        if (FindReplacement(target, sender) is { } skill)
            return skill.IsReplacingUnitsMoveWithSomethingElse() ? 0 : skill.CountLeaving(point, target, count);
        if (!battle.units.TestGoInternal(point, target, count, isSentByEnemySkill: false, sender)) return 0;
        foreach (var effect in point.modificators) count = effect.CountLeaving(point, target, count);
        return int.Min(count, CountAvailable());
    }

    public override void OnOwnerChanged(Player oldOwner, Player newOwner) => TakeWeapons();

    internal void Init(MapPointsModule.PointInfo record)
    {
        var start = record.GetValuesByComplexity(battle.setup.matchingParameters.aiComplexity);
        values.valueVisualDivider = 1;
        (values.value, values.maxValueNeutral) = point.modeType switch
        {
            PointInfo.Type.KingOfTheHill => (start.startKingOfTheHillValue, start.maxKingOfTheHillValue),
            PointInfo.Type.Domination => (start.startDominationValue, start.maxDominationValue),
            _ => (start.startValue, start.maxValueNeutral),
        };
    }

    /// <summary>Sets the weapon level of departing units to the current one of the owner's army.</summary>
    internal void TakeWeapons() => values.weapon = point.owner.values.smithies.currentWeaponLevel;

    private bool IsWayAllowed(PointInfo target) => point.HasAllowFlag(PointInfo.AllowType.MoveUnitsOut)
        && target.HasAllowFlag(PointInfo.AllowType.MoveUnitsIn)
        && target.type != PointInfo.Type.Graveyard
        && (point.cave == null || point.cave != target.cave);

    public struct Values
    {
        public float value;

        /// <summary>2 while a skill makes two buildings share these units, otherwise 1.</summary>
        public float valueVisualDivider;
        public int maxValueNeutral;

        /// <summary>The weapon level of the units that leave.</summary>
        public sbyte weapon;
    }
}
