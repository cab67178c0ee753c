using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Campaign;

/// <summary>Shows the best reward of a locked campaign, and how to unlock the campaign: with medals or for a price.</summary>
internal sealed class PurchaseCampaignButtonComponent : PanelComponent
{
    private const float Width = 640, RewardSize = 72;

    private readonly RewardItemComponent reward = new(RewardSize);
    private readonly TextComponent idea = new() { role = TextRole.Strong, textAlign = TextAlign.Center },
        text = new() { textAlign = TextAlign.Center };
    private readonly CostButtonComponent button = new();

    public PurchaseCampaignButtonComponent()
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), Theme.gap);
        var head = Add(new Group { layout = LineLayout.Row(Theme.gap) });
        head.Add(reward.Align(Align.Center));
        var texts = head.Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow().Align(Align.Center));
        texts.Add(idea);
        texts.Add(text);
        button.SetText("Campaign|OpenNow");
        Add(button.Align(Align.Center));
        this.Width(Width);
    }

    /// <param name="onPurchase">Called when the player has bought the campaign.</param>
    public void SetInfo(CampaignMapInfo campaign, Action onPurchase)
    {
        var rewards = new CampaignRewards(campaign);
        active = !rewards.isOpen;
        reward.active = rewards.mainReward is { things: not [] };
        if (reward.active) reward.SetInfo(rewards.mainReward!.things);
        idea.SetText(campaign.GetDescription());
        text.SetText("Campaign|Gate", rewards.medalsToOpen, rewards.medalsBefore);
        button.active = rewards.price.Length > 0 && SocialUtils.player.knowsMarket;
        button.SetInfo(rewards.price);
        (button.goods, button.what) = ([], campaign.GetTitle());
        button.SetCallback(() => rewards.Buy(button, isBought =>
        {
            if (!isBought) return;
            Hide();
            onPurchase();
        }));
    }
}
