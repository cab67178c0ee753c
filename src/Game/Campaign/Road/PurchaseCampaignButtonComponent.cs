using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Rewards;

namespace VL2.Campaign;

/// <summary>What waits in a campaign that is still closed, and what opens it: stars, or its price.</summary>
internal sealed class PurchaseCampaignButtonComponent : PanelComponent
{
    private const float Width = 560;

    private readonly TextComponent idea = new() { role = TextRole.Strong, textAlign = TextAlign.Center }, text = new() { textAlign = TextAlign.Center };
    private readonly CostButtonComponent button = new();

    public PurchaseCampaignButtonComponent()
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), Theme.gap);
        Add(idea);
        Add(text);
        button.SetText("Campaign|OpenNow");
        Add(button.Align(Stage.Windows.Align.Center));
        this.Width(Width);
    }

    /// <param name="onPurchase">The way is open.</param>
    public void SetInfo(CampaignMapInfo campaign, Action onPurchase)
    {
        var season = new CampaignSeason(campaign);
        active = !season.isOpen;
        idea.SetText(campaign.GetDescription());
        text.SetText("Campaign|Gate", season.starsToOpen, season.starsBefore);
        button.active = season.price.Length > 0;
        button.SetInfo(season.price);
        button.SetCallback(() => season.Buy(button, isBought =>
        {
            if (!isBought) return;
            Hide();
            onPurchase();
        }));
    }
}
