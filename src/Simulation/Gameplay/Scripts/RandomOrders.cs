using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Scripts;

/// <summary>
/// Orders without sense for all sides, to see what a match does under fire: units go from anywhere to anywhere, and buildings
/// become others. The same seed gives the same orders in the same match.
/// </summary>
public sealed class RandomOrders(Battle battle, long seed)
{
    private const float OrdersPerTick = 0.05f;
    private const float ShareOfUpgrades = 0.2f;
    private static readonly Action[] upgrades = [Action.UpgradeToNextLevel, Action.UpgradeToNextLevel, Action.ConvertToHouse, Action.ConvertToTower, Action.ConvertToSmithy];

    private readonly List<PointInfo> chosen = [];
    private RandomGenerator chance = new(seed);

    /// <summary>To be called before each tick.</summary>
    public void GiveOrders()
    {
        foreach (var player in battle.players.players)
            if (Draw() < OrdersPerTick) GiveOrder(player);
    }

    private void GiveOrder(Player player)
    {
        var points = battle.gameplay.points;
        var target = points[Pick(points.Count)];
        var (part, isUpgrade) = (Draw(), Draw() < ShareOfUpgrades);
        chosen.Clear();
        foreach (var point in points)
            if (point.owner == player && Draw() < 0.5f) chosen.Add(point);
        if (isUpgrade) player.UpgradeBuildings(chosen, upgrades[Pick(upgrades.Length)]);
        else player.MoveUnits(chosen, target, part);
    }

    private float Draw() => Modules.Random.Draw(ref chance);

    private int Pick(int count) => Modules.Random.Between(0, count, Draw());
}
