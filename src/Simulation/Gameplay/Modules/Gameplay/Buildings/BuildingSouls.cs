using KX;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The souls of units killed in the building or in an attack on it. They rise from random positions around it.</summary>
public sealed class BuildingSouls : PointInfo.Module
{
    public BuildingSouls(PointInfo point) : base(point) => values.randomGenerator = new(point.index + 1);

    private ref Values values => ref point.state.soulsValues;

    /// <summary>Releases the souls of the dead. They go to a skill that collects them, otherwise to the map's graveyard if it accepts them.</summary>
    public void ReleaseFallen(Player attacker, float attackersLost, Player defender, float defendersLost)
    {
        if (battle.units.souls.Collect(point.position, attackersLost + defendersLost)) return;
        ref var values = ref this.values;
        var parameters = battle.parameters.buildings;
        Release(ref values.lostAttackerSouls, attackersLost / parameters.attackerSouldDevider, attacker, attacker);
        Release(ref values.lostDefenderSouls, defendersLost / parameters.defenderSouldDevider, attacker, defender);
    }

    /// <summary>Shows rising souls without collecting them.</summary>
    public void Show(Player unitOwner, int count)
    {
        for (; count > 0; count--) battle.view.OnSoulReleased(unitOwner, GetPosition());
    }

    /// <param name="waiting">The fraction of a soul that is left over from earlier losses.</param>
    private void Release(ref float waiting, float count, Player attacker, Player unitOwner)
    {
        waiting += count;
        for (; waiting >= 1; waiting--)
        {
            var position = GetPosition();
            var isBuried = battle.gameplay.graveyard?.graveyardModule.RegisterBuildingSoul(position, attacker, unitOwner) == true;
            if (!isBuried) battle.view.OnSoulReleased(unitOwner, position);
        }
    }

    private Vector2 GetPosition()
    {
        var parameters = point.parameters;
        var place = Random.InsideUnitCircle(ref values.randomGenerator);
        return point.position + parameters.soulsOffset + parameters.soulsRadiusScale * (parameters.soulsRadius * place);
    }

    public struct Values
    {
        public float lostAttackerSouls;
        public float lostDefenderSouls;
        public RandomGenerator randomGenerator;
    }
}
