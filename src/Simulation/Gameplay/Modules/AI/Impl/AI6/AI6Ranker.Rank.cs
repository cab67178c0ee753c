using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

public partial class AI6Ranker
{
    /// <summary>Something that can be done at a building.</summary>
    /// <param name="rank">The higher the better.</param>
    /// <param name="need">How many units it takes.</param>
    /// <param name="spare">How many of these units the action can do without.</param>
    public readonly record struct Rank(RankType type, PointInfo point, float rank, int need, int spare = 0);

    public enum RankType
    {
        Defense,
        Upgrade,
        Relocation,
        Attack,
        ConvertToHouse,
        ConvertToSmithy,
        ConvertToTower,
    }
}
