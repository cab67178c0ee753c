using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Changes how strong both sides look to the player who thinks about an attack. The fight itself stays as it is.</summary>
public sealed class VisualFactors : CustomRule
{
    public float damageNeutral = 1;
    public float damage = 1;
    public float shieldNeutral = 1;
    public float shield = 1;

    public override float GetVisualDefenseFactor(float value, PointInfo point) => value * (point.owner.info.isNeutral ? shieldNeutral : shield);

    public override float GetVisualAttackFactor(float value, PointInfo point) => value * (point.owner.info.isNeutral ? damageNeutral : damage);
}
