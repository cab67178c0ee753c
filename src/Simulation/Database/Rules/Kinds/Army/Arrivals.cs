using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

// How hard arriving units hit the garrison of a building.

/// <summary>Changes how hard arriving units hit the garrison of a building.</summary>
public abstract class ArrivalRule : CustomRule
{
    public float factor = 1;

    /// <summary>The types of attacked buildings to which the rule applies.</summary>
    public PointInfo.Type villageType = PointInfo.Type.All;

    /// <summary>The owner of the building, relative to the attacking player.</summary>
    public PlayersModule.PlayersFilter targetFilter;

    /// <summary>The attacking player, relative to the owner of the building.</summary>
    public PlayersModule.PlayersFilter sourceFilter;

    protected bool IsFor(Player attacker, PointInfo point)
    {
        var players = attacker.battle.players;
        return (villageType & point.type) != 0 && players.CompareMyRelations(point.owner, attacker, targetFilter)
            && players.CompareMyRelations(attacker, point.owner, sourceFilter);
    }
}

/// <summary>The player's units hit harder.</summary>
public sealed class UnitsAttack : ArrivalRule
{
    /// <summary>Whether the factor grows with the difference between the hero's level and the lowest hero level in the match.</summary>
    public bool usePlayerHeroDiffFactor;

    public override float GetUnitsAttack(float factor, Player attacker, PointInfo point)
        => IsFor(attacker, point) ? Strengthen(factor, attacker) : factor;

    public override float GetAttackFactorForAllPointTypes(float factor, Player player)
        => villageType == PointInfo.Type.All ? Strengthen(factor, player) : factor;

    private float Strengthen(float value, Player attacker) => value * factor * (usePlayerHeroDiffFactor ? attacker.heroLevelDiffFactor.factor : 1);
}

/// <summary>The units of other players hit the player's buildings harder, or less hard below a factor of 1.</summary>
public sealed class UnitsAttackPoint : ArrivalRule
{
    public override float GetUnitsAttackPoint(float factor, Player attacker, PointInfo point)
        => IsFor(attacker, point) ? factor * this.factor : factor;
}
