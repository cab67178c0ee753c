/*
 * Hands a building to another player and joins caves into a group. SetOwner changes the stored
 * owner first and only then calls OnOwnerChanged, so modules and effects that read the building's
 * owner there already get the new player. SetCave copies garrison and owner into the group.
 */
namespace VL2.Gameplay.Modules.Gameplay;

public sealed partial class PointInfo
{
    /// <summary>Hands the building over, for whatever reason.</summary>
    public void SetOwner(Player player)
    {
        ref var baseValues = ref baseModule.values;
        if (baseValues.owner == player.index) return;
        var oldOwner = owner;
        player.buildings.AddLastActionBuilding(index);
        baseValues.oldOwner = oldOwner.index;
        baseValues.owner = player.index;
        // Taken from the new owner, so the old owner's weapon level doesn't stay with the
        // building.
        baseValues.weapon = player.values.smithies.currentWeaponLevel;
        if (cave != null) cave.values.owner = player.index;
        OnOwnerChanged(oldOwner, player);
        oldOwner.buildings.RemoveLastActionBuilding(index);
    }

    /// <summary>Joins the building to others. All bring the same garrison; should they differ, the last one counts.</summary>
    internal void SetCave(CaveGroup group)
    {
        group.values.value = baseModule.value;
        group.values.owner = baseModule.values.owner;
        cave = group;
    }

    private void OnOwnerChanged(Player oldOwner, Player newOwner)
    {
        baseModule.OnOwnerChanged(oldOwner, newOwner);
        houseModule.OnOwnerChanged(oldOwner, newOwner);
        towerModule.OnOwnerChanged(oldOwner, newOwner);
        battle.environment.OnOwnerChanged(this, oldOwner, newOwner);
        foreach (var effect in modificators) effect.OnOwnerChanged(this, oldOwner, newOwner);
        // Both players need this, since one has lost a building and the other has gained it.
        oldOwner.army.RecalculateUnitsMaxCount();
        newOwner.army.RecalculateUnitsMaxCount();
    }
}
