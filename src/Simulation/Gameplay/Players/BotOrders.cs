using VL2.Gameplay.Modules.Triggers;

namespace VL2.Gameplay;

/// <summary>What the script of a map tells a computer player. Each way of thinking heeds as much of it as it can.</summary>
public struct BotOrders()
{
    /// <summary>The player sleeps.</summary>
    public bool isDisabled;

    // Buildings; none where the player may choose.

    /// <summary>From where to attack.</summary>
    public PointSet sources;

    /// <summary>What to attack.</summary>
    public PointSet targets;

    /// <summary>What to leave alone.</summary>
    public PointSet ignored;

    /// <summary>Attacks take all units that there are, however many are needed.</summary>
    public bool useAllUnitsForAttack;

    /// <summary>Looks at an attack again before each of its groups leaves.</summary>
    public bool enableAttackTesting;
    public bool enableAttack = true;
    public bool enableRelocation = true;
    public bool enableDefense = true;
    public bool enableUpgrade = true;
}
