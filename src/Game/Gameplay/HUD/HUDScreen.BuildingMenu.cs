using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

// Each person can have the menu of one building open.
public sealed partial class HUDScreen
{
    public PointInfo? FindPointWithMenu(Player actor) => FindOpenMenu(actor)?.selectedPoint;

    /// <summary>Opens the menu of the player's building, or closes it.</summary>
    public void OnTogglePoint(Player actor, PointInfo point)
    {
        if (!TryToHideBuildingMenu(actor) && HasMenu(actor, point)) menus.Find(menu => menu.owner == actor)?.ShowBuildings(point);
    }

    /// <summary>A menu in which a lesson waits for the player's choice stays open.</summary>
    /// <returns>Whether a menu was open. Then the press that closes it does nothing else.</returns>
    public bool TryToHideBuildingMenu(Player actor)
    {
        if (FindOpenMenu(actor) is not { } open) return false;
        if (!IsAwaited(open)) open.Close();
        return true;
    }

    private bool IsAwaited(BuildingMenuComponent menu) => gameplay.battle.tutorials.values.awaitedUpgrade != PointInfo.Type.None && menu.hasChoice;

    private BuildingMenuComponent? FindOpenMenu(Player actor) => menus.Find(menu => menu.owner == actor && menu.isVisible);

    /// <summary>What a skill has changed for a while has none until it is again what it was.</summary>
    internal static bool HasMenu(Player actor, PointInfo point) => IsForBuilders(actor, point) && !point.isHoldingBuilders;

    /// <summary>Special buildings stay what they are: their records name nothing that they could become.</summary>
    internal static bool IsForBuilders(Player actor, PointInfo point)
        => point.owner == actor && point.HasAllowFlag(PointInfo.AllowType.ShowUpgradeMenu)
        && point.parameters.upgrades is { Length: > 0 };
}
