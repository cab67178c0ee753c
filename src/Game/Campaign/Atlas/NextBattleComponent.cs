using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.HUD;
using VL2.Managers;

namespace VL2.Campaign;

/// <summary>
/// The row below a campaign's land with the main button, which starts the battle on the next map at once. After the last map it leads to the next
/// land. Beside it the player reads if the difficulty has changed by itself, and can change it back. Without any map to win there is no row, so that
/// the land is larger.
/// </summary>
internal sealed class NextBattleComponent : WindowComponent
{
    private const float Height = 84, Width = 330, DetailHeight = 28, NewsWidth = 640;

    private readonly Pictures pictures;
    private readonly CampaignMapInfo campaign;
    private readonly ButtonComponent button = new() { kind = ButtonKind.Next, isHarmless = true, showOnStart = false, maxLabelLines = 1 };
    private readonly TextComponent detail = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly HeroUpgradeLinksComponent upgradeLinks;
    private readonly PanelComponent news = new() { showOnStart = false };
    private readonly TextComponent change = new() { role = TextRole.Strong, maxLines = 3, bestFit = true };
    private readonly ButtonComponent undo = new();

    public NextBattleComponent(Pictures pictures, CampaignMapInfo campaign)
    {
        (this.pictures, this.campaign) = (pictures, campaign);
        layout = LineLayout.Row(Theme.gap, Align.End);
        upgradeLinks = new(pictures) { showOnStart = false };
        (news.layout, news.padding) = (LineLayout.Row(Theme.gap), (Theme.gap, 4, Theme.smallGap, 6));
        news.Add(change.Grow().Align(Align.Stretch, Align.Center));
        news.Add(undo.Align(Align.Center)).label.role = TextRole.Badge;
        undo.SetCallback(() =>
        {
            AutomaticDifficulty.GoBack();
            Refresh();
        });
        Add(upgradeLinks.Grow().Align(Align.Start, Align.End));
        Add(news.MaxWidth(NewsWidth).Grow().Align(Align.End));
        button.layout = StackLayout.instance;
        button.icon.Align(Align.Start, Align.Center);
        button.label.Align(Align.Center).Margin((Theme.iconSize, 0, 0, DetailHeight));
        button.Add(detail.Align(Align.Center, Align.End).Margin((Theme.iconSize, 0, 0, 0)));
        Add(button.Width(Width));
        this.MinHeight(Height); // also while the button is hidden, so that the land doesn't move when it appears
        active = NextMap.Find() != null;
    }

    /// <summary>Opens another land.</summary>
    public required Action<CampaignMapInfo> GoTo { get; init; }

    /// <summary>The main button; null while it is hidden.</summary>
    public WindowObject? main => active && button.isVisible ? button : null;

    /// <summary>Shows the next battle. The button waits for this until the player has seen their new land.</summary>
    public void Refresh()
    {
        var other = NextMap.Find();
        active = other != null;
        if (other == null) return;
        if (NextMap.Find(campaign) is { } next)
        {
            var complexity = next.complexity; // read only once, because new medals change it
            LocalizationKey difficulty = $"Complexity|{complexity}";
            Describe("icon/sword", next.map.GetTitle(), difficulty);
            if (next.isWon && CampaignRewards.FindClosed() is { } closed) DescribeReason(next.map.GetTitle(), difficulty, closed);
            else if (next.map.tutorial && !CompletedBeginnerTasks.HasLearned(next.map)) detail.SetText("Complexity|Lesson", difficulty);
            button.SetCallback(() => CampaignManager.StartMap(pictures, campaign, next.index, complexity));
        }
        else
        {
            Describe("icon/map", other.campaign.title, other.map.GetTitle());
            button.SetCallback(() => GoTo(other.campaign));
        }
        var before = AutomaticDifficulty.before;
        news.SetShown(before != AIComplexity.Any && !other.isWon); // the difficulty of a won map depends on its medals
        if (news.isVisible) DescribeChange(before, CampaignManager.lastComplexity);
        upgradeLinks.isBesideNews = news.isVisible;
        upgradeLinks.SetShown(!news.isVisible || HeroUpgradeLinksComponent.fitsBesideNews);
        if (button.isVisible) return;
        button.Show();
        if (WindowInput.Selected is null or CampaignPointButtonComponent) WindowInput.Select(window!.GetNavigationDefault());
    }

    /// <summary>Hides the row while the land shows a victory.</summary>
    public void HideAtOnce()
    {
        button.SetVisible(false);
        news.SetVisible(false);
        upgradeLinks.SetVisible(false);
    }

    private void Describe(PictureId sign, LocalizationKey title, LocalizationKey more)
    {
        button.SetIcon(sign);
        button.SetText(title);
        detail.SetText(more);
    }

    /// <summary>Says why the player should win a map again.</summary>
    private void DescribeReason(LocalizationKey title, LocalizationKey difficulty, CampaignRewards closed)
    {
        button.SetText("MainMenu|NextBattle", title, difficulty);
        detail.SetText("Campaign|MedalsToHero", closed.title, closed.medalsMissing);
    }

    private void DescribeChange(AIComplexity before, AIComplexity now)
    {
        change.SetText(now > before && !AutomaticDifficulty.hasLost ? "Campaign|Harder" : "Campaign|Easier", (LocalizationKey)$"Complexity|{now}");
        undo.SetText(now > before && AutomaticDifficulty.hasLost ? "Campaign|BackTo" : "Campaign|StayAt", (LocalizationKey)$"Complexity|{before}");
    }
}
