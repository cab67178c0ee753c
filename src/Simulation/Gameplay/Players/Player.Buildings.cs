using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

public sealed partial class Player
{
    /// <summary>The building where the player last did something, or -1.</summary>
    public int lastActionBuildingId => throw new NotImplementedException();

    public void AddLastActionBuilding(int pointIndex) => throw new NotImplementedException();

    public void RemoveLastActionBuilding(int pointIndex) => throw new NotImplementedException();

    /// <summary>The number of the race's building, or 0 when it has none of that kind.</summary>
    public int FindBuilding(PointInfo.Type type, int level) => battle.buildings.Find(race, type, level);

    public BuildingInfo? GetBuildingInfo(PointInfo.Type type, int level) => battle.buildings[FindBuilding(type, level)];

    public int GetPointsCount(PointInfo? exclude = null) => throw new NotImplementedException();
}
