using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Learning;

/// <summary>Suggests the rewards of complete tiers in the player's own tree as a source of missing things.</summary>
internal sealed class TierFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => from tier in PassiveSkillsManager.GetGraph()
           where tier.isRewardReady
           from source in FindAmong(tier.rewards, missing, "Finder|Tree", button => tier.TakeReward(button, _ => { }))
           select source;
}
