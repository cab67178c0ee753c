using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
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
        var words = head.Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow().Align(Align.Center));
        words.Add(idea);
        words.Add(text);
        button.SetText("Campaign|OpenNow");
        Add(button.Align(Align.Center));
        this.Width(Width);
    }

    /// <param name="onPurchase">Called when the player has bought the campaign.</param>
    public void SetInfo(CampaignMapInfo campaign, Action onPurchase)
    {
        var season = new CampaignRewards(campaign);
        active = !season.isOpen;
        reward.active = season.mainReward is { things: not [] };
        if (reward.active) reward.SetInfo(season.mainReward!.things);
        idea.SetText(campaign.GetDescription());
        text.SetText("Campaign|Gate", season.medalsToOpen, season.medalsBefore);
        button.active = season.price.Length > 0;
        button.SetInfo(season.price);
        (button.goods, button.what) = ([], campaign.GetTitle());
        button.SetCallback(() => season.Buy(button, isBought =>
        {
            if (!isBought) return;
            Hide();
            onPurchase();
        }));
    }
}
