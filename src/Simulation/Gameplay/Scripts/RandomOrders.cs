using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Scripts;

/// <summary>
/// Orders without sense, to see what a match does under fire: units go from anywhere to anywhere, buildings become others, and
/// skills hit anybody. The same seed gives the same orders in the same match.
/// </summary>
/// <param name="isLed">Whose orders they are; by default those of all sides.</param>
public sealed class RandomOrders(Battle battle, long seed, Predicate<Player>? isLed = null)
{
    private const float OrdersPerTick = 0.05f;
    private const float ShareOfUpgrades = 0.3f;
    private const float ShareOfSkills = 0.2f;

    /// <summary>Many skills are for nobody else.</summary>
    private const float ShareOfOwnTargets = 0.5f;

    /// <summary>Armies need many houses.</summary>
    private static readonly Action[] upgrades =
    [
        Action.UpgradeToNextLevel, Action.UpgradeToNextLevel, Action.ConvertToHouse, Action.ConvertToHouse, Action.ConvertToHouse,
        Action.ConvertToTower, Action.ConvertToSmithy,
    ];

    private readonly List<PointInfo> own = [];
    private readonly List<int> slots = [];
    private RandomGenerator chance = new(seed);

    /// <summary>Plays the match until it is decided, but not for more than so many ticks.</summary>
    public void Play(long mostTicks)
    {
        for (; mostTicks > 0 && !battle.isOver; mostTicks--)
        {
            GiveOrders();
            battle.AdvanceTick();
        }
    }

    /// <summary>To be called before each tick.</summary>
    public void GiveOrders()
    {
        foreach (var player in battle.players.players)
            if (isLed?.Invoke(player) != false && Draw() < OrdersPerTick) GiveOrder(player);
    }

    private void GiveOrder(Player player)
    {
        own.Clear();
        foreach (var point in battle.gameplay.points)
            if (point.owner == player) own.Add(point);
        if (own.Count == 0) return;
        if (Draw() < ShareOfSkills) CastSkill(player);
        else if (Draw() < ShareOfUpgrades) player.UpgradeBuildings([Pick(own)], Pick(upgrades));
        else player.MoveUnits([Pick(own), Pick(own)], Pick(battle.gameplay.points), Draw());
    }

    private void CastSkill(Player player)
    {
        slots.Clear();
        foreach (var skill in battle.skills.items)
            if (skill.owner == player) slots.Add(skill.values.slotIndex);
        var target = Pick(Draw() < ShareOfOwnTargets ? own : battle.gameplay.points);
        if (slots.Count > 0) player.ActivateSkillElement(Pick(slots), 0, target.position);
    }

    private float Draw() => (float)chance.NextDouble();

    private T Pick<T>(IReadOnlyList<T> from) => from[chance.Next(from.Count)];
}
