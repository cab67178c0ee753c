using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The player's units hit harder.</summary>
public sealed class UnitsAttack : ArrivalRule
{
    /// <summary>The more so, the higher the level of the hero.</summary>
    public bool usePlayerHeroDiffFactor;

    public override float GetUnitsAttack(float factor, Player attacker, PointInfo point)
        => !IsFor(attacker, point) ? factor : factor * this.factor * (usePlayerHeroDiffFactor ? attacker.heroLevelDiffFactor.factor : 1);

    public override float GetAttackFactorForAllPointTypes(float factor) => villageType == PointInfo.Type.All ? factor * this.factor : factor;
}
