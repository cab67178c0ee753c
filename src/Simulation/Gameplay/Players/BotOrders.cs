using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>What the script of a map tells a computer player. Each way of thinking heeds as much of it as it can.</summary>
public struct BotOrders()
{
    /// <summary>Whether the player sleeps.</summary>
    public bool isDisabled;

    // Buildings; none where the player may choose.

    /// <summary>The buildings from which to attack.</summary>
    public PointSet sources;

    /// <summary>The buildings to attack.</summary>
    public PointSet targets;

    /// <summary>The buildings to leave alone.</summary>
    public PointSet ignored;

    /// <summary>Whether attacks take all units that there are, however many are needed.</summary>
    public bool useAllUnitsForAttack;

    /// <summary>Whether the player looks at an attack again before each of its groups leaves.</summary>
    public bool enableAttackTesting;
    public bool enableAttack = true;
    public bool enableRelocation = true;
    public bool enableDefense = true;
    public bool enableUpgrade = true;

    /// <summary>Whether anything was ordered that is worth more than what the player thinks of an attack.</summary>
    public readonly bool insistsOnAttacks => useAllUnitsForAttack || !targets.isEmpty;

    public readonly bool AllowsAttackFrom(PointInfo source) => sources.isEmpty ? enableAttack : sources.Contains(source.index);

    /// <summary>Whether the player may attack a building. When all targets are taken, others may follow.</summary>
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
