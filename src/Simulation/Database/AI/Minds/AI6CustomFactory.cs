using VL2.Gameplay;
using VL2.Gameplay.Modules.AI.Impl.AI6;

namespace VL2.Database;

/// <summary>Gives an opponent a mind made for one map. What it leaves out is as in all matches of the same kind.</summary>
public abstract class AI6CustomFactory : DataAsset
{
    public virtual AI6Ranker? CreateRanker(AI6ComplexityInfo difficulty, AI6MapState mapState) => null;

    public virtual AI6Worker? CreateWorker(AI6 ai, AI6ComplexityInfo difficulty, Player player, AI6MapState mapState) => null;
}
