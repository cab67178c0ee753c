using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Rewards side by side along a bar that shows how far the player has come. What is reached can be taken.</summary>
public sealed class RoadComponent : WindowComponent
{
    private const float BarHeight = 20;

    private readonly ProgressComponent bar = new();
    private readonly ListComponent list = new() { template = () => new RoadStepComponent() };

    public RoadComponent()
    {
        Add(bar.Height(BarHeight).Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Start).Margin((0, (RoadStepComponent.RewardSize - BarHeight) / 2, 0, 0)));
        Add(list);
    }

    /// <param name="steps">Each wants more than the one before.</param>
    /// <param name="reached">How much the player has.</param>
    public void SetInfo(Step[] steps, int reached)
    {
        list.layout = new GridLayout(0, 0, steps.Length);
        list.Fill<RoadStepComponent>(steps.Length, (step, index) => step.SetInfo(steps[index], reached));
        bar.AnimateTo(GetPlace([.. steps.Select(step => step.goal)], reached));
    }

    /// <summary>How far along the bar the player has come. Each step stands in the middle of its part.</summary>
    private static float GetPlace(int[] goals, int reached)
    {
        var passed = goals.Count(goal => goal <= reached);
        if (passed == goals.Length) return 1;
        var from = passed == 0 ? 0 : goals[passed - 1];
        var share = (reached - from) / (float)(goals[passed] - from);
        return (passed == 0 ? share / 2 : passed - 0.5f + share) / goals.Length;
    }

    /// <param name="goal">How much it takes.</param>
    /// <param name="onTake">Hears the part from which the reward flies.</param>
    public readonly record struct Step(int goal, CargoTO? reward, bool isTaken, Action<WindowComponent> onTake);
}
