using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>Leads to a hero's cards, for pages without room to show them. The button shows whether cards are new or can be upgraded.</summary>
public sealed class CardsButtonComponent : ButtonComponent
{
    private const float IconSize = 30;

    private HeroInfo hero = null!;

    public CardsButtonComponent(Pictures pictures)
    {
        SetIcon("icon/card");
        icon.Size(IconSize, IconSize);
        label.role = TextRole.Badge;
        SetText("Deck|Cards");
        SetCallback(() => WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, hero.clientId)));
    }

    public void SetHero(HeroInfo hero)
    {
        this.hero = hero;
        SetCount(HeroBadgeCounts.CountCards(hero), BadgeKind.News);
    }
}
