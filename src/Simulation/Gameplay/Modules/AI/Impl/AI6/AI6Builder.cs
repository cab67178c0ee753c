/*
 * Turns a ranked action into an upgrade or conversion order, provided the building has enough free
 * units and its upgrade rules accept what the order leads to.
 */
using VL2.Database;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Builds what there are enough free units for.</summary>
internal sealed class AI6Builder(AI6ComplexityInfo difficulty, Player player, AI6FreeUnits freeUnits)
{
    public bool TryUpgrade(in Rank rank) => TryBuild(rank, InputAction.UpgradeToNextLevel);

    /// <summary>
    /// Any rank type besides house and smithy falls through to a tower, so pass only conversion
    /// ranks.
    /// </summary>
    public bool TryConvert(in Rank rank) => difficulty.allowConvert && TryBuild(rank, rank.type switch
    {
        RankType.ConvertToHouse => InputAction.ConvertToHouse,
        RankType.ConvertToSmithy => InputAction.ConvertToSmithy,
        _ => InputAction.ConvertToTower,
    });

    private bool TryBuild(in Rank rank, InputAction order)
    {
        // Having exactly the needed units suffices: 10 free units meet a need of 10.
        if (freeUnits[rank.point] < rank.need
            || !rank.point.upgradeRules.CanUpgradeTo(player.buildings.FindUpgrade(rank.point, order))) return false;
        AI6Shared.InvokeConvert(rank.point, order);
        return true;
    }
}
