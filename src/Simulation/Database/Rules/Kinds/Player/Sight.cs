using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

// What the player sees of buildings, and in the forecast of a fight.

/// <summary>Shows the player the number of units in certain buildings, or hides it.</summary>
public sealed class Clouds : CustomRule
{
    public Type types;

    public override bool IsHideClouds(Player viewer, PointInfo point)
        => point.owner.info.isNeutral ? (types & Type.HideNeutral) != 0 : point.owner == viewer && (types & Type.HidePlayer) != 0;

    public override bool IsShowClouds(Player viewer, PointInfo point) => point.owner != viewer && (types & Type.ShowEnemy) != 0;

    [Flags]
    public enum Type
    {
        None = 0,
        HideNeutral = 1,
        HidePlayer = 2,
        ShowEnemy = 4,
    }
}

/// <summary>Changes how strong both sides look to a player who plans an attack. The fight itself doesn't change.</summary>
public sealed class VisualFactors : CustomRule
{
    public float damageNeutral = 1;
    public float damage = 1;
    public float shieldNeutral = 1;
    public float shield = 1;

    public override float GetVisualDefenseFactor(float value, PointInfo point) => value * (point.owner.info.isNeutral ? shieldNeutral : shield);

    public override float GetVisualAttackFactor(float value, PointInfo point) => value * (point.owner.info.isNeutral ? damageNeutral : damage);
}
