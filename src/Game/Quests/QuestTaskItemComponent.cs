using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>
/// A quest with its reward. All of it is one button, which takes the reward or offers another quest. Its parts keep their places whatever
/// happens, so nothing moves under the mouse.
/// </summary>
public sealed class QuestTaskItemComponent : ButtonComponent
{
    private const float RewardSize = 60;

    private readonly QuestProgressComponent progress = new();
    private readonly ListComponent rewards = new() { layout = new LineLayout(false, Theme.smallGap) };
    private int id;

    public QuestTaskItemComponent()
    {
        (layout, padding) = (new LineLayout(false, Theme.gap), padding with { left = Theme.gap });
        Add(progress.Grow().Align(Stage.Windows.Align.Center));
        rewards.template = () => new RewardItemComponent(RewardSize) { skipsNavigation = true }.MinHeight(RewardSize); // the row does the same
        Add(rewards.MinHeight(RewardSize).Align(Stage.Windows.Align.Center));
    }

    public bool isReady { get; private set; }

    /// <param name="onTake">Hears the part from which the reward flies.</param>
    /// <param name="onPress">What a press does as long as there is nothing to take. If nothing else, it explains the reward.</param>
    public void SetInfo(QuestTO quest, CargoTO[] rewards, Action<WindowComponent> onTake, Action? onPress = null)
    {
        if (id != 0 && id != quest.id) motion.Appear(); // the next one comes into the place of the last
        id = quest.id;
        isReady = quest.IsReady();
        progress.SetInfo(quest, isReady ? "Quests|Take" : default);
        progress.CountUp(isCounting: true);
        Action take = () => onTake(this.rewards);
        var state = quest.rewarded ? RewardState.Taken : isReady ? RewardState.Ready : RewardState.Shown;
        this.rewards.Fill<RewardItemComponent>(rewards.Length, (item, index) => item.SetInfo(rewards[index], state, take));
        SetCallback(isReady ? take : onPress ?? Explain);
        SetEnabledState(!quest.rewarded);
        kind = isReady ? ButtonKind.Quiet : ButtonKind.Card;
    }

    private void Explain() => rewards.FindAllDown<RewardItemComponent>().LastOrDefault(item => item.isVisible)?.OnClick();
}
