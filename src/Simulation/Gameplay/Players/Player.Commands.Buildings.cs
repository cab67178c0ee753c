using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay;

public sealed partial class Player
{
    /// <summary>Turns buildings into the next level, into others, or into a gift for an ally.</summary>
    /// <returns>Whether an order was given: none of the buildings may be able to.</returns>
    public bool UpgradeBuildings(IEnumerable<PointInfo> points, Action upgradeAction)
    {
        List<int> pointIdx = [.. points.Where(point => CanBecome(point, upgradeAction)).Select(point => point.index)];
        if (pointIdx.Count == 0) return false;
        RPC(nameof(UpgradeBuildings_RPC), pointIdx, (byte)upgradeAction);
        return true;
    }

    internal void UpgradeBuildings_RPC(List<int> pointIdx, byte upgradeAction)
    {
        var action = (Action)upgradeAction;
        if ((action == Action.COOPGift ? FindGiftReceiver() : this) is not { } newOwner) return;
        foreach (var pointIndex in pointIdx)
            if (FindOwnPoint(pointIndex) is { } point) point.baseModule.UpgradeTo(FindUpgrade(point, action), newOwner);
    }

    private bool CanBecome(PointInfo point, Action action)
        => point.owner == this && !point.baseModule.values.upgradeData.upgrading && FindUpgrade(point, action) != null;

    /// <summary>What the player's building would become; none where that isn't allowed, whatever it costs.</summary>
    public BuildingInfo? FindUpgrade(PointInfo point, Action action) => action switch
    {
        Action.UpgradeToNextLevel => point.parameters.GetUpgrade(heroInfo) is { } next ? FindAllowed(point, next.type, next.level) : null,
        Action.ConvertToHouse => FindConversion(point, PointInfo.Type.House),
        Action.ConvertToTower => FindConversion(point, PointInfo.Type.Tower),
        Action.ConvertToSmithy => FindConversion(point, PointInfo.Type.Smithy),
        Action.COOPGift => FindGiftReceiver()?.GetBuildingInfo(PointInfo.Type.House, 1),
        _ => null,
    };

    private BuildingInfo? FindConversion(PointInfo point, PointInfo.Type type) => point.type == type ? null : FindAllowed(point, type, 1);

    private BuildingInfo? FindAllowed(PointInfo point, PointInfo.Type type, int level)
        => GetBuildingInfo(type, level) is { } building && point.baseModule.IsAllowed(building) ? building : null;

    private Player? FindGiftReceiver() => battle.parameters.common.mode == Mode.COOP ? battle.players.GetFirstAlly(this) : null;
}
