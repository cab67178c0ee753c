using KX;
using KX.Engine;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Handles single and double clicks or taps on buildings.</summary>
public sealed class BuildingClicks(PlayerInput playerInput)
{
    public const string KnowsDoubleClickKey = "Battle.KnowsDoubleClick";

    /// <summary>
    /// Seconds that may usually pass between the two clicks of a double click. The first click takes effect without waiting for the second.
    /// </summary>
    private const double DoubleClickTime = 0.5;

    /// <summary>
    /// The limits for the pause between two clicks while a lesson teaches double clicks, in seconds. Up to the first limit, they are a double click.
    /// Up to the second, a message asks the player to be faster.
    /// </summary>
    private const double LearningTime = 1, HesitationTime = 3;

    private PointInfo? last;
    private double lastTime;

    private bool isLearning => playerInput.player.battle.tutorials.finger?.task == FingerTask.Upgrade;

    /// <summary>
    /// The shortest time that can have passed between two events. The measured time can be a frame too long, because events are only noticed in the
    /// next frame. On a slow machine, quick clicks would otherwise look slow.
    /// </summary>
    internal static double FindPause(double from, double to) => to - from - Frame.UnscaledDeltaTime;

    /// <returns>Whether this was the second click of a double click.</returns>
    public bool Click(PointInfo? point, double doubleClickTime = DoubleClickTime)
    {
        var pause = point != null && point == last ? FindPause(lastTime, Frame.RealTime) : double.PositiveInfinity;
        var isDoubleClick = pause <= (isLearning ? LearningTime : doubleClickTime);
        (last, lastTime) = (isDoubleClick ? null : point, Frame.RealTime);
        if (point == null) return false;
        if (point.Obeys(playerInput.player)) playerInput.selection.points.RemoveAll(other => other != point);
        if (isDoubleClick) Upgrade(point);
        else if (!point.Obeys(playerInput.player)) playerInput.orders.ShowRefusal(point, "Order|HowToSend");
        else if (isLearning && pause <= HesitationTime) playerInput.orders.ShowRefusal(point, "Order|Faster");
        return isDoubleClick;
    }

    /// <summary>
    /// Upgrades a building after a double click. Players who haven't learned this yet first see only a message with the price, because many
    /// double-click out of habit.
    /// </summary>
    private void Upgrade(PointInfo point)
    {
        const InputAction next = InputAction.UpgradeToNextLevel;
        var isKnown = playerInput.pointWithMenu == point || PlayerPrefs.GetBool(KnowsDoubleClickKey, false);
        if (isKnown || BuildingOrders.FindObstacle(playerInput.player, point, next) != null)
        {
            playerInput.orders.Upgrade([point], next);
            playerInput.selection.borrowed = point;
            return;
        }
        PlayerPrefs.SetBool(KnowsDoubleClickKey, true);
        playerInput.orders.ShowRefusal(point, "Order|DoubleClick", playerInput.player.buildings.FindUpgrade(point, next)!.GetBuildingCost(point));
    }
}
