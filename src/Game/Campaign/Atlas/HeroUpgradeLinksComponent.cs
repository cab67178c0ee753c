using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Campaign;

/// <summary>
/// Leads from a campaign's land to the page and the cards of the leading hero, while something there can be improved. So players who go from battle
/// to battle see what their rewards are good for.
/// </summary>
internal sealed class HeroUpgradeLinksComponent : WindowComponent
{
    private const float CaptionWidth = 285;

    /// <summary>The least screen width for the cards beside the hero and the button for the next battle.</summary>
    private const float WidthForCards = 1020;

    /// <summary>The least screen width for the hero beside the news and the button for the next battle.</summary>
    private const float WidthForNews = 1200;

    private readonly HeroCaptionComponent caption;
    private readonly DeckButtonComponent deck;
    private bool hasUpgradableCards;

    public HeroUpgradeLinksComponent(Pictures pictures)
    {
        layout = LineLayout.Row(Theme.smallGap, Align.End);
        caption = Add(new HeroCaptionComponent(pictures) { showsNextLevel = true }.Width(CaptionWidth));
        deck = Add(new DeckButtonComponent(pictures));
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged, CallbackEventType.SkillCardsChanged,
            CallbackEventType.ResourcesChanged);
    }

    /// <summary>Whether there is space for the hero beside news in the same row, and the hero can be improved.</summary>
    public static bool fitsBesideNews => WindowSystem.screen.width >= WidthForNews && CanImprove(HeroesManager.instance.leader);

    /// <summary>Whether there is news in the same row. Then there is no space for the cards.</summary>
    public bool isBesideNews { private get; set; }

    public override Vector2 Measure(Vector2 available)
    {
        deck.active = hasUpgradableCards && !isBesideNews && WindowSystem.screen.width >= WidthForCards;
        return base.Measure(available);
    }

    private static bool CanImprove(HeroInfo hero) => SocialUtils.player.GetHeroItem(hero.clientId)?.IsUpgradeAvailable(SocialUtils.player) == true;

    private void Refresh()
    {
        var leader = HeroesManager.instance.leader;
        caption.SetHero(leader);
        deck.SetHero(leader);
        caption.active = CanImprove(leader);
        hasUpgradableCards = UnlockedSlots.hasSeveral && HeroBadgeCounts.CountUpgradable(new PlayerDeck(leader)) > 0;
        InvalidateLayout();
    }
}
