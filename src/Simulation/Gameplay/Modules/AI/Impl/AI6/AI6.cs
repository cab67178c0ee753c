using VL2.Database;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>
/// Ranks everything that it could do at each building, and does the best that it can afford. It is as quick as the people in the
/// match, within the limits of its difficulty.
/// </summary>
public sealed class AI6 : AIBase
{
    private readonly AI6ComplexityInfo difficulty;
    private readonly AI6ActionDetector actionDetector;
    private readonly AI6Ranker ranker;
    private readonly AI6Worker worker;
    private readonly AI6DefeatCheck defeatCheck;

    public AI6(Module module, Player player, AI6ComplexityInfo difficulty) : base(module, player)
    {
        this.difficulty = difficulty;
        actionDetector = new(battle);
        defeatCheck = new(this, difficulty.defeatConditions);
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
        defeatCheck.CheckDefeat(deltaTime);
        return true;
    }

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
