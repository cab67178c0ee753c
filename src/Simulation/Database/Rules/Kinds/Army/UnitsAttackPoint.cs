using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Others hit the player's buildings harder, or less hard below a factor of 1.</summary>
public sealed class UnitsAttackPoint : ArrivalRule
{
    public override float GetUnitsAttackPoint(float factor, Player attacker, PointInfo point)
        => IsFor(attacker, point) ? factor * this.factor : factor;
}
