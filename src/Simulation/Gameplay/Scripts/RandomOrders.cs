using VL2.Database.EnergySkills;
using VL2.Database.Skills;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Scripts;

/// <summary>Gives players random orders, for tests and benchmarks. The same seed gives the same orders in the same match.</summary>
/// <param name="isLed">Selects the players that get orders; by default all of them.</param>
public sealed class RandomOrders(Battle battle, long seed, Predicate<Player>? isLed = null)
{
    private const float ShareOfUpgrades = 0.3f;

    /// <summary>The possible orders for buildings. Converting to a village is the most likely one, since large armies need villages.</summary>
    private static readonly InputAction[] upgrades =
    [
        InputAction.UpgradeToNextLevel, InputAction.UpgradeToNextLevel, InputAction.ConvertToHouse, InputAction.ConvertToHouse,
        InputAction.ConvertToHouse, InputAction.ConvertToTower, InputAction.ConvertToSmithy,
    ];

    private readonly List<PointInfo> own = [];
    private readonly List<SkillItem> skills = [];
    private readonly List<IModifiable> targets = [];
    private RandomGenerator chance = new(seed);

    /// <summary>The probability of an order for each player in a tick.</summary>
    public float ordersPerTick { get; init; } = 0.05f;
    public float shareOfSkills { get; init; } = 0.2f;

    /// <summary>Plays the match until it is decided, but at most this number of ticks.</summary>
    public void Play(long maxTicks)
    {
        for (; maxTicks > 0 && !battle.isOver; maxTicks--)
        {
            GiveOrders();
            battle.AdvanceTick();
        }
    }

    /// <summary>Gives the orders of a tick. Called before the tick is simulated.</summary>
    public void GiveOrders()
    {
        foreach (var player in battle.players.players)
            if (isLed?.Invoke(player) != false && Draw() < ordersPerTick) GiveOrder(player);
    }

    private void GiveOrder(Player player)
    {
        own.Clear();
        foreach (var point in battle.gameplay.points)
            if (point.owner == player) own.Add(point);
        if (own.Count == 0) return;
        if (Draw() < shareOfSkills) CastSkill(player);
        else if (Draw() < ShareOfUpgrades) player.UpgradeBuildings([Pick(own)], Pick(upgrades));
        else player.MoveUnits([Pick(own), Pick(own)], Pick(battle.gameplay.points), Draw());
    }

    /// <summary>Casts a random skill at a random possible target, or at the map's origin if there is none.</summary>
    private void CastSkill(Player player)
    {
        skills.Clear();
        foreach (var own in battle.skills.items)
            if (own.owner == player && own.values.slotIndex >= 0) skills.Add(own);
        if (skills.Count == 0) return;
        var skill = Pick(skills);
        targets.Clear();
        skill.skillData.items[0].filter?.FindPossible(targets, new(player, skill.skillData, default));
        player.ActivateSkillElement(skill.values.slotIndex, 0, targets.Count == 0 ? default : Pick(targets).position);
    }

    private float Draw() => (float)chance.NextDouble();

    private T Pick<T>(IReadOnlyList<T> from) => from[chance.Next(from.Count)];
}
