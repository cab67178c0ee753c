using KX;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The souls of those who fall in a fight for the building or die in it. They leave from anywhere around it.</summary>
public sealed class BuildingSouls : PointInfo.Module
{
    public BuildingSouls(PointInfo point) : base(point) => values.randomGenerator = new(point.index + 1);

    private ref Values values => ref point.state.soulsValues;

    /// <summary>Lets the souls of the fallen leave. They go to the graveyard, if the map has one that takes them.</summary>
    public void ReleaseFallen(Player attacker, float attackersLost, Player defender, float defendersLost)
    {
        if (battle.units.souls.Gather(point.position, attackersLost + defendersLost)) return;
        ref var values = ref this.values;
        var parameters = battle.parameters.buildings;
        Release(ref values.lostAttackerSouls, attackersLost / parameters.attackerSouldDevider, attacker, attacker);
        Release(ref values.lostDefenderSouls, defendersLost / parameters.defenderSouldDevider, attacker, defender);
    }

    /// <summary>Shows souls that leave, without any being gathered.</summary>
    public void Show(Player unitOwner, int count)
    {
        for (; count > 0; count--) battle.view.OnSoulReleased(unitOwner, GetPosition());
    }

    /// <param name="waiting">What is left of the fallen who don't make a whole soul yet.</param>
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
