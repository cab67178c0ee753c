using KX;
using KX.Engine;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Handles single and double clicks or taps on buildings.</summary>
public sealed class PointClicks(PlayerInput person)
{
    public const string KnowsDoubleClickKey = "Battle.KnowsDoubleClick";

    /// <summary>
    /// Seconds that may usually pass between the two clicks of a double click. The first click takes effect without waiting for the second.
    /// </summary>
    private const double DoubleClickTime = 0.5;

    /// <summary>
    /// While a lesson teaches double clicks: the longest pause between the two clicks, and the longest pause after which a message asks the player to
    /// be faster. In seconds.
    /// </summary>
    private const double LearningTime = 1, HesitationTime = 3;

    private PointInfo? last;
    private double lastTime;

    private bool isLearning => person.player.battle.tutorials.finger?.task == FingerTask.Upgrade;

    /// <summary>
    /// The shortest time that can have passed between two events. Events are only noticed in the next frame. Without this correction, quick clicks
    /// would look slow on a slow machine.
    /// </summary>
    internal static double FindPause(double from, double to) => to - from - Frame.UnscaledDeltaTime;

    /// <returns>Whether this was the second click of a double click.</returns>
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
    /// Upgrades a building after a double click. Players who may not know this yet only see a message with the price, because many double-click out
    /// of habit.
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
