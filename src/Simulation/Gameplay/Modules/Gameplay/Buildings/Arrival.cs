using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>A unit that reaches a building, or a hit by a skill, which is treated in the same way.</summary>
internal readonly struct Arrival
{
    private const int OwnWeapon = -1;

    /// <param name="firstRow">Whether this is the first arrival of its group.</param>
    /// <param name="lastRow">Whether no other units of the group are on their way.</param>
    public Arrival(Unit unit, PointInfo point, float count, bool firstRow, bool lastRow)
    {
        var group = unit.group;
        ref var values = ref unit.values;
        attacker = group.owner;
        groupId = group.values.uniqueId;
        this.count = count;
        this.firstRow = firstRow;
        this.lastRow = lastRow;
        strength = attacker.customRules.army.GetUnitsAttack(attacker, point) * group.values.groupAttackCoefficient
            * point.owner.customRules.army.GetUnitsAttackPoint(attacker, point) * values.attackCoefficient;
        weapon = FindLentWeapon(values, attacker);
        isDisarmed = values.isDisarmed;
        isIllegible = group.HasFlag(UnitGroup.GroupFlags.AttacksEveryone);
        giveMorale = group.HasFlag(UnitGroup.GroupFlags.GiveMorale) && !unit.marks.isMartyr;
        ignoreBattleCoefficients = group.HasFlag(UnitGroup.GroupFlags.IgnoreBattleCoefficients);
        if (unit.marks.Find<PointsPlague>() is { } carried) plague = (carried, unit.marks.Get(carried).number);
    }

    /// <summary>A hit by a skill, which is treated like arriving units.</summary>
    public Arrival(in SkillHit skillHit)
    {
        attacker = skillHit.attacker;
        count = skillHit.count;
        strength = skillHit.strength;
        defence = skillHit.defence;
        weapon = OwnWeapon;
        isDisarmed = skillHit.ignoresArmy;
        isIllegible = skillHit.hitsAll;
        isSabotage = skillHit.isSabotage;
        onlyKills = skillHit.onlyKills;
        isBySkill = firstRow = lastRow = giveMorale = true;
    }

    public Player attacker { get; }

    /// <summary>The id of the unit's group; 0 for a hit by a skill.</summary>
    public int groupId { get; }
    public float count { get; private init; }

    /// <summary>Whether this is a hit by a skill, in which the attacker loses no units.</summary>
    public bool isBySkill { get; }

    /// <inheritdoc cref="SkillHit.isSabotage"/>
    public bool isSabotage { get; }

    /// <summary>Whether the building keeps its owner even if all defenders die.</summary>
    public bool onlyKills { get; }
    public bool firstRow { get; }
    public bool lastRow { get; }

    /// <summary>Whether the units attack even their own team.</summary>
    public bool isIllegible { get; }

    /// <summary>Whether the attack lifts the morale of the defenders and lowers that of the attackers.</summary>
    public bool giveMorale { get; }

    /// <summary>A factor for the strength of each unit, besides the weapons and morale of its army.</summary>
    private float strength { get; }
    private int weapon { get; init; }

    /// <summary>Whether the attacker's weapons and morale are ignored.</summary>
    private bool isDisarmed { get; }

    /// <summary>The defence used instead of the building's own, or null.</summary>
    private float? defence { get; }

    /// <summary>Whether each attacker kills exactly one defender, regardless of strength.</summary>
    private bool ignoreBattleCoefficients { get; }

    /// <summary>The plague that the units carry and the index of its skill, or null.</summary>
    private (PointsPlague kind, int skill)? plague { get; init; }

    /// <summary>The survivors of this arrival, without the plague and the weapons lent by skills.</summary>
    public Arrival WithSurvivors(float survivors) => this with { count = survivors, weapon = OwnWeapon, plague = null };

    /// <summary>Infects the building with the plague that the units carry.</summary>
    public void Infect(PointInfo point)
    {
        if (plague is var (kind, skill)) kind.Infect(point, point.battle.skills.GetItem(skill));
    }

    /// <summary>The number of defenders killed by each attacker.</summary>
    public float GetKillsPerAttacker(PointInfo point)
    {
        var damage = GetDamage(point.battle);
        return ignoreBattleCoefficients ? 1 : damage * strength / (defence ?? point.defence.GetFullDefenseCoefficient());
    }

    /// <summary>The damage that results from weapons and morale. With manual morale, hits can be critical at random.</summary>
    private float GetDamage(Battle battle)
    {
        var damage = isDisarmed ? 1
            : weapon == OwnWeapon ? attacker.strength.GetDamageCoefficient()
            : attacker.strength.CalculateDamageCoefficientByWeapon(weapon);
        if (!battle.setup.startParameters.manualMorale) return damage;
        ref var bought = ref attacker.values.manualMorale;
        return battle.random.GetFloat(0, 1) <= bought.critChance - 1 ? damage * bought.critDamage : damage;
    }

    /// <summary>The weapon level of the unit if skills have changed it, otherwise <see cref="OwnWeapon"/>.</summary>
    private static int FindLentWeapon(in Unit.Values unit, Player owner)
    {
        if (unit.actualAdditionalSmithyLevel == 0) return OwnWeapon;
        var maxLevel = owner.battle.parameters.common.maxWeaponLevel;
        var level = int.Clamp(unit.actualAdditionalSmithyLevel + owner.values.smithies.smithyCount, 0, maxLevel);
        return level == unit.animation.newWeapon ? OwnWeapon : level;
    }
}
