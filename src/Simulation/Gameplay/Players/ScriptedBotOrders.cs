using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>The orders that the script of a map gives to a computer player. Some kinds of computer players follow only a part of them.</summary>
public struct ScriptedBotOrders()
{
    /// <summary>Whether the player is inactive.</summary>
    public bool isDisabled;

    // Sets of buildings. An empty set doesn't restrict the player.

    /// <summary>The buildings from which the player should attack.</summary>
    public BuildingSet sources;

    /// <summary>The buildings that the player should attack.</summary>
    public BuildingSet targets;

    /// <summary>The buildings that the player should ignore.</summary>
    public BuildingSet ignored;

    /// <summary>Whether attacks use all available units, regardless of how many are needed.</summary>
    public bool useAllUnitsForAttack;

    /// <summary>Whether the player reconsiders an attack before each of its groups is sent.</summary>
    public bool enableAttackTesting;
    public bool enableAttack = true;
    public bool enableRelocation = true;
    public bool enableDefense = true;
    public bool enableUpgrade = true;

    /// <summary>Whether the player should attack even with fewer units than it considers necessary.</summary>
    public readonly bool insistsOnAttacks => useAllUnitsForAttack || !targets.isEmpty;

    public readonly bool AllowsAttackFrom(PointInfo source) => sources.isEmpty ? enableAttack : sources.Contains(source.index);

    /// <summary>Whether the player may attack a building. As long as there are targets left to capture, only these are allowed.</summary>
    public readonly bool AllowsAttackOn(PointInfo target, Player player)
        => !ignored.Contains(target.index) && (targets.Contains(target.index) || !IsAnyTargetLeft(player));

    private readonly bool IsAnyTargetLeft(Player player)
    {
        if (targets.isEmpty) return false;
        foreach (var point in player.battle.gameplay.points)
            if (targets.Contains(point.index) && !player.battle.players.InAlliance(point.owner, player)) return true;
        return false;
    }
}
