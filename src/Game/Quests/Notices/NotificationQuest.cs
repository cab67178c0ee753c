using Stage.Windows;
using VL2.Notifications;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>A quest has moved, and is counted up before the player's eyes.</summary>
public sealed class NotificationQuest(QuestTO quest) : NotificationBase
{
    private readonly QuestProgressComponent progress = new();

    /// <summary>To count and to read it.</summary>
    public override float timeToRead => 2.6f;

    public override bool isTrifle => true;

    public override WindowComponent CreateView(bool isInBattle)
    {
        progress.SetInfo(quest);
        return progress;
    }

    public override void OnShown() => progress.CountUp(isCounting: true);
}
