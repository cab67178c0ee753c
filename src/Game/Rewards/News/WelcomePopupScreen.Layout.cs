using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

public sealed partial class WelcomePopupScreen
{
    private const float Width = 860;

    private ButtonComponent next = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, ui.Text("Welcome|Title", TextRole.Heading), ui.Text("Welcome|Text"),
            ui.ScrollAcross(Days()), ui.Centered(next = ui.NextButton("Reveal|Take")));
    }

    private static ListComponent Days()
        => new ListComponent { template = () => new WelcomeDayComponent(), layout = LineLayout.Row(Theme.smallGap, Align.Center) }.Grow();
}

/// <summary>What one of the first days brings.</summary>
internal sealed class WelcomeDayComponent : WindowComponent
{
    /// <summary>The size of a reward, at which all days fit side by side.</summary>
    private const float Size = 76;

    private readonly TextComponent title = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly ListComponent rewards = new() { template = () => new RewardItemComponent(Size), layout = LineLayout.Row(0, Align.Center) };

    public WelcomeDayComponent()
    {
        layout = LineLayout.Column(4);
        Add(title);
        Add(rewards);
    }

    /// <summary>Whether the player can take the gift now.</summary>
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
