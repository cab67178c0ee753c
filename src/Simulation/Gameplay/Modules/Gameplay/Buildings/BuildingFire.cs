namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The fire on a building under attack. Its size shows how much is left of the garrison that was there at the start of the attack.</summary>
public sealed class BuildingFire(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.fireValues;

    public override void OnOwnerChanged(Player oldOwner, Player newOwner) => values.fireTimer = 0;

    public override void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        if (values.fireTimer <= 0) return;
        values.fireTimer = float.Max(values.fireTimer - deltaTime, 0);
        if (values.fireTimer == 0) return;
        var count = point.garrison.value;
        values.startAttackValue = float.Max(count, values.startAttackValue);
        if (values.startAttackValue > 0) values.firePercent = count / values.startAttackValue;
    }

    /// <summary>Stores the size of the garrison at the start of an attack.</summary>
    internal void OnStartAttack()
    {
        ref var values = ref this.values;
        var count = point.garrison.value;
        values.startAttackValue = values.fireTimer > 0 ? float.Max(count, values.startAttackValue) : count;
    }

    /// <summary>Adjusts the stored garrison size after units have left or have been spent, so that the fire doesn't grow.</summary>
    internal void RecalcStartAttackValue()
    {
        ref var values = ref this.values;
        if (values.fireTimer > 0 && values.firePercent > 0) values.startAttackValue = point.garrison.value / values.firePercent;
    }

    internal void Light()
    {
        ref var values = ref this.values;
        var owner = point.owner;
        if (values.fireTimer <= 0) battle.view.PlaySound(owner.race.audioPointFireStart, owner, point.position);
        values.firePercent = float.Max(point.garrison.value, 1) / float.Max(values.startAttackValue, 1);
        values.fireTimer = battle.parameters.buildings.fireDuration;
    }

    internal void Extinguish()
    {
        values.firePercent = 1;
        values.fireTimer = 0;
    }

    public struct Values
    {
        public float firePercent;
        public float fireTimer;
        public float startAttackValue;
    }
}
