using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Campaign;

/// <summary>
/// Leads from a campaign's land to the page and the cards of the leading hero, while something there can be improved. So players who go from battle
/// to battle see what their rewards are good for.
/// </summary>
internal sealed class HeroUpgradeLinksComponent : WindowComponent
{
    private const float CaptionWidth = 240;

    /// <summary>The least screen widths for the hero and for the cards beside the button for the next battle.</summary>
    private const float WidthForHero = 700, WidthForCards = 1000;

    private readonly HeroCaptionComponent caption;
    private readonly DeckButtonComponent deck;

    public HeroUpgradeLinksComponent(Pictures pictures)
    {
        layout = LineLayout.Row(Theme.smallGap, Align.End);
        caption = Add(new HeroCaptionComponent(pictures) { showsNextLevel = true }.Width(CaptionWidth));
        deck = Add(new DeckButtonComponent(pictures));
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged, CallbackEventType.SkillCardsChanged,
            CallbackEventType.ResourcesChanged);
    }

    private void Refresh()
    {
        var leader = HeroesManager.instance.leader;
        var width = WindowSystem.screen.width;
        caption.SetHero(leader);
        deck.SetHero(leader);
        caption.active = width >= WidthForHero && SocialUtils.player.GetHeroItem(leader.clientId)?.IsUpgradeAvailable(SocialUtils.player) == true;
        deck.active = width >= WidthForCards && UnlockedSlots.hasSeveral && HeroBadgeCounts.CountUpgradable(new PlayerDeck(leader)) > 0;
    }
}
