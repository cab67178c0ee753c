using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The player's units hit harder.</summary>
public sealed class UnitsAttack : ArrivalRule
{
    /// <summary>The more so, the higher the level of the hero.</summary>
    public bool usePlayerHeroDiffFactor;

    public override float GetUnitsAttack(float factor, Player attacker, PointInfo point)
        => IsFor(attacker, point) ? Strengthen(factor, attacker) : factor;

    public override float GetAttackFactorForAllPointTypes(float factor, Player player)
        => villageType == PointInfo.Type.All ? Strengthen(factor, player) : factor;

    private float Strengthen(float value, Player attacker) => value * factor * (usePlayerHeroDiffFactor ? attacker.heroLevelDiffFactor.factor : 1);
}
