using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The current building and its owner.</summary>
public sealed class BaseModule(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.baseValues;

    /// <summary>Replaces the building with the equivalent one of the new owner's race.</summary>
    public override void OnOwnerChanged(Player oldOwner, Player newOwner) => SetLevel(point.level);

    public void SetLevel(int level) => SetBuildingInfo(point.owner.buildings.Find(values.type, level));

    /// <summary>Replaces the building at once.</summary>
    /// <param name="building">The id of the new building, or 0 if the owner's race has none of this type.</param>
    public void SetBuildingInfo(int building)
    {
        if (battle.buildings.FindModeBuilding(point.owner.race, point.modeType) is not 0 and var goal) building = goal;
        var oldBuilding = values.building;
        if (building == 0 || building == oldBuilding) return;
        var (oldInfo, newInfo) = (point.buildingInfo, battle.buildings[building]!);
        values.building = building;
        SetType(newInfo.parameters!.type);
        point.owner.smithies.OnPointDeactivated(oldInfo);
        point.owner.smithies.OnPointActivated(newInfo);
        foreach (var effect in point.modificators) effect.OnBuildingInfoChanged(point, oldInfo, newInfo);
    }

    internal void Init(MapPointsModule.PointInfo record, Player owner)
    {
        values.owner = values.oldOwner = owner.index;
        values.building = battle.buildings.FindFirst(record, battle.parameters.common.winMode, owner.race, battle.players.neutral.race);
        values.type = point.parameters.type;
    }

    private void SetType(PointInfo.Type type)
    {
        var oldType = values.type;
        if (type == oldType) return;
        foreach (var effect in point.modificators) effect.OnTypeChanged(point, oldType, type);
        values.type = type;
        point.towerModule.OnTypeChanged();
    }

    public struct Values
    {
        public PointInfo.Type type;

        /// <summary>The id in the <see cref="BuildingCatalog"/>.</summary>
        public int building;

        /// <summary>The index of the owner.</summary>
        public int owner;
        public int oldOwner;
    }
}
