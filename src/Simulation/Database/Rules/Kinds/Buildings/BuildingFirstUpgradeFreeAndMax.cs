using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The first building of a kind that the player turns into another costs nobody, and that is at a high level at once.</summary>
public sealed class BuildingFirstUpgradeFreeAndMax : CustomRule
{
    public PointInfo.Type buildingType;

    /// <summary>The level that it gets; 0 for the highest.</summary>
    public int maxValue;

    public override int GetBuildingCost(int cost, Player owner, BuildingInfo from, BuildingInfo to)
        => IsFirst(owner, from.parameters!.type, to) ? 0 : cost;

    public override BuildingInfo OnUpgrade(BuildingInfo building, Player newOwner, PointInfo point)
    {
        if (!IsFirst(newOwner, point.type, building)) return building;
        newOwner.values.convertedTypes |= point.type;
        var type = building.parameters!.type;
        return newOwner.buildings.GetBuildingInfo(type, maxValue < 1 ? newOwner.buildings.GetMaxBuildingLevel(type) : maxValue)!;
    }

    private bool IsFirst(Player owner, PointInfo.Type from, BuildingInfo to)
        => from == buildingType && to.parameters!.type != from && (owner.values.convertedTypes & from) == 0;
}
