using KX;
using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Campaign;

/// <summary>Shows the next campaign, even if it is locked. After the last campaign, the first one follows.</summary>
internal sealed class TeaserCampaignButtonComponent : ButtonComponent
{
    private const float RewardSize = 44, MinWidth = 1000;

    private readonly CampaignMainRewardComponent reward = new();
    private CampaignMapInfo other = null!;

    public TeaserCampaignButtonComponent() => Add(reward.Size(RewardSize, RewardSize).Align(Align.Center));

    public override Vector2 Measure(Vector2 available)
    {
        reward.active = !reward.picture.isEmpty && WindowSystem.screen.width >= MinWidth;
        return base.Measure(available);
    }

    public void SetInfo(CampaignMapInfo campaign, Action<CampaignMapInfo> go)
    {
        var all = CampaignManager.GetCampaignMapInfoGroups().ToArray();
        other = all[(Array.IndexOf(all, campaign) + 1) % all.Length];
        active = other != campaign;
        SetText(other.title);
        SetCallback(() => go(other));
        purpose = () => (other.title, Describe());
        this.Follow(Refresh, CallbackEventType.BinDataChanged);
    }

    /// <summary>Returns how to unlock the next campaign, or its description if it is already unlocked.</summary>
    private LocalizationKey Describe() => new CampaignRewards(other) is { isOpen: false } rewards
        ? Localization.Get("Campaign|Gate", rewards.medalsToOpen, rewards.medalsBefore) : other.GetDescription();

    /// <summary>Updates the button. It has a number while the next campaign is open and has no medals yet.</summary>
    private void Refresh()
    {
        var rewards = new CampaignRewards(other);
        if (!SocialUtils.player.isNewcomer) reward.SetInfo(rewards);
        SetIcon(rewards.isOpen ? "icon/map" : "icon/lock");
        SetCount(rewards is { isOpen: true, medals: 0 } ? 1 : 0);
    }
}
