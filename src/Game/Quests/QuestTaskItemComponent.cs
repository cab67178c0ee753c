using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>
/// A quest: what it asks for, how far it is, and what it brings. All of it is one button, which takes the reward or changes the quest.
/// Its parts keep their places whatever happens, so nothing moves under the mouse.
/// </summary>
public sealed class QuestTaskItemComponent : ButtonComponent
{
    private const float PictureSize = 60, RewardSize = 72, Height = 96;

    private readonly ImageComponent picture = new();
    private readonly TextComponent header = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly TextComponent wish = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly TextComponent call = new() { role = TextRole.Button, maxLines = 1, bestFit = true };
    private readonly ProgressComponent progress = new();
    private readonly RewardItemComponent reward = new(RewardSize);

    public QuestTaskItemComponent()
    {
        (layout, padding) = (new LineLayout(false, Theme.gap), padding with { left = Theme.gap });
        this.MinHeight(Height);
        Add(picture.Size(PictureSize, PictureSize).Align(Stage.Windows.Align.Center));
        var texts = Add(new Group { layout = new LineLayout(true, 2, Stage.Windows.Align.Center) }.Grow().Align(Stage.Windows.Align.Stretch));
        foreach (var part in (WindowComponent[])[header, wish, progress.Height(28), call]) texts.Add(part);
        Add(reward.Align(Stage.Windows.Align.Center));
        call.SetText("Quests|Take");
    }

    /// <summary>0 before it shows one.</summary>
    public int id { get; private set; }

    public bool isReady { get; private set; }

    /// <param name="onTake">Hears the part from which the reward flies.</param>
    /// <param name="onChange">Nothing where quests can't be changed.</param>
    public void SetInfo(QuestTO quest, Action<WindowComponent> onTake, Action? onChange = null)
    {
        var info = QuestsManager.GetInfo(quest.clientId);
        picture.picture = info?.iconResource ?? default;
        header.SetText(info?.title ?? default);
        wish.SetQuest(quest);
        isReady = quest.IsReady();
        (wish.active, progress.active, call.active) = (!isReady, !isReady, isReady);
        ShowProgress(quest);
        ShowReward(quest, isReady ? () => onTake(reward) : null);
        SetCallback(isReady ? () => onTake(reward) : quest.rewarded ? null : onChange);
        SetEnabledState(!quest.rewarded);
        kind = isReady ? ButtonKind.Quiet : ButtonKind.Card;
    }

    /// <summary>It grows before the player's eyes from where they last saw it.</summary>
    private void ShowProgress(QuestTO quest)
    {
        var service = QuestsManager.GetService();
        if (id != quest.id)
        {
            if (id != 0) motion.Appear();
            progress.SetValue(service.GetSeenProgress(quest) / (float)quest.maxProgress);
        }
        id = quest.id;
        progress.label.SetValue($"{quest.progress:#,0} / {quest.maxProgress:#,0}");
        if (progress.value != quest.GetShare()) progress.AnimateTo(quest.GetShare());
        service.MarkAsSeen(quest);
    }

    private void ShowReward(QuestTO quest, Action? onTake)
    {
        reward.active = quest.cargo != null;
        if (quest.cargo != null) reward.SetInfo(quest.cargo, quest.rewarded ? RewardState.Taken : isReady ? RewardState.Ready : RewardState.Shown, onTake);
    }
}
