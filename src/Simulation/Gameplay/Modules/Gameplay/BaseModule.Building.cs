/*
 * Decides which building stands at a point, and keeps the values that depend on it in step. Init
 * fills them for the start of the match, and LateInit adds the weapon level afterwards. Later
 * changes, including those after a new owner, go through SetBuildingInfo, which updates the type
 * and tells the smithies and the effects on the point. In a game mode with its own building, that
 * building takes precedence over the requested one.
 */
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Which building stands here.</summary>
public sealed partial class BaseModule
{
    internal void Init(MapPointsModule.PointInfo record, Player owner)
    {
        ref var values = ref this.values;
        values.owner = values.oldOwner = owner.index;
        values.valueVisualDivider = values.personalDefenceValue = values.flyingTowerDefenseCoefficient = 1;
        values.dominationTimer = battle.parameters.common.dominationTimeout;
        // Seeded from the index, so each point draws its own repeatable sequence; point 0 gets
        // seed 1.
        values.randomGenerator = new(point.index + 1);
        values.building = FindStartBuilding(record, owner);
        values.type = point.parameters.type;
        var start = record.GetValuesByComplexity(battle.setup.matchingParameters.aiComplexity);
        (values.value, values.maxValueNeutral) = point.modeType switch
        {
            PointInfo.Type.KingOfTheHill => (start.startKingOfTheHillValue, start.maxKingOfTheHillValue),
            PointInfo.Type.Domination => (start.startDominationValue, start.maxDominationValue),
            _ => (start.startValue, start.maxValueNeutral),
        };
    }

    /// <summary>All buildings stand, and the players have counted their forges.</summary>
    internal void LateInit() => values.weapon = point.owner.values.smithies.currentWeaponLevel;

    /// <summary>A building that changes hands becomes what the new owner's people build in its place.</summary>
    public override void OnOwnerChanged(Player oldOwner, Player newOwner)
    {
        values.fireTimer = 0;
        values.dominationTimer = battle.parameters.common.dominationTimeout;
        SetBuildingInfo(newOwner.buildings.Find(values.type, point.level));
    }

    /// <summary>Puts another building in place at once.</summary>
    /// <param name="building">0 when the owner's people have none of the kind: then the old one stays.</param>
    public void SetBuildingInfo(int building)
    {
        // This comes before the check for 0, so a mode building is placed even if the caller found
        // none.
        if (FindModeBuilding(point.owner) is not 0 and var special) building = special;
        var oldBuilding = values.building;
        if (building == 0 || building == oldBuilding) return;
        // Both infos are taken before values.building is overwritten, because the smithies and
        // effects below need the old one too.
        var (oldInfo, newInfo) = (point.buildingInfo, battle.buildings[building]!);
        values.building = building;
        SetType(newInfo.parameters!.type);
        point.owner.smithies.OnPointDeactivated(oldInfo);
        point.owner.smithies.OnPointActivated(newInfo);
        foreach (var effect in point.modificators) effect.OnBuildingInfoChanged(point, oldInfo, newInfo);
    }

    /// <summary>
    /// Effects are told while values.type still holds the old type; the tower module is told once
    /// the new one is set.
    /// </summary>
    private void SetType(PointInfo.Type type)
    {
        var oldType = values.type;
        if (type == oldType) return;
        foreach (var effect in point.modificators) effect.OnTypeChanged(point, oldType, type);
        values.type = type;
        point.towerModule.OnTypeChanged();
    }

    /// <summary>
    /// Tries the mode building, then the owner's own, then the neutral player's, and throws if all
    /// three lookups give 0.
    /// </summary>
    private int FindStartBuilding(MapPointsModule.PointInfo record, Player owner)
    {
        if (FindModeBuilding(owner) is not 0 and var special) return special;
        if (owner.buildings.Find(record.startType, record.startLevel) is not 0 and var own) return own;
        return battle.players.neutral.buildings.Find(record.startType, record.startLevel) is not 0 and var neutral ? neutral
            : throw new InvalidOperationException($"Nobody can build what stands at point {point.index}: {record.startType}");
    }

    /// <summary>
    /// Gives 0 without a game mode, or if the owner has no level 1 building for it.
    /// </summary>
    private int FindModeBuilding(Player owner)
        => point.modeType == PointInfo.Type.None ? 0 : owner.buildings.Find(point.modeType, 1);
}
