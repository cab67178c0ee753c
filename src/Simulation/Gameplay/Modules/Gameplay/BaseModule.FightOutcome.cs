/*
 * Hands out the consequences of one arrival's fight. Fight calls OnFought after it has reduced the
 * garrison, so the flames lit here already reflect the losses. Morale, energy, skill effects,
 * souls and loss counts then follow from the numbers lost on both sides. Fractions of souls stay
 * in the values of the building and carry over to later fights.
 */
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>What each blow brings to both sides: morale, energy, flames, and souls that leave.</summary>
public sealed partial class BaseModule
{
    private void OnFought(in Arrival arrival, float defendersLost)
    {
        var (attacker, defender) = (arrival.attacker, point.owner);
        var attackersLost = arrival.count;
        defender.buildings.AddLastActionBuilding(point.index);
        LightFire(defender);
        ChangeMorale(attacker, defender, attackersLost, arrival.giveMorale);
        attacker.energy.OnUnitLost(attackersLost, PlayerStatistic.Key.UnitsDeadByAttack, true);
        defender.energy.OnUnitLost(defendersLost, PlayerStatistic.Key.UnitsDeadByDefense, true);
        foreach (var effect in battle.skills.GetEffectsOn<ModificatorBase>(false, point.index))
        {
            effect.OnUnitsLost(attackersLost, PlayerStatistic.Key.UnitsDeadByAttack);
            effect.OnUnitsLost(defendersLost, PlayerStatistic.Key.UnitsDeadByDefense);
        }
        ref var values = ref this.values;
        var parameters = battle.parameters.buildings;
        ReleaseSouls(ref values.lostAttackerSouls, attackersLost / parameters.attackerSouldDevider, attacker, attacker);
        ReleaseSouls(ref values.lostDefenderSouls, defendersLost / parameters.defenderSouldDevider, attacker, defender);
        attacker.values.kills++;
        CountLosses(attacker, defender, attackersLost, defendersLost);
    }

    /// <summary>
    /// Battle points go to the defender in either case; only the shift of morale points between the
    /// two sides depends on giveMorale.
    /// </summary>
    private void ChangeMorale(Player attacker, Player defender, float attackersLost, bool giveMorale)
    {
        var points = battle.parameters.morale.unitsToPointsCoefficient * attackersLost;
        if (giveMorale)
        {
            defender.morale.AddMoralePoints(points, point, true);
            attacker.morale.SubtractMoralePoints(points * attacker.values.passiveSkills.moraleDecreaseUnit, point);
        }
        defender.morale.AddBattlePoints(points);
    }

    /// <param name="waiting">What is left of the fallen who don't make a whole soul yet.</param>
    private void ReleaseSouls(ref float waiting, float count, Player attacker, Player unitOwner)
    {
        // Losses can be fractions, so the remainder waits for the next fight: 0.6 waiting plus 1.7
        // makes 2.3, which releases two souls and leaves 0.3.
        waiting += count;
        for (; waiting >= 1; waiting--)
        {
            var position = GetSoulPosition();
            // Without a graveyard the result is null, which doesn't equal true, so the soul is
            // shown leaving instead.
            var isBuried = battle.gameplay.graveyard?.graveyardModule.RegisterBuildingSoul(position, attacker, unitOwner) == true;
            if (!isBuried) battle.view.OnSoulReleased(unitOwner, position);
        }
    }
}
