using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop.Boons;

/// <summary>What something has brought the player so far.</summary>
internal sealed class BroughtComponent : PanelComponent
{
    private const float RewardSize = 60;

    private readonly TextComponent words = new() { role = TextRole.Strong };
    private readonly ListComponent rewards = new()
    {
        template = () => new RewardItemComponent(RewardSize), layout = new LineLayout(false, Theme.smallGap),
    };

    public BroughtComponent()
    {
        (layout, padding) = (new LineLayout(false, Theme.gap), (Theme.gap, Theme.smallGap));
        Add(words.Grow().Align(Align.Stretch, Align.Center));
        Add(rewards);
    }

    public void SetInfo(CargoTO[] brought)
    {
        words.SetText(brought.Length == 0 ? "Boon|NothingYet" : "Boon|Brought");
        rewards.active = brought.Length > 0;
        rewards.Fill<RewardItemComponent>(brought.Length, (item, index) => item.SetInfo(brought[index]));
    }
}
