using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database;

/// <summary>One level of one kind of building.</summary>
public sealed class BuildingInfo : DatabaseItem<BuildingInfo>
{
    public BuildingParametersInfo? parameters;

    /// <summary>The units that it costs the owner of a building to turn it into this one.</summary>
    public int GetBuildingCost(PointInfo point)
    {
        var owner = point.owner;
        ref var skills = ref owner.values.passiveSkills;
        var factor = point.type == parameters!.type ? skills.buildingCostUpgrade : skills.buildingCostConvert;
        var cost = PointsFastConvert.FindAt(point)?.modifyBuildingCost ?? MathF.Round(parameters.cost.value * factor);
        return owner.customRules.buildings.GetBuildingCost((int)cost, point.buildingInfo, this);
    }

    /// <summary>The units that the owner of a building pays to turn it into this one and give it to an ally.</summary>
    public int GetBuildingGiftCost(PointInfo point) => (int?)PointsFastConvert.FindAt(point)?.giftCost ?? parameters!.costGift;

    /// <summary>Whether the player may have one more of its kind.</summary>
    public bool CanBuildMaxCount(Player player)
        => parameters!.maxCount < 0 || player.buildings.CountPlanned(parameters.type) < parameters.maxCount;

    /// <summary>In seconds.</summary>
    public float GetBuildingTime(PointInfo point) => (int?)PointsFastConvert.FindAt(point)?.modifyBuildingDuration
        ?? parameters!.buildingTime * point.owner.buildings.GetBuildingTimeCoefficient(point.buildingInfo, this);
}
