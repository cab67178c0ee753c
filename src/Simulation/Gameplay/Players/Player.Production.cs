using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>The size of the army, its limit, and how fast buildings work for the player.</summary>
public sealed partial class Player
{
    public event Action<Player>? onUnitsChanged;
    public event Action<Player>? onUnitsMaxChanged;

    /// <summary>How fast buildings make units: slower the nearer the army is to its limit.</summary>
    public float GetIncreaseRate()
    {
        if (info.isNeutral) return 1;
        ref var values = ref this.values;
        var fullness = values.currentUnitsCount / GetUnitsMaxCount();
        var rate = fullness >= 1 ? 0 : fullness >= 0.75f ? 0.5f : fullness >= 0.5f ? 0.75f : 1;
        return rate * values.passiveSkills.buildingSpeedProduction * values.pointsProductionSpeedCoefficient;
    }

    /// <summary>Doubles that skills have made don't take anybody's place.</summary>
    public float GetUnitsMaxCount()
        => battle.parameters.buildings.productionLimitMultiplier * values.currentUnitsMaxCount + values.currentClonedUnitsCount;

    /// <summary>So many units fit into a building of the player.</summary>
    public int GetRoom(BuildingParametersInfo building) => (int)MathF.Round(values.passiveSkills.buildingVillageCapacity * building.maxValue);

    public void RecalculateUnitsMaxCount()
    {
        var sum = 0;
        foreach (var point in battle.gameplay.points)
            if (point.owner == this && battle.multiscreen.IsPointInsideScreen(this, point)) sum += point.baseModule.maxValue;
        if (sum == values.currentUnitsMaxCount) return;
        values.currentUnitsMaxCount = sum;
        RecalculateCoefficients();
        onUnitsMaxChanged?.Invoke(this);
    }

    public void AddUnits(int count)
    {
        values.currentUnitsCount = int.Max(0, values.currentUnitsCount + count);
        RecalculateCoefficients();
        onUnitsChanged?.Invoke(this);
    }

    public void SubtractUnits(int count) => AddUnits(-count);

    /// <summary>How much longer than usual a building takes to become another.</summary>
    public float GetUpgradeTimeCoefficient(PointInfo from, BuildingInfo toInfo)
        => info.isNeutral ? 1 : customRules.GetUpgradeTimeCoefficient(values.pointsUpgradeCoefficient, from, toInfo);

    /// <summary>The same by the hero's passive skills.</summary>
    public float GetBuildingTimeCoefficient(BuildingInfo from, BuildingInfo to) => from.parameters!.type == to.parameters!.type
        ? values.passiveSkills.buildingSpeedUpgrade
        : values.passiveSkills.buildingSpeedConvert;
}
