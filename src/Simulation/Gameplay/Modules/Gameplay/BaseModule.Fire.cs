namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>An attacked building burns for a while. The flames show how much of the garrison is left since the attack began.</summary>
public sealed partial class BaseModule
{
    /// <summary>So many were inside when the fight began. Units that leave meanwhile don't make the flames grow.</summary>
    private void RecalcStartAttackValue()
    {
        ref var values = ref this.values;
        if (values.fireTimer > 0 && values.firePercent > 0) values.startAttackValue = value / values.firePercent;
    }

    private void UpdateFire(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.fireTimer <= 0) return;
        values.fireTimer = float.Max(values.fireTimer - deltaTime, 0);
        if (values.fireTimer == 0) return;
        var count = value;
        values.startAttackValue = float.Max(count, values.startAttackValue);
        if (values.startAttackValue > 0) values.firePercent = count / values.startAttackValue;
    }

    private void OnStartAttack(int groupId)
    {
        ref var values = ref this.values;
        values.startAttackValue = values.fireTimer > 0 ? float.Max(value, values.startAttackValue) : value;
        battle.environment.OnStartAttack(point, groupId);
    }

    private void LightFire(Player defender)
    {
        ref var values = ref this.values;
        if (values.fireTimer <= 0) battle.view.PlaySound(defender.race.audioPointFireStart, defender, point.position);
        values.firePercent = float.Max(value, 1) / float.Max(values.startAttackValue, 1);
        values.fireTimer = battle.parameters.buildings.fireDuration;
    }

    private void PutOutFire()
    {
        values.firePercent = 1;
        values.fireTimer = 0;
    }
}
