using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>Its road counts victories.</summary>
internal sealed class SeasonBoardComponent : QuestBoardComponent
{
    private readonly TextComponent done = new() { role = TextRole.Body };
    private readonly CountdownComponent next = new() { role = TextRole.Body };
    private readonly PassQuestsComponent locked = new();
    private readonly TextComponent victories = new() { role = TextRole.Small }, toCome = new() { role = TextRole.Small, textAlign = TextAlign.Right };

    public SeasonBoardComponent()
        : base(QuestSlot.SEASON, new("Quests|Season", "Quests|EndsIn", () => QuestsManager.GetService().secondsLeftForSeason), "icon/sword")
    {
        body.Add(done).SetText("Quests|SeasonDone");
        body.Add(next).SetTime(() => QuestsManager.GetService().secondsLeftForSeasonQuest is > 0 and var seconds ? seconds : -1, "Quests|NewIn");
        header.Insert(1, locked.Align(Align.Center));
        var words = Insert(2, new Group { layout = new LineLayout(false, Theme.gap) });
        words.Add(victories.Grow()); // what its road counts
        words.Add(toCome);
    }

    public override void UpdateInfo()
    {
        base.UpdateInfo();
        done.active = isEmpty;
        next.active = QuestsManager.GetService().secondsLeftForSeasonQuest > 0;
        locked.UpdateInfo();
        var waiting = QuestsManager.GetService().seasonQueueSize;
        toCome.active = waiting > 0;
        toCome.SetText("Quests|ToCome", waiting);
    }

    protected override void ShowRoad(RoadComponent road)
    {
        var wins = QuestsManager.GetSeasonQuestsBySlots(QuestSlot.COMPLEX);
        victories.active = wins.Length > 0;
        if (wins.Length == 0) return;
        var next = Array.Find(wins, quest => !quest.IsComplete()) ?? wins[^1];
        victories.SetText("Quests|SeasonWins", next.progress);
        road.SetInfo([.. wins.Select(quest => new RoadComponent.Step(quest.maxProgress,
            new RoadComponent.Reward(quest.cargo, quest.rewarded, source => QuestsManager.TakeQuest(source, quest.id))))], next.progress);
        QuestsManager.GetService().MarkAsSeen(next);
    }
}
