using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>What one of the first days brings.</summary>
internal sealed class WelcomeDayComponent : WindowComponent
{
    /// <summary>So all days fit side by side.</summary>
    private const float Size = 76;

    private readonly TextComponent title = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly ListComponent rewards = new()
    {
        template = () => new RewardItemComponent(Size), layout = new LineLayout(false, 0, Align.Center),
    };

    public WelcomeDayComponent()
    {
        layout = new LineLayout(true, 4);
        Add(title);
        Add(rewards);
    }

    /// <summary>The player can take it now.</summary>
    public bool isWaiting { get; private set; }

    public void SetInfo(StreakDataTO.Rewards day, Action onTake)
    {
        isWaiting = day.isAvailable && !day.isCollected;
        title.SetText("Welcome|Day", day.indexCondition + 1);
        var state = day.isCollected ? RewardState.Taken : day.isAvailable ? RewardState.Ready : RewardState.Far;
        var cargoes = day.cargoes ?? [];
        rewards.Fill<RewardItemComponent>(cargoes.Length, (reward, i) => reward.SetInfo(cargoes[i], state, onTake));
    }
}
