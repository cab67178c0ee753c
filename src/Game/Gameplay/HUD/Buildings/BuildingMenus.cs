using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>The building menus, one for each player at this machine.</summary>
internal sealed class BuildingMenus(HUDScreen hud)
{
    private readonly List<BuildingMenuComponent> menus = [];

    /// <summary>Whether the player can use the menu of this building now. Some skills prevent upgrades, and with them the menu.</summary>
    public static bool HasMenu(Player actor, PointInfo point) => IsForBuilders(actor, point) && !point.isHoldingBuilders;

    /// <summary>Whether this is a building of the player that can generally be upgraded or converted.</summary>
    public static bool IsForBuilders(Player actor, PointInfo point)
        => point.owner == actor && point.HasAllowFlag(PointInfo.AllowType.ShowUpgradeMenu)
        && point.parameters.upgrades is { Length: > 0 };

    public void Add(BuildingMenuComponent menu) => menus.Add(menu);

    /// <summary>The building whose menu the player has opened; null if there is none.</summary>
    public PointInfo? FindPoint(Player actor) => FindOpen(actor)?.selectedPoint;

    /// <summary>Opens the menu of a building, or closes the menu that the player already has open.</summary>
    public void Toggle(Player actor, PointInfo point)
    {
        if (!TryToHide(actor) && HasMenu(actor, point)) menus.Find(menu => menu.owner == actor)?.ShowBuildings(point);
    }

    /// <returns>Whether a menu was open. It stays open if a lesson waits for the player's choice in it.</returns>
    public bool TryToHide(Player actor)
    {
        if (FindOpen(actor) is not { } open) return false;
        if (!IsAwaited(open)) open.Close();
        return true;
    }

    /// <returns>Whether a menu was closed.</returns>
    public bool Close(Player actor)
    {
        if (FindOpen(actor) is not { } open || IsAwaited(open)) return false;
        open.Close();
        return true;
    }

    private BuildingMenuComponent? FindOpen(Player actor) => menus.Find(menu => menu.owner == actor && menu.isVisible);

    private bool IsAwaited(BuildingMenuComponent menu)
        => hud.gameplay.battle.tutorials.values.awaitedUpgrade != PointInfo.Type.None && menu.hasChoice;
}
