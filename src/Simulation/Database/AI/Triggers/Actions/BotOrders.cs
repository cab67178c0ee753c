using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Actions;

/// <summary>Tells computer players what to attack, and from where.</summary>
public sealed class ActionBotAttack : ActionInfoBase
{
    /// <summary>The players who get the order, relative to the human player.</summary>
    public PlayersModule.PlayersFilter playersFilter = PlayersModule.PlayersFilter.Enemies;
    public bool useAllUnitsForAttack;
    public bool useSources;
    public bool useTargets;

    /// <summary>Whether the computer players attack without checking again if the attack is still worth it.</summary>
    public bool disableAttackTesting;

    // Indexes of buildings.
    [PointIndex] public int[] sources = [];
    [PointIndex] public int[] targets = [];

    internal override void UseAction(TriggerItem script)
    {
        foreach (var bot in script.GetBots(playersFilter))
        {
            ref var orders = ref bot.values.orders;
            if (useSources) orders.sources = BuildingSet.Of(sources);
            if (useTargets) orders.targets = BuildingSet.Of(targets);
            orders.enableAttackTesting = !disableAttackTesting;
            orders.useAllUnitsForAttack = useAllUnitsForAttack;
        }
    }
}

/// <summary>Switches the computer players who are the human player's enemies off or on.</summary>
public sealed class ActionBotDisable : ActionInfoBase
{
    public bool disableBot = true;

    internal override void UseAction(TriggerItem script)
    {
        foreach (var bot in script.GetBots(PlayersModule.PlayersFilter.Enemies)) bot.values.orders.isDisabled = disableBot;
    }
}

/// <summary>Forbids the computer players who are the human player's enemies to attack these buildings.</summary>
public sealed class ActionBotIgnore : ActionInfoBase
{
    [PointIndex] public int[] ignorePoints = [];

    internal override void UseAction(TriggerItem script)
    {
        foreach (var bot in script.GetBots(PlayersModule.PlayersFilter.Enemies)) bot.values.orders.ignored = BuildingSet.Of(ignorePoints);
    }
}

/// <summary>Lets computer players decide for themselves again which buildings they attack, and from where.</summary>
public sealed class ActionBotReset : ActionInfoBase
{
    /// <summary>The players whose orders are cancelled, relative to the human player.</summary>
    public PlayersModule.PlayersFilter botType = PlayersModule.PlayersFilter.Enemies;
    public bool sources = true;
    public bool targets = true;
    public bool ignorePoints = true;

    internal override void UseAction(TriggerItem script)
    {
        foreach (var bot in script.GetBots(botType))
        {
            ref var orders = ref bot.values.orders;
            if (sources) orders.sources = default;
            if (targets) orders.targets = default;
            if (ignorePoints) orders.ignored = default;
        }
    }
}

/// <summary>Switches which kinds of actions are allowed to the computer players who are the human player's enemies.</summary>
public sealed class ActionSetAttributes : ActionInfoBase
{
    public AttributeAction attack;
    public AttributeAction defense;
    public AttributeAction support;
    public AttributeAction upgrades;

    internal override void UseAction(TriggerItem script)
    {
        foreach (var bot in script.GetBots(PlayersModule.PlayersFilter.Enemies))
        {
            ref var orders = ref bot.values.orders;
            Switch(ref orders.enableAttack, attack);
            Switch(ref orders.enableDefense, defense);
            Switch(ref orders.enableRelocation, support);
            Switch(ref orders.enableUpgrade, upgrades);
        }
    }
}
