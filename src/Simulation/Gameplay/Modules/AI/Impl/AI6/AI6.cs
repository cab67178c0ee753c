using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>A computer player that ranks all possible actions and does the best one for which it has enough units.</summary>
public sealed class AI6 : AIBase
{
    private readonly AI6ComplexityInfo difficulty;
    private readonly AI6ActionDetector actionDetector;
    private readonly AI6Ranker ranker;
    private readonly AI6Worker worker;
    private readonly AI6Surrender surrender;

    public AI6(Module module, Player player, AI6ComplexityInfo difficulty) : base(module, player)
    {
        this.difficulty = difficulty;
        actionDetector = new(battle);
        surrender = new(this, difficulty.defeatConditions);
        timeout = module.GetRandom(1, 3);
        var mind = difficulty.customAI ?? battle.mapHeader.players?.ElementAtOrDefault(player.index).customAI;
        ranker = mind?.CreateRanker(difficulty, mapState) ?? CreateRanker();
        worker = mind?.CreateWorker(this, difficulty, player, mapState) ?? CreateWorker();
    }

    public override bool Update(float deltaTime)
    {
        if (!base.Update(deltaTime)) return false;
        actionDetector.Update(deltaTime);
        worker.Update(deltaTime);
        if (isTimeToDecide)
        {
            ranker.Update(player);
            worker.Action(ranker);
        }
        surrender.CheckDefeat(deltaTime);
        return true;
    }

    /// <summary>All ranked actions, best first, followed by the buildings where units could gather.</summary>
    public override IEnumerable<string> DescribePlans() => ranker.attackRanks.Concat(ranker.defenseRanks)
        .Select(rank => $"{rank.type} {rank.point.index}\trank {MathF.Round(rank.rank)}\tneeds {rank.need}");

    protected override float CalculateTimeout()
    {
        var shared = difficulty.shared;
        var pace = actionDetector.currentAverageActionTime;
        return shared.ignoreAverageActionTime || pace == 0
            ? (shared.minDelay + shared.maxDelay) / 2
            : float.Clamp(pace, shared.minDelay, shared.maxDelay);
    }

    private AI6Ranker CreateRanker()
        => battle.HasWinMode(ModType.Domination) ? new AI6DominationRanker(difficulty, mapState)
        : battle.HasWinMode(ModType.KingOfTheHill) ? new AI6KingOfTheHillRanker(difficulty, mapState)
        : new AI6Ranker(difficulty, mapState);

    private AI6Worker CreateWorker()
        => battle.HasWinMode(ModType.Domination) ? new AI6DominationWorker(this, difficulty, player, mapState)
        : battle.HasWinMode(ModType.KingOfTheHill) ? new AI6KingOfTheHillWorker(this, difficulty, player, mapState)
        : new AI6Worker(this, difficulty, player, mapState);
}

/// <summary>Measures how often the human players in a match act.</summary>
public sealed class AI6ActionDetector
{
    private const float updatePeriod = 15;

    private readonly Battle battle;

    /// <summary>The actions of human players in the current period. An action isn't added again when its tick is simulated again.</summary>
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

    /// <summary>The average number of seconds between two actions of the most active human player; 0 if no human player has acted recently.</summary>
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

/// <summary>Makes a computer player surrender under the conditions of its difficulty.</summary>
internal sealed class AI6Surrender(AI6 ai, AI6DefeatConditions[] defeatConditions)
{
    /// <summary>The seconds since each condition was last checked.</summary>
    private readonly float[] timersToCheckDefeat = new float[defeatConditions.Length];

    /// <summary>
    /// Whether an army of the player from outside the map is still to come or on its way. Until the last one has fought, the player doesn't give up.
    /// </summary>
    private bool hasArmyOutside => ai.player.battle.environment.outmapUnits is var outside
        && (outside.HasArmiesToCome(ai.player) || outside.HasArmyOnItsWay(ai.player));

    public void CheckDefeat(float deltaTime)
    {
        if (hasArmyOutside) return;
        for (var i = 0; i < timersToCheckDefeat.Length; i++)
        {
            var defeat = defeatConditions[i];
            timersToCheckDefeat[i] += deltaTime;
            if (timersToCheckDefeat[i] < defeat.timeToCheck) continue;
            timersToCheckDefeat[i] = 0;
            if (!defeat.IsReached(ai.player) || AISurrender.WillGetBuildingBack(ai.player)) continue;
            if (ai.module.GetRandom(0, 100) < defeat.chance) ai.player.Surrender();
        }
    }
}
