using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Those who reach a building at one moment, mostly a single unit, and how hard they would hit.</summary>
internal readonly struct Arrival
{
    private const int OwnWeapon = -1;

    /// <param name="firstRow">Whether nobody of its group has been here before.</param>
    /// <param name="lastRow">Whether nobody of its group comes after it.</param>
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
        isIllegible = group.HasFlag(UnitGroup.GroupFlags.IsIllegible);
        giveMorale = group.HasFlag(UnitGroup.GroupFlags.GiveMorale) && !unit.marks.isMartyr;
        ignoreBattleCoefficients = group.HasFlag(UnitGroup.GroupFlags.IgnoreBattleCoefficients);
        if (unit.marks.Find<PointsPlague>() is { } carried) plague = (carried, unit.marks.Get(carried).number);
    }

    /// <summary>The blow of a skill, which counts like units.</summary>
    public Arrival(in Blow blow)
    {
        attacker = blow.attacker;
        count = blow.count;
        strength = blow.strength;
        defence = blow.defence;
        weapon = OwnWeapon;
        isDisarmed = blow.ignoresArmy;
        isIllegible = blow.hitsAll;
        isSabotage = blow.isSabotage;
        onlyKills = blow.onlyKills;
        isBySkill = firstRow = lastRow = giveMorale = true;
    }

    public Player attacker { get; }

    /// <summary>The number of the group; 0 when none comes.</summary>
    public int groupId { get; }
    public float count { get; private init; }

    /// <summary>Whether a skill does it alone: then no units come that could be lost.</summary>
    public bool isBySkill { get; }

    /// <inheritdoc cref="Blow.isSabotage"/>
    public bool isSabotage { get; }

    /// <summary>Whether the building keeps its owner in any case.</summary>
    public bool onlyKills { get; }
    public bool firstRow { get; }
    public bool lastRow { get; }

    /// <summary>Whether they attack even their own side.</summary>
    public bool isIllegible { get; }

    /// <summary>Whether the attack lifts the morale of the defenders and lowers that of the attackers.</summary>
    public bool giveMorale { get; }

    /// <summary>How strong each of them is, beside the strength of the whole army.</summary>
    private float strength { get; }
    private int weapon { get; init; }

    /// <summary>Whether weapons and morale don't count.</summary>
    private bool isDisarmed { get; }

    /// <summary>The defence that counts instead of that of the building, if any does.</summary>
    private float? defence { get; }

    /// <summary>Whether one falls for one, whatever their strength.</summary>
    private bool ignoreBattleCoefficients { get; }

    /// <summary>The plague that they carry, if they do, and the index of its skill.</summary>
    private (PointsPlague kind, int skill)? plague { get; init; }

    /// <summary>Those who are left after a fight. What skills have lent them is used up, and they have brought what they carried.</summary>
    public Arrival WithSurvivors(float survivors) => this with { count = survivors, weapon = OwnWeapon, plague = null };

    /// <summary>Brings the plague that they carry into a building where they stay.</summary>
    public void Infect(PointInfo point)
    {
        if (plague is var (kind, skill)) kind.Infect(point, point.battle.skills.GetItem(skill));
    }

    /// <summary>How many defenders fall for each attacker.</summary>
    public float GetKillsPerAttacker(PointInfo point)
    {
        var damage = GetDamage(point.battle);
        return ignoreBattleCoefficients ? 1 : damage * strength / (defence ?? point.defence.GetFullDefenseCoefficient());
    }

    /// <summary>How much harm the weapons do. Where players buy their bonuses, chance is asked for every blow, whatever comes of it.</summary>
    private float GetDamage(Battle battle)
    {
        var damage = isDisarmed ? 1
            : weapon == OwnWeapon ? attacker.strength.GetDamageCoefficient()
            : attacker.strength.CalculateDamageCoefficientByWeapon(weapon);
        if (!battle.setup.startParameters.manualMorale) return damage;
        ref var bought = ref attacker.values.manualMorale;
        return battle.random.GetFloat(0, 1) <= bought.critChance - 1 ? damage * bought.critDamage : damage;
    }

    /// <summary>The weapon that a skill has put into the unit's hands, unless it would carry the same without.</summary>
    private static int FindLentWeapon(in Unit.Values unit, Player owner)
    {
        if (unit.actualAdditionalSmithyLevel == 0) return OwnWeapon;
        var maxLevel = owner.battle.parameters.common.maxWeaponLevel;
        var level = int.Clamp(unit.actualAdditionalSmithyLevel + owner.values.smithies.smithyCount, 0, maxLevel);
        return level == unit.animation.newWeapon ? OwnWeapon : level;
    }
}
