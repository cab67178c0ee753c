using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Boards;

/// <summary>Stands above the places that have something in common.</summary>
internal sealed class BoardHeadingComponent : WindowComponent
{
    private const float RewardSize = 50;

    private readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly ListComponent rewards = new() { template = () => new RewardItemComponent(RewardSize), layout = new LineLayout(false, 4) };

    public BoardHeadingComponent()
    {
        layout = new LineLayout(false, Theme.gap);
        this.Padding((Theme.gap, 2));
        Add(title.Grow().Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        Add(rewards.Align(Stage.Windows.Align.Center));
    }

    public void SetInfo(BoardHeading heading)
    {
        title.SetText(heading.title, heading.parameters);
        rewards.Fill<RewardItemComponent>(heading.rewards.Length, (item, index) => item.SetInfo(heading.rewards[index]));
    }
}
