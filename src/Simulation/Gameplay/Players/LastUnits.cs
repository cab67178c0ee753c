using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>Whether a player still has anybody to fight with, and where.</summary>
internal sealed class LastUnits(Player player)
{
    private readonly Battle battle = player.battle;

    /// <summary>
    /// Whether the player has units in buildings, or will have some soon, from a building that makes units or that somebody has only borrowed.
    /// </summary>
    public bool HasAnyBuildingUnit()
    {
        foreach (var point in battle.gameplay.points)
            if (point.owner == player && (point.garrison.value >= 1 || MakesUnits(point))
                && battle.multiscreen.IsPointInsideScreen(player, point)) return true;
        foreach (var possession in battle.skills.FindEffects<PointsPossession.Modificator>())
            if (possession.IsHolding(player)) return true;
        return false;
    }

    public bool HasAnyGroupUnit()
    {
        foreach (var group in battle.units.groups)
            if (group.owner == player && group.values.count > group.values.deadCount) return true;
        return false;
    }

    public bool HasAnySoulUnit()
    {
        foreach (var slot in battle.currentState.souls.In(battle.currentState.lists.value.souls))
            if (battle.currentState.souls[slot].targetOwner == player.index) return true;
        return false;
    }

    private bool MakesUnits(PointInfo point)
    {
        ref var upgrade = ref point.upgradeData;
        return point.parameters.increaseTime > 0
            || (upgrade.upgrading && battle.buildings[upgrade.upgradeResult]!.parameters!.increaseTime > 0)
            || point.GetFirstOrDefaultModificator<PointsCastBuilding.Modificator>()?.IsSourceVillage(point) == true;
    }
}
