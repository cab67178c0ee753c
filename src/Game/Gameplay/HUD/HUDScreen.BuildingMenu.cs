using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

// The menu of one building.
public sealed partial class HUDScreen
{
    /// <summary>The building whose menu is open.</summary>
    public PointInfo? pointWithMenu => buildingMenu is { isVisible: true } ? buildingMenu.selectedPoint : null;

    /// <summary>Opens the menu of the player's building, or closes it.</summary>
    public void OnTogglePoint(Player actor, PointInfo point)
    {
        if (!TryToHideBuildingMenu(actor) && HasMenu(actor, point)) buildingMenu?.ShowBuildings(actor, point);
    }

    /// <returns>Whether a menu was open. Then the press that closes it does nothing else.</returns>
    public bool TryToHideBuildingMenu(Player actor)
    {
        if (buildingMenu is not { isVisible: true } || buildingMenu.owner != actor) return false;
        buildingMenu.Close();
        return true;
    }

    /// <summary>Special buildings stay what they are.</summary>
    private static bool HasMenu(Player actor, PointInfo point) => point.owner == actor && point.HasAllowFlag(PointInfo.AllowType.ShowUpgradeMenu)
        && point.type is PointInfo.Type.House or PointInfo.Type.Tower or PointInfo.Type.Smithy;
}
