using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.Rewards.ResourceSource;

namespace VL2.Quests;

/// <summary>Rewards of quests that are done, and those that still ask for something.</summary>
internal sealed class QuestFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        if (QuestsManager.GetService().GetNotTakenQuestsCount() > 0)
            yield return new(Way.Reward, "icon/scroll", "Finder|Reward", "Finder|Take", _ => Open());
        if (FeaturesManager.IsAvailable(FeatureId.Quests) && Array.Exists(QuestsManager.GetQuests(), quest => !quest.IsComplete()))
            yield return new(Way.Quest, "icon/scroll", "Finder|Quests", "Finder|Look", _ => Open());
    }

    private static void Open() => HomeScreen.current?.Open(HomeScreen.Quests);
}
