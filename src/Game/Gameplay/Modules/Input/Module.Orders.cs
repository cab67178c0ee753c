using KX;
using KX.Content;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Modules.Input;

// Orders. One that can't be carried out tells the player why.
public sealed partial class Module
{
    public const string KnowsDoubleClickKey = "Battle.KnowsDoubleClick";

    private readonly ShareHabit shareHabit = new();

    /// <summary>Sends units from all selected buildings.</summary>
    internal void Send(Player actor, PointInfo target)
    {
        var selected = GetSelectedPoints(actor);
        if (selected is [var only] && only == target) return;
        var joined = selected.FindAll(point => point.garrison.HasWayTo(target));
        var ready = joined.FindAll(point => point.canSend);
        if (battle.status == Battle.Status.WaitingForGameStart) Refuse(target, "Order|NotStarted");
        else if (!actor.values.enableUnitsMoving) Refuse(target, "Order|NotNow");
        else if (selected.Count == 0) Refuse(target, "Order|NothingSelected");
        else if (joined.Count == 0) Refuse(target, "Order|NoWay");
        else if (ready.Count == 0) Refuse(joined[0], joined[0].isLocked ? "Order|Locked" : "Order|NobodyHome");
        else if (actor.MoveUnits(ready, target, GetPercent(actor)))
        {
            if (canChoosePercent) shareHabit.OnSent(GetPercent(actor));
            root.orders.ShowSent(actor, ready, target);
        }
    }

    /// <summary>Lets the player choose what a building becomes.</summary>
    internal void OpenMenu(Player actor, PointInfo point)
    {
        if (battle.status == Battle.Status.WaitingForGameStart) Refuse(point, "Order|NotStarted");
        else root.hud?.OnTogglePoint(actor, point);
        borrowed = point;
    }

    /// <summary>Turns those of the buildings that can into something better.</summary>
    internal void Upgrade(Player actor, List<PointInfo> points, Action action)
    {
        var ready = points.FindAll(point => FindObstacle(actor, point, action) == null);
        if (ready.Count > 0) actor.UpgradeBuildings(ready, action);
        else if (points.Count > 0 && FindObstacle(actor, points[0], action) is var (reason, value)) Refuse(points[0], reason, value);
    }

    /// <summary>
    /// Many hands click twice out of habit. So the first time on this device it only tells what it costs, unless the menu has just shown that.
    /// </summary>
    private void UpgradeByDoubleClick(Player actor, PointInfo point)
    {
        const Action next = Action.UpgradeToNextLevel;
        var isKnown = root.hud?.pointWithMenu == point || PlayerPrefs.GetBool(KnowsDoubleClickKey, false);
        if (isKnown || FindObstacle(actor, point, next) != null)
        {
            Upgrade(actor, [point], next);
            return;
        }
        PlayerPrefs.SetBool(KnowsDoubleClickKey, true);
        Refuse(point, "Order|DoubleClick", actor.buildings.FindUpgrade(point, next)!.GetBuildingCost(point));
    }

    /// <summary>Why the player can't turn a building into another now, with the number that the reason names. Nothing if they can.</summary>
    internal static (LocalizationKey reason, int value)? FindObstacle(Player actor, PointInfo point, Action action)
    {
        if (point.battle.status == Battle.Status.WaitingForGameStart) return ("Order|NotStarted", 0);
        if (point.owner != actor) return ("Order|NotYours", 0);
        if (point.upgradeData.upgrading) return ("Order|BuildersAtWork", 0);
        if (action == Action.UpgradeToNextLevel && point.parameters.GetUpgrade(actor.heroInfo) == null) return ("Order|HighestLevel", 0);
        if (actor.buildings.FindUpgrade(point, action) is not { } next) return ("Order|NotAllowed", 0);
        if (!point.upgradeRules.IsWithinLimit(next, actor)) return ("Order|Enough", 0);
        var cost = next.GetBuildingCost(point);
        return point.garrison.value < cost ? ("Order|TooFewUnits", cost) : null;
    }

    private void Refuse(PointInfo point, LocalizationKey reason, int value = 0)
    {
        Sound.Play(Theme.deniedSound);
        root.orders.ShowRefusal(root.camera.WorldToScreen(point.position), Localization.Get(reason, value));
    }
}
