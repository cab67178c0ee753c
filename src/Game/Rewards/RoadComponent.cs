using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Rewards side by side along a bar that shows how far the player has come. What is reached can be taken.</summary>
public sealed class RoadComponent : WindowComponent
{
    public const float UsualReward = 60;

    private const float BarHeight = 20;

    private readonly ProgressComponent bar = new();
    private readonly ListComponent list;

    public RoadComponent(float rewardSize = UsualReward)
    {
        list = new() { template = () => new RoadStepComponent(rewardSize) };
        Add(bar.Height(BarHeight).Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Start).Margin((0, (rewardSize - BarHeight) / 2, 0, 0)));
        Add(list);
    }

    /// <param name="steps">Each wants more than the one before.</param>
    /// <param name="reached">How much the player has.</param>
    /// <param name="start">How much they had where this road begins.</param>
    public void SetInfo(Step[] steps, int reached, int start = 0)
    {
        list.layout = new GridLayout(0, 0, steps.Length);
        list.Fill<RoadStepComponent>(steps.Length, (step, index) => step.SetInfo(steps[index], reached));
        bar.AnimateTo(GetPlace([start, .. steps.Select(step => step.goal)], reached));
    }

    /// <summary>How far along the bar the player has come. Each step stands in the middle of its part.</summary>
    /// <param name="goals">The first is the start.</param>
    private static float GetPlace(int[] goals, int reached)
    {
        var passed = goals.Count(goal => goal <= reached);
        if (passed == goals.Length) return 1;
        if (passed == 0) return 0;
        var share = (reached - goals[passed - 1]) / (float)(goals[passed] - goals[passed - 1]);
        return (passed == 1 ? share / 2 : passed - 1.5f + share) / (goals.Length - 1);
    }

    /// <param name="goal">How much it takes.</param>
    /// <param name="rewards">The first lies on the road, others below it.</param>
    public readonly record struct Step(int goal, params Reward[] rewards);

    /// <param name="onTake">Hears the part from which the reward flies.</param>
    /// <param name="isLocked">Only for those who have bought something first.</param>
    public readonly record struct Reward(CargoTO? cargo, bool isTaken, Action<WindowComponent> onTake, bool isLocked = false);
}
