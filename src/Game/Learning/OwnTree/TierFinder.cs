using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Learning;

/// <summary>Finds resources that the player lacks for a price among the rewards of complete tiers in the player's own tree.</summary>
internal sealed class TierFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => from tier in PassiveSkillsManager.GetGraph()
           where tier.isRewardReady
           from source in FindAmong(tier.rewards, missing, "Finder|Tree", button => tier.TakeReward(button, _ => { }))
           select source;
}
