using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;

namespace VL2.Menu;

/// <summary>The ways to the hero's page and cards, where the sheet has room only for faces.</summary>
internal sealed class LeaderDoorsComponent : WindowComponent
{
    public const float Width = 108;

    private const float Height = 54;

    private readonly HeroCaptionComponent page;
    private readonly CardsButtonComponent cards;

    public LeaderDoorsComponent(Pictures pictures)
    {
        layout = new LineLayout(true, Theme.smallGap);
        this.Width(Width);
        page = Add(new HeroCaptionComponent(pictures, hasName: false));
        cards = Add(new CardsButtonComponent(pictures).MinHeight(Height));
    }

    public void SetHero(HeroInfo leader)
    {
        page.SetHero(leader);
        cards.SetHero(leader);
    }
}
