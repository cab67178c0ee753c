using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Shows the next reward and the number of victories needed for it. If rewards are available, a button takes all of them.</summary>
public sealed class RoadGuideComponent : PanelComponent
{
    private const float RewardSize = 64;

    private readonly RewardItemComponent reward = new(RewardSize);
    private readonly TextComponent words = new() { role = TextRole.Heading, maxLines = 3, bestFit = true };
    private readonly ButtonComponent take = new() { kind = ButtonKind.Next };

    public RoadGuideComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        padding = (Theme.gap, 8, Theme.gap, 12);
        Add(reward.MinHeight(RewardSize).Align(Align.Center));
        Add(words.Grow().Align(Align.Stretch, Align.Center));
        Add(take.Align(Align.Center)).SetText("Season|TakeAll");
    }

    /// <param name="next">The next reward; null at the end of the road.</param>
    /// <param name="ready">The rewards that can be taken now.</param>
    /// <param name="victories">The number of victories needed for the next reward; 0 to leave the number out.</param>
    /// <param name="onTake">Takes the available rewards, which fly from the given component.</param>
    public void SetInfo(CargoTO? next, CargoTO[] ready, int victories, Action<WindowComponent> onTake)
    {
        var (waits, shown) = (ready.Length > 0, ready.FirstOrDefault() ?? next);
        reward.active = shown != null;
        if (shown != null) reward.SetInfo(shown, waits ? RewardState.Ready : RewardState.Shown, () => onTake(reward));
        take.SetShown(waits);
        take.SetCallback(() => onTake(reward));
        if (waits) words.SetText("Season|Ready", ready.Length);
        else if (victories > 0) words.SetText("Season|Next", victories);
        else words.SetValue(""); // removes the previous text, which is out of date
    }

    /// <summary>Replaces the text beside the reward.</summary>
    public void Say(LocalizationKey text, params object?[] parameters) => words.SetText(text, parameters);
}
