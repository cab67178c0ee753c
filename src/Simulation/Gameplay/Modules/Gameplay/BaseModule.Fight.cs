using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>What happens when units reach the building: they join their own side, or fight for it.</summary>
public sealed partial class BaseModule
{
    private const int OwnWeapon = -1;

    /// <summary>A unit has arrived.</summary>
    /// <param name="firstRow">Nobody of its group has been here before.</param>
    /// <param name="lastRow">Nobody of its group comes after it.</param>
    public void Inside(Unit unit, float count, bool firstRow, bool lastRow)
    {
        var group = unit.group;
        var attacker = group.owner;
        ref var unitValues = ref unit.values;
        ref var groupValues = ref group.values;
        Inside(new()
        {
            attacker = attacker,
            groupId = groupValues.uniqueId,
            count = count,
            firstRow = firstRow,
            lastRow = lastRow,
            strength = attacker.customRules.GetUnitsAttack(1, unit, point) * groupValues.groupAttackCoefficient
                * point.owner.customRules.GetUnitsAttackPoint(1, unit, point) * unitValues.attackCoefficient,
            weapon = FindLentWeapon(unitValues, attacker),
            isDisarmed = unitValues.isDisarmed,
            isIllegible = group.HasFlag(UnitGroup.GroupFlags.IsIllegible),
            giveMorale = group.HasFlag(UnitGroup.GroupFlags.GiveMorale),
            ignoreBattleCoefficients = group.HasFlag(UnitGroup.GroupFlags.IgnoreBattleCoefficients),
        });
    }

    private void Inside(in Arrival arrival)
    {
        var effects = point.modificators;
        foreach (var effect in effects)
            if (!effect.OnBeforeInside(point, arrival.count, arrival.attacker)) return;
        if (!arrival.isIllegible && battle.players.InAlliance(arrival.attacker, point.owner)) Add(arrival.count);
        else if (Attack(arrival)) return;
        foreach (var effect in effects) effect.OnAfterInside();
    }

    /// <returns>Whether the building has fallen. Then those who are left have already gone in.</returns>
    private bool Attack(in Arrival arrival)
    {
        if (arrival.firstRow) OnStartAttack(arrival.groupId);
        var survivors = Fight(arrival);
        var isCaught = survivors > 0 && !battle.players.InAlliance(arrival.attacker, point.owner);
        if (isCaught)
        {
            CountCapture(arrival.attacker);
            Catch(arrival.attacker);
        }
        if (isCaught || arrival.lastRow) battle.environment.OnEndAttack(point, arrival.groupId);
        if (isCaught) Inside(arrival with { count = survivors, weapon = OwnWeapon });
        return isCaught;
    }

    /// <summary>Each attacker falls and takes some defenders with it.</summary>
    /// <returns>How many attackers are left once the last defender has fallen.</returns>
    private float Fight(in Arrival arrival)
    {
        battle.view.OnPointAttacked(point);
        var killsPerAttacker = GetKillsPerAttacker(arrival);
        var defenders = value;
        var neededAttackers = defenders / killsPerAttacker;
        var isWon = arrival.count > neededAttackers;
        var lost = isWon ? defenders : killsPerAttacker * arrival.count;
        value = isWon ? 0 : float.Max(defenders - lost, 0);

        ref var values = ref this.values;
        values.lostDefenders = values.attackTimer > 0 ? values.lostDefenders + lost : lost;
        values.attackTimer = 1;
        point.owner.customRules.OnUnitsLostInPoint(lost, point);
        AddAttacker(arrival.attacker);
        OnFought(arrival, lost);
        return isWon ? arrival.count - neededAttackers : 0;
    }

    private float GetKillsPerAttacker(in Arrival arrival)
    {
        var damage = GetDamage(arrival);
        return arrival.ignoreBattleCoefficients ? 1 : damage * arrival.strength / GetFullDefenseCoefficient();
    }

    private float GetDamage(in Arrival arrival)
    {
        var attacker = arrival.attacker;
        var damage = arrival.isDisarmed ? 1
            : arrival.weapon == OwnWeapon ? attacker.strength.GetDamageCoefficient()
            : attacker.strength.CalculateDamageCoefficientByWeapon(arrival.weapon);
        if (!battle.setup.startParameters.manualMorale) return damage;
        ref var bought = ref attacker.values.manualMorale;
        return battle.random.GetFloat(0, 1) <= bought.critChance - 1 ? damage * bought.critDamage : damage;
    }

    /// <summary>The weapon that a skill has put into the unit's hands, unless it would carry the same without.</summary>
    private int FindLentWeapon(in Unit.Values unit, Player owner)
    {
        if (unit.actualAdditionalSmithyLevel == 0) return OwnWeapon;
        var level = int.Clamp(unit.actualAdditionalSmithyLevel + owner.values.smithies.smithyCount, 0, battle.parameters.common.maxWeaponLevel);
        return level == unit.animation.newWeapon ? OwnWeapon : level;
    }

    /// <summary>Those who arrive at one moment, mostly a single unit.</summary>
    private readonly struct Arrival
    {
        public required Player attacker { get; init; }
        public int groupId { get; init; }
        public float count { get; init; }
        public bool firstRow { get; init; }
        public bool lastRow { get; init; }

        /// <summary>A factor beside that of the whole army.</summary>
        public float strength { get; init; }
        public int weapon { get; init; }

        /// <summary>Weapons and morale don't count.</summary>
        public bool isDisarmed { get; init; }

        /// <summary>They attack even their own side.</summary>
        public bool isIllegible { get; init; }

        /// <summary>The attack lifts the morale of the defenders and lowers that of the attackers.</summary>
        public bool giveMorale { get; init; }

        /// <summary>One against one, whatever their strength.</summary>
        public bool ignoreBattleCoefficients { get; init; }
    }
}
