using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database;

/// <summary>A kind of building at one of its levels.</summary>
public sealed class BuildingInfo : DatabaseItem<BuildingInfo>
{
    public BuildingParametersInfo? parameters;

    /// <summary>How many units the owner of a building pays to turn it into this one.</summary>
    public int GetBuildingCost(PointInfo point)
    {
        var owner = point.owner;
        ref var skills = ref owner.values.passiveSkills;
        var factor = point.type == parameters!.type ? skills.buildingCostUpgrade : skills.buildingCostConvert;
        var cost = PointsFastConvert.FindAt(point)?.modifyBuildingCost ?? MathF.Round(parameters.cost.value * factor);
        return owner.customRules.buildings.GetBuildingCost((int)cost, point.buildingInfo, this);
    }

    /// <summary>How many units the owner of a building pays to turn it into this one and give it to an ally.</summary>
    public int GetBuildingGiftCost(PointInfo point) => (int?)PointsFastConvert.FindAt(point)?.giftCost ?? parameters!.costGift;

    /// <summary>Whether the player may own another building of this kind.</summary>
    public bool CanBuildMaxCount(Player player)
        => parameters!.maxCount < 0 || player.buildings.CountPlanned(parameters.type) < parameters.maxCount;

    /// <summary>In seconds.</summary>
    public float GetBuildingTime(PointInfo point) => (int?)PointsFastConvert.FindAt(point)?.modifyBuildingDuration
        ?? parameters!.buildingTime * point.owner.buildings.GetBuildingTimeCoefficient(point.buildingInfo, this);
}
