using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Measures how often the people in a match do something.</summary>
public sealed class AI6ActionDetector
{
    private const float updatePeriod = 15;

    private readonly Battle battle;

    /// <summary>
    /// What people have done within this period, by player, tick and building. So each action counts once, however often late commands let it
    /// happen again.
    /// </summary>
    private readonly List<(int player, long tick, int building)> actions = [];
    private long periodStart;
    private float timeSinceLastUpdate;
    private float lastAverageActionTime;

    public AI6ActionDetector(Battle battle)
    {
        this.battle = battle;
        battle.units.onSendGroup += OnSendGroup;
        battle.gameplay.onPointUpgradeEnd += OnPointUpgradeEnd;
    }

    /// <summary>The seconds from one action to the next of whoever is the busiest; 0 while nobody does anything.</summary>
    public float currentAverageActionTime { get; private set; }

    public void Update(float elapsed)
    {
        timeSinceLastUpdate += elapsed;
        if (timeSinceLastUpdate < updatePeriod) return;
        timeSinceLastUpdate = 0;
        var most = actions.CountBy(action => action.player).Select(count => count.Value).DefaultIfEmpty().Max();
        var time = most > 0 ? updatePeriod / most : 0;
        currentAverageActionTime = time > 0 && lastAverageActionTime > 0 ? (time + lastAverageActionTime) / 2 : time;
        lastAverageActionTime = time;
        actions.Clear();
        periodStart = battle.tick;
    }

    private void OnSendGroup(UnitGroup group) => OnAction(group.owner, group.fromPoint);

    private void OnPointUpgradeEnd(PointInfo point, bool interrupted)
    {
        if (!interrupted) OnAction(point.owner, point);
    }

    private void OnAction(Player player, PointInfo point)
    {
        var action = (player.index, battle.tick, point.index);
        if (!player.isBot && !player.info.isNeutral && battle.tick >= periodStart && !actions.Contains(action))
            actions.Add(action);
    }
}
