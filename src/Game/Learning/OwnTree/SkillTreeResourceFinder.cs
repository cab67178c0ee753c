using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Learning;

/// <summary>Finds missing resources among the rewards that the player can take in their own skill tree.</summary>
internal sealed class SkillTreeResourceFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => from tier in PassiveSkillsManager.GetGraph()
           where tier.isRewardReady
           from source in FindAmong(tier.rewards, missing, "Finder|Tree", button => tier.TakeReward(button, _ => { }))
           select source;
}
