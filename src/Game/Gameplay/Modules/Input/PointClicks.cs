using KX;
using KX.Engine;
using VL2.Gameplay.Modules.Gameplay;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Modules.Input;

/// <summary>What follows when the player clicks on buildings, or taps on them: once, or twice in a row.</summary>
public sealed class PointClicks(PlayerInput person)
{
    public const string KnowsDoubleClickKey = "Battle.KnowsDoubleClick";

    /// <summary>As everywhere. The first click doesn't wait for the second.</summary>
    private const double DoubleClickTime = 0.5;

    private PointInfo? last;
    private double lastTime;

    /// <returns>Whether it was the second click of a double one.</returns>
    public bool Click(PointInfo? point, double doubleClickTime = DoubleClickTime)
    {
        var isDoubleClick = point != null && point == last && Frame.RealTime - lastTime <= doubleClickTime;
        (last, lastTime) = (isDoubleClick ? null : point, Frame.RealTime);
        if (point == null) return false;
        person.selection.points.RemoveAll(other => other != point);
        if (isDoubleClick) Upgrade(point);
        else if (!point.Obeys(person.player)) person.orders.Refuse(point, "Order|HowToSend");
        return isDoubleClick;
    }

    /// <summary>
    /// Many hands click twice out of habit. So the first time on this device it only tells what it costs, unless the menu has just shown that.
    /// </summary>
    private void Upgrade(PointInfo point)
    {
        const Action next = Action.UpgradeToNextLevel;
        var isKnown = person.pointWithMenu == point || PlayerPrefs.GetBool(KnowsDoubleClickKey, false);
        if (isKnown || PointOrders.FindObstacle(person.player, point, next) != null)
        {
            person.orders.Upgrade([point], next);
            person.selection.borrowed = point;
            return;
        }
        PlayerPrefs.SetBool(KnowsDoubleClickKey, true);
        person.orders.Refuse(point, "Order|DoubleClick", person.player.buildings.FindUpgrade(point, next)!.GetBuildingCost(point));
    }
}
