using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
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
    private readonly RewardItemComponent reward = new(RewardSize) { skipsNavigation = true }; // the row does the same
    private int id;

    public QuestTaskItemComponent()
    {
        (layout, padding) = (new LineLayout(false, Theme.gap), padding with { left = Theme.gap });
        Add(progress.Grow().Align(Stage.Windows.Align.Center));
        Add(reward.MinHeight(RewardSize).Align(Stage.Windows.Align.Center));
    }

    public bool isReady { get; private set; }

    public void SetInfo(QuestTO quest)
    {
        if (id != 0 && id != quest.id) motion.Appear(); // the next one comes into the place of the last
        id = quest.id;
        isReady = quest.IsReady();
        progress.SetInfo(quest, isReady ? "Quests|Take" : default);
        progress.CountUp(isCounting: true);
        Action take = () => QuestsManager.TakeQuest(reward, quest.id);
        if (quest.cargo != null) reward.SetInfo(quest.cargo, quest.rewarded ? RewardState.Taken : isReady ? RewardState.Ready : RewardState.Shown, take);
        SetCallback(isReady ? take : () => WindowSystem.Show<QuestReplaceScreen>(screen => screen.OnParametersPass(quest)));
        SetEnabledState(!quest.rewarded);
        kind = isReady ? ButtonKind.Quiet : ButtonKind.Card;
    }
}
