using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

public sealed partial class Player
{
    public event Action<float>? onPointsChangedEvent;

    /// <summary>The building where the player last did something, or -1.</summary>
    public int lastActionBuildingId
    {
        get
        {
            var (last, building) = (0, -1);
            for (var i = 0; i < battle.currentState.points.count; i++)
                if (LastActionAt(i) > last) (last, building) = (LastActionAt(i), i);
            return building;
        }
    }

    public void AddLastActionBuilding(int pointIndex) => LastActionAt(pointIndex) = ++values.actionsCount;

    public void RemoveLastActionBuilding(int pointIndex) => LastActionAt(pointIndex) = 0;

    /// <summary>The number of the race's building, or 0 when it has none of that kind.</summary>
    public int FindBuilding(PointInfo.Type type, int level) => battle.buildings.Find(race, type, level);

    public BuildingInfo? GetBuildingInfo(PointInfo.Type type, int level) => battle.buildings[FindBuilding(type, level)];

    public int GetMaxBuildingLevel(PointInfo.Type type) => battle.buildings.GetMaxLevel(race, type);

    /// <summary>Finds all that the player can turn a building into, whatever it costs.</summary>
    public void GetBuildingsList(BuildingInfo forBuilding, List<BuildingInfo> outputList)
    {
        var upgrades = forBuilding.parameters!.GetUpgrades(heroInfo);
        outputList.Clear();
        outputList.AddRange((race.buildings ?? []).Where(building => upgrades.Contains(building.parameters!)));
    }

    public int GetBuildingsCount(PointInfo.Type type)
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (point.baseModule.values.owner == index && point.type == type) count++;
        return count;
    }

    /// <summary>The same with those that builders are still at work on.</summary>
    public int CountPlannedBuildings(PointInfo.Type type)
    {
        var count = GetBuildingsCount(type);
        foreach (var point in battle.gameplay.points)
        {
            ref var work = ref point.baseModule.values.upgradeData;
            if (!work.upgrading || work.upgradeResultOwner != index || (point.owner == this && point.type == type)) continue;
            if (battle.buildings[work.upgradeResult]!.parameters!.type == type) count++;
        }
        return count;
    }

    public int GetPointsCount(PointInfo? exclude = null)
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (point.baseModule.values.owner == index && point != exclude) count++;
        return count;
    }

    /// <summary>Tells those who watch.</summary>
    public void UpdatePointsCount() => onPointsChangedEvent?.Invoke(GetPointsCount());

    private ref int LastActionAt(int pointIndex)
        => ref battle.currentState.lastActions[pointIndex * battle.currentState.players.count + index];
}
