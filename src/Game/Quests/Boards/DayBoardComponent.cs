using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Quests;

internal sealed class DayBoardComponent : QuestBoardComponent
{
    private readonly AllDoneComponent allDone = new();

    public DayBoardComponent() : base(QuestSlot.DAILY, new("Quests|Day", "Quests|NewIn", () => QuestsManager.GetService().secondsLeftForNextQuests),
        "icon/day-token", ResourceType.MetaQuestDailyTokens) => body.Add(allDone);

    public override void UpdateInfo()
    {
        base.UpdateInfo();
        allDone.UpdateInfo();
    }

    protected override void ShowRoad(RoadComponent road)
    {
        var data = MetaQuestsManager.GetData().data;
        road.SetInfo(MetaQuestsManager.GetRoad(MetaQuestType.DAILY), data.dailyTokens);
    }
}
