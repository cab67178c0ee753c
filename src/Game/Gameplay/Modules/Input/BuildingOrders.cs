using KX.Content;
using VL2.Database;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.DestructibleObjects;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Gives orders to buildings, or explains why an order isn't possible.</summary>
public sealed class BuildingOrders(PlayerInput playerInput)
{
    /// <summary>The text for an action that special rules forbid to the player.</summary>
    public static readonly LocalizationKey AgainstRules = "Order|AgainstRules";

    /// <summary>The text for a building whose upgrades a skill prevents.</summary>
    private static readonly LocalizationKey BuildersWait = "Order|BuildersWait";

    private readonly Player player = playerInput.player;

    internal SeparateOrders separate { get; } = new(playerInput.player);

    /// <summary>Whether an order from a building can reach the target. Soldiers need an open road, but some skills that replace them don't.</summary>
    internal static bool CanReach(Player player, PointInfo from, PointInfo target)
        => from.garrison.FindReplacement(target, player) != null || from.garrison.HasWayTo(target);

    /// <summary>Sends units to the target from every selected building that can send them there. If none can, explains why.</summary>
    internal void Send(PointInfo target)
    {
        var selected = playerInput.selection.points;
        if (selected is [var only] && only == target) return;
        var joined = selected.FindAll(point => CanReach(player, point, target));
        var wanted = joined.FindAll(point => player.battle.tutorials.Allows(player, point.index, target.index));
        var allowed = wanted.FindAll(point => player.customRules.army.CanMoveUnits(point, target));
        var ready = allowed.FindAll(point => point.canSend);
        var welcome = ready.FindAll(point => point.garrison.CanSendTo(target, player.CountToSend(point, playerInput.share.percent), player));
        if (player.battle.status == Battle.Status.WaitingForGameStart) ShowRefusal(target, "Order|NotStarted");
        else if (!player.values.enableUnitsMoving || player.battle.session.isOffline) ShowRefusal(target, "Order|NotNow");
        else if (selected.Count == 0) ShowRefusal(target, "Order|NothingSelected");
        else if (joined.Count == 0 && FindWall(selected, target) is { } wall) ShowRefusal(wall);
        else if (joined.Count == 0) ShowRefusal(target, "Order|NoWay");
        else if (wanted.Count == 0) ShowRefusal(target, "Order|LessonFirst");
        else if (allowed.Count == 0) ShowRefusal(target, "Order|NotNow");
        else if (ready.Count == 0) ShowRefusal(joined[0], joined[0].isLocked ? "Order|Locked" : "Order|NobodyHome");
        else if (welcome.Count == 0) ShowRefusal(target, ready.TrueForAll(point => point.isLocked) ? "Order|Locked" : "Order|Barred");
        else if (!player.battle.tutorials.AllowsOrderTo(player, welcome.Count)) ShowRefusal(target, "Order|LessonFirst");
        else if (player.MoveUnits(welcome, target, playerInput.share.percent))
        {
            CloseMenu();
            CompletedBeginnerTasks.RecordShare(playerInput.share.percent);
            playerInput.gamepadExperience.NoteSent();
            separate.Note(welcome, target);
            playerInput.root.orders.ShowSent(playerInput, welcome, target);
            ReportStaying(selected.FindAll(point => point != target && !joined.Contains(point)), target);
        }
    }

    /// <summary>Explains what opens the wall at which the player points.</summary>
    internal void ExplainWall()
    {
        if (new BlockingWalls(playerInput.root).FindAt(playerInput.pointer) is { } wall) ShowRefusal(wall);
    }

    /// <summary>Opens the menu of a building, or closes the menu that the player has open.</summary>
    internal void OpenMenu(PointInfo point)
    {
        if (player.battle.status == Battle.Status.WaitingForGameStart) ShowRefusal(point, "Order|NotStarted");
        else if (playerInput.pointWithMenu == null && BuildingMenus.IsForBuilders(player, point) && point.isHoldingBuilders)
            ShowRefusal(point, BuildersWait);
        else playerInput.root.hud?.OnTogglePoint(player, point);
        playerInput.selection.borrowed = point;
    }

    /// <summary>Starts the upgrade or conversion in all of the given buildings where it is possible.</summary>
    internal void Upgrade(List<PointInfo> points, InputAction action)
    {
        var ready = points.FindAll(point => FindObstacle(player, point, action) == null);
        if (ready.Count > 0)
        {
            player.UpgradeBuildings(ready, action);
            CloseMenu();
        }
        else if (points.Count == 0) playerInput.skills.ShowRefusal(player.values.dead ? "Order|NotNow" : "Order|NothingSelected");
        else if (FindObstacle(player, points[0], action) is var (reason, value)) ShowRefusal(points[0], reason, value);
    }

    /// <summary>Why the player can't upgrade or convert a building now, with the number for the text; null if they can.</summary>
    public static (LocalizationKey reason, int value)? FindObstacle(Player player, PointInfo point, InputAction action)
    {
        if (point.battle.status == Battle.Status.WaitingForGameStart) return ("Order|NotStarted", 0);
        if (point.battle.session.isOffline) return ("Order|NotNow", 0);
        if (point.owner != player) return ("Order|NotYours", 0);
        if (point.isHoldingBuilders) return (BuildersWait, 0);
        if (point.upgradeData.upgrading) return ("Order|BuildersAtWork", 0);
        if (action == InputAction.UpgradeToNextLevel && point.parameters.GetUpgrade(player.heroInfo) == null) return ("Order|HighestLevel", 0);
        if (player.buildings.FindUpgrade(point, action) is not { } next)
            return (player.buildings.IsAgainstRules(point, action) ? AgainstRules : "Order|NotAllowed", 0);
        if (!point.battle.tutorials.AllowsToBuild(player, next.parameters!.type)) return ("Order|LessonFirst", 0);
        if (!point.upgradeRules.IsWithinLimit(next, player)) return ("Order|Enough", 0);
        var cost = GetCost(next, point, action);
        return point.garrison.value < cost ? ("Order|TooFewUnits", cost) : null;
    }

    public static int GetCost(BuildingInfo next, PointInfo point, InputAction action)
        => action == InputAction.COOPGift ? next.GetBuildingGiftCost(point) : next.GetBuildingCost(point);

    internal void ShowRefusal(PointInfo point, LocalizationKey reason, int value = 0)
        => playerInput.ShowRefusal(playerInput.root.camera.WorldToScreen(point.position), reason, value);

    /// <summary>Closes the building menu after an order, so that the player sees the land again.</summary>
    private void CloseMenu() => playerInput.root.hud?.TryToHideBuildingMenu(player);

    /// <summary>Tells the player that some of the selected buildings can't reach the target, because this is easy to miss.</summary>
    private void ReportStaying(List<PointInfo> staying, PointInfo target)
    {
        if (staying.Count == 0) return;
        playerInput.root.orders.ShowStaying(playerInput, staying);
        ShowRefusal(target, staying.Count == 1 ? "Order|OneStays" : "Order|SomeStay", staying.Count);
    }

    private void ShowRefusal(DestructibleObjectInfo wall)
        => playerInput.ShowRefusal(playerInput.root.camera.WorldToScreen(wall.info.position),
            new BlockingWalls(playerInput.root).DescribeOpening(wall));

    /// <summary>A wall that blocks the road from one of the buildings to the target, or null.</summary>
    private static DestructibleObjectInfo? FindWall(List<PointInfo> from, PointInfo target)
    {
        foreach (var point in from)
            if (point.battle.routes.Find(point, target, out _) is { } route && point.battle.walls.FindBlocker(route) is { } wall) return wall;
        return null;
    }
}
