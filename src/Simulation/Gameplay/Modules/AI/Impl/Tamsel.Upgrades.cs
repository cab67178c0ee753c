/*
 * Picks one building step for each own building after a decision that sent no units. A step that
 * can't start yet leaves its cost in needUnitsToUpgrade, which Decide clears beforehand and
 * FindInNeed reads at the next decision to choose where to send help.
 */
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>What to build.</summary>
public sealed partial class Tamsel
{
    private void TryToUpgrade(PointInfo point)
    {
        // Leaving here keeps the cleared 0, so the building can still be a sender if it lacks no
        // defenders.
        if (HasNotClosedGroupFrom(point)) return;
        var forges = player.buildings.GetBuildingsCount(PointInfo.Type.Smithy);
        if ((point.type == PointInfo.Type.Smithy && forges >= 2) || (point.type == PointInfo.Type.Tower && point.level >= 1))
            Build(point, Action.ConvertToHouse);
        else if (point.type == PointInfo.Type.House && forges == 0 && player.buildings.GetBuildingsCount(PointInfo.Type.House) >= 2
            && player.values.army.currentUnitsCount >= 0.85f * player.army.GetUnitsMaxCount()) Build(point, Action.ConvertToSmithy);
        else Build(point, Action.UpgradeToNextLevel);
    }

    /// <summary>Or remembers how many units that takes.</summary>
    private void Build(PointInfo point, Action action)
    {
        if (point.upgradeData.upgrading || player.buildings.FindUpgrade(point, action) is not { } building) return;
        // Stores the whole cost, not the shortfall: at cost 20 and no lacking defenders,
        // FindInNeed asks for 40 units.
        if (point.upgradeRules.CanUpgradeTo(building)) AI6Shared.InvokeConvert(point, action);
        else if (point.upgradeRules.IsWithinLimit(building, player))
            needUnitsToUpgrade[point.index] = building.GetBuildingCost(point);
    }
}
