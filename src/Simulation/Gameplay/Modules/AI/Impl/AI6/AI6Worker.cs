using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Turns ranks into orders. At one decision it does something, and at the next it moves its units to the front.</summary>
public partial class AI6Worker(AI6 ai, AI6ComplexityInfo difficulty, Player player, AI6MapState mapState)
{
    protected readonly Player player = player;
    protected readonly AI6MapState mapState = mapState;

    private bool attackStrategy;

    private ref readonly BotOrders orders => ref player.values.orders;

    private AI6SharedComplexityInfo shared => difficulty.shared;

    private List<PointInfo> points => player.battle.gameplay.points;

    /// <returns>Whether there was something to do.</returns>
    public bool Action(AI6Ranker ranker)
    {
        if (LeaveInTime()) return true;
        var totalFreeUnits = CalculateFreeUnits(ranker);
        attackStrategy = !attackStrategy;
        if (!attackStrategy) return TryRelocation(ranker.defenseRanks, totalFreeUnits);
        foreach (var rank in ranker.attackRanks)
            if (rank.need >= 1 && TryAction(rank)) return true;
        return false;
    }

    private bool TryAction(in Rank rank) => rank.type switch
    {
        RankType.Defense or RankType.Attack => TryAttackOrDefend(rank),
        RankType.Upgrade => TryUpgrade(rank),
        _ => TryConvert(rank),
    };
}
