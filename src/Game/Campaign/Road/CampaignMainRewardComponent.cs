using Stage.Texts;
using Stage.Windows.Components;
using VL2.Rewards;

namespace VL2.Campaign;

/// <summary>The picture of a campaign's best reward.</summary>
internal sealed class CampaignMainRewardComponent : ImageComponent
{
    public void SetInfo(CampaignRewards rewards)
    {
        var reward = rewards.mainReward?.cargo is { } cargo ? GameResourcesManager.Get(cargo) : null;
        picture = reward?.GetIcon() ?? default;
        purpose = reward == null ? null : () => (reward.GetTitle(), Localization.Get("Campaign|BestReward", reward.GetDescription(), rewards.title));
    }
}
