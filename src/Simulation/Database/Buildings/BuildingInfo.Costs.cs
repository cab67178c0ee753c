using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database;

public sealed partial class BuildingInfo
{
    /// <summary>The units that it costs the owner of a building to turn it into this one.</summary>
    public int GetBuildingCost(PointInfo point)
    {
        var owner = point.owner;
        ref var skills = ref owner.values.passiveSkills;
        var factor = point.type == parameters!.type ? skills.buildingCostUpgrade : skills.buildingCostConvert;
        return owner.customRules.GetBuildingCost((int)MathF.Round(parameters.cost.value * factor), point.buildingInfo, this);
    }

    /// <summary>Whether the player may have one more of its kind.</summary>
    public bool CanBuildMaxCount(Player player)
        => parameters!.maxCount < 0 || player.buildings.CountPlanned(parameters.type) < parameters.maxCount;

    /// <summary>In seconds.</summary>
    public float GetBuildingTime(Player owner, BuildingInfo fromBuildingInfo)
        => parameters!.buildingTime * owner.buildings.GetBuildingTimeCoefficient(fromBuildingInfo, this);
}
