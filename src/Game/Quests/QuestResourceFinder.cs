using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.Rewards.ResourceSource;

namespace VL2.Quests;

/// <summary>
/// Finds missing resources among the rewards of quests and achievements, on the reward roads of the quests, and among the daily gifts.
/// </summary>
internal sealed class QuestResourceFinder : ResourceFinder
{
    private static bool knowsQuests => FeaturesManager.IsAvailable(FeatureId.Quests);

    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        if (SocialUtils.player.IsToCome(FeatureId.Quests)) yield break; // until then the server keeps these rewards
        var ready = FindReady().SelectMany(reward => FindAmong(reward.cargoes, missing, "Finder|Quest", reward.take));
        foreach (var source in ready.Take(1)) yield return source; // the next reward is offered when this one is claimed
        if (knowsQuests && Array.Exists(QuestsManager.GetQuests(), quest => !quest.IsComplete() && Find(quest.things, missing).Any()))
            yield return new(Way.Quest, "icon/scroll", "Finder|Quests", "Finder|Look", _ => HomeScreen.current?.Open(HomeScreen.Quests));
    }

    /// <summary>For a uniform, returns the quests page, because the quests of the week bring its puzzle pieces.</summary>
    protected override IEnumerable<ResourceSource> Find(ProfileSkin skin)
    {
        if (skin.type == SkinsType.Units && knowsQuests && SocialUtils.player.knowsAchievements)
            yield return new(Way.Quest, "icon/piece", "Look|InPieces", "Finder|Look", _ => HomeScreen.current?.Open(HomeScreen.Quests))
            {
                place = $"{ProfileSkin.AllParts - skin.parts}",
            };
    }

    private static IEnumerable<(CargoTO[] cargoes, Action<CostButtonComponent> take)> FindReady()
    {
        var service = QuestsManager.GetService();
        var gift = service.daily.items?.ElementAtOrDefault(service.daily.index)?.things;
        if (gift != null && service.GetNotTakenGiftsCount() > 0) yield return (gift, button => QuestsManager.TakeDaily(button, isTwice: false));
        if (knowsQuests)
            foreach (var quest in QuestsManager.GetQuests().Where(quest => quest.IsReady()))
                yield return (quest.things, button => QuestsManager.TakeQuest(button, quest.id));
        foreach (var quest in MetaQuestsManager.GetData().GetQuestsByType(MetaQuestType.FULL).Where(ProfileMetaQuests.IsReady))
            yield return (quest.rewards ?? [], button => MetaQuestsManager.TakeQuest(button, quest));
        var data = MetaQuestsManager.GetData().data;
        foreach (var reward in FindReached(MetaQuestType.DAILY, data.dailyTokens).Concat(FindReached(MetaQuestType.WEEKLY, data.weeklyTokens)))
            yield return (reward.things, reward.onTake);
    }

    /// <summary>Finds available rewards on the road of the day or the week.</summary>
    private static IEnumerable<RoadComponent.Reward> FindReached(MetaQuestType road, int tokens)
        => from step in MetaQuestsManager.GetRoad(road)
           where step.goal <= tokens
           from reward in step.rewards
           where !reward.isTaken
           select reward;
}
