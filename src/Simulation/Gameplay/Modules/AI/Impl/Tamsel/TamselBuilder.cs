using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>Chooses what to build, and builds it when there are enough units.</summary>
/// <param name="needUnitsToUpgrade">For each own building, how many units it lacks.</param>
internal sealed class TamselBuilder(Tamsel ai, int[] needUnitsToUpgrade)
{
    private const int MostForges = 1;

    /// <summary>A forge takes this many houses, and this part of the largest army that the player can have.</summary>
    private const int HousesForForge = 2;
    private const float ArmyForForge = 0.85f;

    private readonly Player player = ai.player;

    public void TryToUpgrade(PointInfo point)
    {
        if (!ai.HasNotClosedGroupFrom(point)) Build(point, Choose(point));
    }

    private InputAction Choose(PointInfo point)
    {
        var forges = player.buildings.GetBuildingsCount(PointInfo.Type.Smithy);
        return point.type switch
        {
            PointInfo.Type.Smithy when forges > MostForges => InputAction.ConvertToHouse,
            PointInfo.Type.Tower when point.level >= 1 => InputAction.ConvertToHouse,
            PointInfo.Type.House when forges == 0 && CanAffordForge() => InputAction.ConvertToSmithy,
            _ => InputAction.UpgradeToNextLevel,
        };
    }

    private bool CanAffordForge() => player.buildings.GetBuildingsCount(PointInfo.Type.House) >= HousesForForge
        && player.values.army.currentUnitsCount >= ArmyForForge * player.army.GetUnitsMaxCount();

    /// <summary>Builds, or remembers how many units that takes.</summary>
    private void Build(PointInfo point, InputAction action)
    {
        if (point.upgradeData.upgrading || player.buildings.FindUpgrade(point, action) is not { } building) return;
        if (point.upgradeRules.CanUpgradeTo(building)) AI6Shared.InvokeConvert(point, action);
        else if (point.upgradeRules.IsWithinLimit(building, player))
            needUnitsToUpgrade[point.index] = building.GetBuildingCost(point);
    }
}
