using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Measures how often the people in a match do something.</summary>
public sealed class AI6ActionDetector
{
    private const float updatePeriod = 15;

    /// <summary>By the index of the player, within this period.</summary>
    private readonly int[] actionCounts;
    private float timeSinceLastUpdate;
    private float lastAverageActionTime;

    public AI6ActionDetector(Battle battle)
    {
        actionCounts = new int[battle.players.allPlayers.Length];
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
        var most = actionCounts.Max();
        var time = most > 0 ? updatePeriod / most : 0;
        currentAverageActionTime = time > 0 && lastAverageActionTime > 0 ? (time + lastAverageActionTime) / 2 : time;
        lastAverageActionTime = time;
        Array.Clear(actionCounts);
    }

    private void OnSendGroup(UnitGroup group) => OnAction(group.owner);

    private void OnPointUpgradeEnd(PointInfo point, bool interrupted)
    {
        if (!interrupted) OnAction(point.owner);
    }

    private void OnAction(Player player)
    {
        if (!player.isBot && !player.info.isNeutral) actionCounts[player.index]++;
    }
}
