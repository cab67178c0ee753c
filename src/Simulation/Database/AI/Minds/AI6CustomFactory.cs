using VL2.Gameplay;
using VL2.Gameplay.Modules.AI.Impl.AI6;

namespace VL2.Database;

/// <summary>Creates special parts of the AI. Where a method returns null, the usual part is used.</summary>
public abstract class AI6CustomFactory : DataAsset
{
    public virtual AI6Ranker? CreateRanker(AI6ComplexityInfo difficulty, AI6MapState mapState) => null;

    public virtual AI6Worker? CreateWorker(AI6 ai, AI6ComplexityInfo difficulty, Player player, AI6MapState mapState) => null;
}
