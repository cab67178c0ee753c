using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>The player's buildings, and those that the player can build.</summary>
public sealed class PlayerBuildings(Player player)
{
    private readonly Battle battle = player.battle;

    public event Action<float>? onPointsChangedEvent;

    /// <summary>The index of the building that the player has last gained or defended, or -1.</summary>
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

    public void AddLastActionBuilding(int pointIndex) => LastActionAt(pointIndex) = ++player.values.actionsCount;

    public void RemoveLastActionBuilding(int pointIndex) => LastActionAt(pointIndex) = 0;

    /// <summary>
    /// The id of the building of the player's race with this type and the nearest existing level; 0 if the race has no building of this type.
    /// </summary>
    public int Find(PointInfo.Type type, int level) => battle.buildings.Find(player.race, type, level);

    public BuildingInfo? GetBuildingInfo(PointInfo.Type type, int level) => battle.buildings[Find(type, level)];

    public int GetMaxBuildingLevel(PointInfo.Type type) => battle.buildings.GetMaxLevel(player.race, type);

    /// <summary>The building that results from an action, or null if the action isn't allowed. The cost isn't checked.</summary>
    public BuildingInfo? FindUpgrade(PointInfo point, InputAction action) => action switch
    {
        InputAction.UpgradeToNextLevel => point.parameters.GetUpgrade(player.heroInfo) is { } next ? FindAllowed(point, next.type, next.level) : null,
        InputAction.ConvertToHouse => FindConversion(point, PointInfo.Type.House),
        InputAction.ConvertToTower => FindConversion(point, PointInfo.Type.Tower),
        InputAction.ConvertToSmithy => FindConversion(point, PointInfo.Type.Smithy),
        InputAction.COOPGift when point.parameters.upgrades is { Length: > 0 }
            => player.FindGiftReceiver()?.buildings.GetBuildingInfo(PointInfo.Type.House, 1),
        _ => null,
    };

    /// <summary>The player's village with the highest level; null if the player has no village.</summary>
    public PointInfo? FindMain()
    {
        PointInfo? main = null;
        foreach (var point in battle.gameplay.points)
        {
            if (point.owner != player || point.type != PointInfo.Type.House) continue;
            if (main == null || point.parameters.level > main.parameters.level) main = point;
        }
        return main;
    }

    public int GetBuildingsCount(PointInfo.Type type)
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (point.owner == player && point.type == type) count++;
        return count;
    }

    /// <summary>Counts the player's buildings of some types, without disabled ones.</summary>
    public int CountWorking(PointInfo.Type types)
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (point.owner == player && (types & point.type) != 0 && !point.shutdown.isDisabled) count++;
        return count;
    }

    /// <summary>Counts the player's buildings of a type, including those under construction.</summary>
    public int CountPlanned(PointInfo.Type type)
    {
        var count = GetBuildingsCount(type);
        foreach (var point in battle.gameplay.points)
        {
            ref var work = ref point.upgradeData;
            if (!work.upgrading || work.upgradeResultOwner != player.index || (point.owner == player && point.type == type))
                continue;
            if (battle.buildings[work.upgradeResult]!.parameters!.type == type) count++;
        }
        return count;
    }

    public int GetPointsCount(PointInfo? exclude = null)
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (point.owner == player && point != exclude) count++;
        return count;
    }

    /// <summary>Whether another player temporarily holds a building of this player.</summary>
    public bool HasPossessedBuilding()
    {
        foreach (var possession in battle.skills.FindEffects<PointsPossession.Modificator>())
            if (possession.IsHolding(player)) return true;
        return false;
    }

    /// <summary>Notifies listeners of the number of the player's buildings.</summary>
    public void UpdatePointsCount() => onPointsChangedEvent?.Invoke(GetPointsCount());

    /// <summary>The maximum garrison of a building that belongs to the player.</summary>
    public int GetRoom(BuildingParametersInfo building)
        => (int)MathF.Round(player.values.passiveSkills.buildingVillageCapacity * building.maxValue);

    /// <summary>The factor by which the player's special rules change the duration of an upgrade or conversion.</summary>
    public float GetUpgradeTimeCoefficient(PointInfo from, BuildingInfo toInfo) => player.info.isNeutral
        ? 1
        : player.customRules.buildings.GetUpgradeTimeCoefficient(player.values.strength.pointsUpgradeCoefficient, from, toInfo);

    /// <summary>The factor by which the player's passive skills change the duration of an upgrade or conversion.</summary>
    public float GetBuildingTimeCoefficient(BuildingInfo from, BuildingInfo to) => from.parameters!.type == to.parameters!.type
        ? player.values.passiveSkills.buildingSpeedUpgrade
        : player.values.passiveSkills.buildingSpeedConvert;

    /// <summary>Whether the player's special rules forbid an action. No other conditions are checked.</summary>
    public bool IsAgainstRules(PointInfo point, InputAction action) => action switch
    {
        InputAction.UpgradeToNextLevel => !player.customRules.buildings.CanUpgrade(point),
        InputAction.ConvertToHouse => !player.customRules.buildings.CanConvert(point, PointInfo.Type.House),
        InputAction.ConvertToTower => !player.customRules.buildings.CanConvert(point, PointInfo.Type.Tower),
        InputAction.ConvertToSmithy => !player.customRules.buildings.CanConvert(point, PointInfo.Type.Smithy),
        _ => false,
    };

    private BuildingInfo? FindConversion(PointInfo point, PointInfo.Type type)
        => point.type == type ? null : FindAllowed(point, type, 1);

    private BuildingInfo? FindAllowed(PointInfo point, PointInfo.Type type, int level)
        => GetBuildingInfo(type, level) is { } building && point.upgradeRules.IsAllowed(building) ? building : null;

    private ref int LastActionAt(int pointIndex)
        => ref battle.currentState.lastActions[pointIndex * battle.currentState.players.count + player.index];
}
