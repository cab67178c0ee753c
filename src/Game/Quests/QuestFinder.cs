using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.Rewards.ResourceSource;

namespace VL2.Quests;

/// <summary>
/// Finds what players lack among the rewards of quests, of deeds and of their roads, among the gifts of the day, and in quests that aren't done yet.
/// </summary>
internal sealed class QuestFinder : ResourceFinder
{
    private static bool knowsQuests => FeaturesManager.IsAvailable(FeatureId.Quests);

    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        var ready = from reward in FindReady() from source in FindAmong(reward.cargoes, missing, "Finder|Quest", reward.Take) select source;
        foreach (var source in ready.Take(1)) yield return source; // the next one comes when this is taken
        if (knowsQuests && !Array.TrueForAll(missing, part => IsOfEvent(part) || IsForSmith(part))
            && Array.Exists(QuestsManager.GetQuests(), quest => !quest.IsComplete()))
            yield return new(Way.Quest, "icon/scroll", "Finder|Quests", "Finder|Look", _ => HomeScreen.current?.Open(HomeScreen.Quests));
    }

    /// <summary>Leads to quests for uniforms, which come piece by piece.</summary>
    protected override IEnumerable<ResourceSource> Find(ProfileSkin skin)
    {
        if (skin.type == SkinsType.Units && knowsQuests)
            yield return new(Way.Quest, "icon/piece", "Look|InPieces", "Finder|Look", _ => HomeScreen.current?.Open(HomeScreen.Quests))
            {
                place = $"{ProfileSkin.AllParts - skin.parts}",
            };
    }

    private static IEnumerable<(CargoTO[] cargoes, Action<CostButtonComponent> Take)> FindReady()
    {
        if (QuestsManager.GetService() is var service && service.GetNotTakenGiftsCount() > 0
            && service.daily.items?.ElementAtOrDefault(service.daily.index)?.cargo is { } gift)
            yield return ([gift], button => QuestsManager.TakeDaily(button, isTwice: false));
        if (knowsQuests)
            foreach (var quest in QuestsManager.GetQuests().Where(quest => quest.IsReady() && quest.cargo != null))
                yield return ([quest.cargo!], button => QuestsManager.TakeQuest(button, quest.id));
        foreach (var quest in MetaQuestsManager.GetData().GetQuestsByType(MetaQuestType.FULL).Where(ProfileMetaQuests.IsReady))
            yield return (quest.rewards ?? [], button => MetaQuestsManager.TakeQuest(button, quest));
        var data = MetaQuestsManager.GetData().data;
        foreach (var (type, tokens) in new[] { (MetaQuestType.DAILY, data.dailyTokens), (MetaQuestType.WEEKLY, data.weeklyTokens) })
            foreach (var reward in MetaQuestsManager.GetRoad(type).Where(step => step.goal <= tokens).SelectMany(step => step.rewards)
                .Where(reward => !reward.isTaken))
                yield return ([reward.cargo!], reward.onTake);
    }
}
