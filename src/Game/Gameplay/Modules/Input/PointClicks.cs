using KX;
using KX.Engine;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>What follows when the player clicks on buildings, or taps on them: once, or twice in a row.</summary>
public sealed class PointClicks(PlayerInput person)
{
    public const string KnowsDoubleClickKey = "Battle.KnowsDoubleClick";

    /// <summary>Seconds between the clicks of a double one, as everywhere. The first click doesn't wait for the second.</summary>
    private const double DoubleClickTime = 0.5;

    /// <summary>Seconds between both clicks of somebody who is just learning it, and up to which they hear that they were too slow.</summary>
    private const double LearningTime = 1, HesitationTime = 3;

    private PointInfo? last;
    private double lastTime;

    private bool isLearning => person.player.battle.tutorials.finger?.task == FingerTask.Upgrade;

    /// <summary>
    /// The shortest time that can lie between two things that a hand has done. They are heard of only with the next frame, and on a slow machine that
    /// makes a quick hand look slow.
    /// </summary>
    internal static double FindPause(double from, double to) => to - from - Frame.UnscaledDeltaTime;

    /// <returns>Whether the click was the second one of a double click.</returns>
    public bool Click(PointInfo? point, double doubleClickTime = DoubleClickTime)
    {
        var pause = point != null && point == last ? FindPause(lastTime, Frame.RealTime) : double.PositiveInfinity;
        var isDoubleClick = pause <= (isLearning ? LearningTime : doubleClickTime);
        (last, lastTime) = (isDoubleClick ? null : point, Frame.RealTime);
        if (point == null) return false;
        if (point.Obeys(person.player)) person.selection.points.RemoveAll(other => other != point);
        if (isDoubleClick) Upgrade(point);
        else if (!point.Obeys(person.player)) person.orders.Refuse(point, "Order|HowToSend");
        else if (isLearning && pause <= HesitationTime) person.orders.Refuse(point, "Order|Faster");
        return isDoubleClick;
    }

    /// <summary>
    /// Enlarges a building after a double click. Many hands click twice out of habit, so the first time on this device it only tells what that costs,
    /// unless the menu has just shown it.
    /// </summary>
    private void Upgrade(PointInfo point)
    {
        const InputAction next = InputAction.UpgradeToNextLevel;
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
