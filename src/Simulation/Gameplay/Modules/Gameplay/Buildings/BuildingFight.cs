using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Handles units that reach the building: they join an allied garrison, or attack.</summary>
public sealed class BuildingFight(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.fightValues;

    /// <summary>Called when a unit has arrived. Illusions neither fight nor join the garrison.</summary>
    /// <param name="firstRow">Whether this is the first arrival of its group.</param>
    /// <param name="lastRow">Whether no other units of the group are on their way.</param>
    public void Inside(Unit unit, float count, bool firstRow, bool lastRow)
    {
        if (unit.group.isFake || point.isOutmap)
        {
            unit.marks.Clear();
            return;
        }
        var arrival = new Arrival(unit, point, count, firstRow, lastRow); // reads the unit's marks, which are cleared next
        unit.marks.OnArrival(point);
        Inside(arrival);
    }

    /// <summary>Applies a hit by a skill. If the skill's player has already lost the match, the hit counts as neutral.</summary>
    public void Strike(in SkillHit skillHit)
        => Inside(new Arrival(skillHit.attacker.values.dead ? skillHit with { attacker = battle.players.neutral } : skillHit));

    /// <summary>The number of enemy units on their way to the building, including illusions.</summary>
    public int CountAttackers()
    {
        var count = 0;
        foreach (var group in battle.units.groups)
            if (group.toPoint == point && !battle.players.InAlliance(group.owner, point.owner)) count += group.countWithoutDead;
        return count;
    }

    public override void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.attackTimer > 0) values.attackTimer -= deltaTime;
        if (TimeModule.CountDown(ref values.lostDefendersCounter.timer, deltaTime)) values.lostDefendersCounter = default;
    }

    /// <summary>Ends the attack.</summary>
    internal void Stop()
    {
        values.attackTimer = 0;
        values.lostDefenders = 0;
    }

    private void Inside(in Arrival arrival)
    {
        if (point.isOutmap) return; // places outside the map can't be hit
        var effects = point.modificators;
        foreach (var effect in effects)
            if (!effect.OnBeforeInside(point, arrival.count, arrival.attacker)) return;
        if (!arrival.isIllegible && battle.players.InAlliance(arrival.attacker, point.owner))
        {
            point.garrison.Add(arrival.count);
            if (arrival.firstRow) arrival.Infect(point);
        }
        else if (Attack(arrival)) return;
        foreach (var effect in effects) effect.OnAfterInside();
    }

    /// <returns>Whether the building was captured.</returns>
    private bool Attack(in Arrival arrival)
    {
        if (arrival.firstRow)
        {
            point.fire.OnStartAttack();
            battle.environment.OnStartAttack(point, arrival.groupId);
        }
        var survivors = Fight(arrival);
        var isCaught = survivors > 0 && !arrival.onlyKills && !battle.players.InAlliance(arrival.attacker, point.owner);
        if (isCaught)
        {
            point.fightStatistics.CountCapture(arrival.attacker, arrival.isSabotage);
            point.capture.Catch(arrival.attacker);
            arrival.Infect(point);
        }
        if (isCaught || arrival.lastRow) battle.environment.OnEndAttack(point, arrival.groupId);
        if (isCaught) Inside(arrival.WithSurvivors(survivors));
        return isCaught;
    }

    /// <summary>Each attacker kills some defenders and dies, until no defenders are left.</summary>
    /// <returns>The number of attackers left after the last defender has died.</returns>
    private float Fight(in Arrival arrival)
    {
        battle.view.OnPointAttacked(point, arrival.attacker);
        var killsPerAttacker = arrival.GetKillsPerAttacker(point);
        var defenders = point.garrison.value;
        var neededAttackers = defenders / killsPerAttacker;
        var isInvulnerable = point.isInvulnerable;
        var isWon = !isInvulnerable && arrival.count > neededAttackers;
        var lost = isInvulnerable ? 0 : isWon ? defenders : killsPerAttacker * arrival.count;
        point.garrison.value = isWon ? 0 : float.Max(defenders - lost, 0);

        ref var values = ref this.values;
        values.lostDefenders = values.attackTimer > 0 ? values.lostDefenders + lost : lost;
        values.attackTimer = 1;
        values.lostDefendersCounter.count += lost;
        point.owner.customRules.buildings.OnUnitsLostInPoint(lost, point);
        if (!arrival.isBySkill) point.fightStatistics.AddAttacker(arrival.attacker);
        OnFought(arrival, lost);
        return isWon ? arrival.count - neededAttackers : 0;
    }

    /// <summary>Applies the consequences of a hit to both sides, such as changes of morale and energy.</summary>
    private void OnFought(in Arrival arrival, float defendersLost)
    {
        var (attacker, defender) = (arrival.attacker, point.owner);
        var attackersLost = arrival.isBySkill ? 0 : arrival.count;
        defender.buildings.AddLastActionBuilding(point.index);
        point.fire.Light();
        ChangeMorale(attacker, attackersLost, arrival.giveMorale);
        attacker.energy.OnUnitLost(attackersLost, PlayerStatistic.Key.UnitsDeadByAttack, true);
        defender.energy.OnUnitLost(defendersLost, PlayerStatistic.Key.UnitsDeadByDefense, true);
        foreach (var effect in battle.skills.links.GetEffectsOn<ModificatorBase>(false, point.index))
        {
            effect.OnUnitsLost(attackersLost, PlayerStatistic.Key.UnitsDeadByAttack);
            effect.OnUnitsLost(defendersLost, PlayerStatistic.Key.UnitsDeadByDefense);
        }
        point.souls.ReleaseFallen(attacker, attackersLost, defender, defendersLost);
        attacker.AddKills(defender, defendersLost);
        defender.AddKills(attacker, attackersLost);
        if (arrival.isBySkill) FightStatistics.CountKillsBySkill(attacker, defender, defendersLost);
        else FightStatistics.CountLosses(attacker, defender, attackersLost, defendersLost);
    }

    /// <summary>
    /// Gives the building's owner battle points for the lost attackers. With <paramref name="giveMorale"/>, the owner also gains morale, and the
    /// attacker loses some.
    /// </summary>
    internal void ChangeMorale(Player attacker, float attackersLost, bool giveMorale)
    {
        var defender = point.owner;
        var points = battle.parameters.morale.unitsToPointsCoefficient * attackersLost;
        if (giveMorale) MoveMorale(attacker, points * attacker.values.passiveSkills.moraleDecreaseUnit, defender, points);
        defender.morale.AddBattlePoints(points);
    }

    /// <summary>Takes morale from a player who has lost units or the building, and gives some to the opponent.</summary>
    internal void MoveMorale(Player loser, float loss, Player winner, float gain)
    {
        const MoraleChangeSource cause = MoraleChangeSource.None | MoraleChangeSource.Fight;
        loser.morale.SubtractMoralePoints(loss, point, cause: cause);
        winner.morale.AddMoralePoints(gain, point, true, cause);
    }

    public struct Values
    {
        /// <summary>Seconds until the attack counts as over: 1 after each hit.</summary>
        public float attackTimer;

        /// <summary>The defenders killed in the current attack.</summary>
        public float lostDefenders;

        /// <summary>Counts lost defenders for special rules that cast a skill after a number of losses.</summary>
        public LostDefendersCounter lostDefendersCounter;
    }

    public struct LostDefendersCounter
    {
        public float count;
        public float timer;
    }
}
