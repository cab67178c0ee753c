using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Heroes;

namespace VL2.Menu;

/// <summary>The ways to the hero's page and cards, where the sheet has room only for faces.</summary>
internal sealed class LeaderDoorsComponent : WindowComponent
{
    public const float Width = 108;

    private const float Height = 54, IconSize = 30;

    private readonly HeroCaptionComponent page;
    private readonly ButtonComponent cards;
    private HeroInfo leader = null!;

    public LeaderDoorsComponent(Pictures pictures)
    {
        layout = new LineLayout(true, Theme.smallGap);
        this.Width(Width);
        page = Add(new HeroCaptionComponent(pictures, hasName: false));
        cards = Add(new ButtonComponent().MinHeight(Height));
        cards.SetIcon("icon/card");
        cards.icon.Size(IconSize, IconSize);
        cards.label.role = TextRole.Badge;
        cards.SetText("Deck|Cards");
        cards.SetCallback(() => WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, leader.clientId)));
    }

    public void SetHero(HeroInfo leader)
    {
        this.leader = leader;
        page.SetHero(leader);
        cards.SetCount(HeroNews.CountCards(leader));
    }
}
