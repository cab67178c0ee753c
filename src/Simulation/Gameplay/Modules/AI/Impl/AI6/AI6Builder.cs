using VL2.Database;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;
using Order = VL2.Database.Input.Action;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Builds what there are enough free units for.</summary>
internal sealed class AI6Builder(AI6ComplexityInfo difficulty, Player player, AI6FreeUnits freeUnits)
{
    public bool TryUpgrade(in Rank rank) => TryBuild(rank, Order.UpgradeToNextLevel);

    public bool TryConvert(in Rank rank) => difficulty.allowConvert && TryBuild(rank, rank.type switch
    {
        RankType.ConvertToHouse => Order.ConvertToHouse,
        RankType.ConvertToSmithy => Order.ConvertToSmithy,
        _ => Order.ConvertToTower,
    });

    private bool TryBuild(in Rank rank, Order order)
    {
        if (freeUnits[rank.point] < rank.need
            || !rank.point.upgradeRules.CanUpgradeTo(player.buildings.FindUpgrade(rank.point, order))) return false;
        AI6Shared.InvokeConvert(rank.point, order);
        return true;
    }
}
