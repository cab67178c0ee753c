using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Events;
using VL2.Heroes;
using VL2.Profiles;
using VL2.Shop;
using VL2.Shop.Boons;
using VL2.UI;

namespace VL2.Menu;

/// <summary>
/// The player's leading hero on the first page, surrounded by chests, events and offers. The panel below lets the player choose another hero.
/// </summary>
internal sealed class LeadingHeroComponent : WindowComponent
{
    private const float MinHeight = 132;

    /// <summary>How far the panel covers the hero's figure.</summary>
    private const float Overlap = 12;

    /// <summary>
    /// The least screen height for boons and events beside the hero. On lower screens, the events are beside the campaign's button, and the boons are
    /// only in the shop.
    /// </summary>
    private const float HeightForAll = 600;

    /// <summary>The least width for offers and the merchant's cart beside the hero.</summary>
    private const float WidthForOffers = 560;

    /// <summary>The size of the merchant's cart between the chests and the hero.</summary>
    private const float CartWidth = 148, CartHeight = 97;

    private readonly HeroViewComponent figure = new()
    {
        applyGrayscale = false, standsOutside = true, onPressed = () => HomeScreen.current!.Visit(HeroesManager.instance.leader.clientId),
        onPressedBeside = point => HomeScreen.current!.GetModule<VillageLife>()!.Press(point),
    };
    private readonly LeadingHeroButtonsComponent buttons;
    private readonly MpRatingOfferButtonComponent offers = new();
    private readonly MerchantCartComponent cart = new();
    private readonly Group boons = new() { layout = LineLayout.Column(Theme.smallGap) }, events = new();

    public LeadingHeroComponent(Pictures pictures)
    {
        layout = LineLayout.Column(-Overlap);
        var stage = Add(new Group().MinHeight(MinHeight).Grow());
        stage.Add(figure);
        stage.Add(buttons = new LeadingHeroButtonsComponent(pictures).Margin((0, 0, 0, Overlap + Theme.smallGap)).Align(Align.End, Align.End));
        stage.Add(new WaitingChestsComponent().Margin((0, 0, 0, Overlap + Theme.smallGap)).Align(Align.Start, Align.End));
        Add(new LeaderChoiceComponent(pictures));
        foreach (var boon in BoonSection.boons) boons.Add(new BoonButtonComponent(boon));
        stage.Add(cart.Size(CartWidth, CartHeight).Margin((WaitingChestsComponent.Width, 0, 0, Overlap + Theme.smallGap))
            .Align(Align.Start, Align.End));
        var corner = stage.Add(new Group { layout = LineLayout.Row(Theme.smallGap) }
            .Align(Align.Start, Align.Start));
        corner.Add(boons);
        var news = corner.Add(new Group { layout = LineLayout.Column(Theme.smallGap) });
        news.Add(events).Add(new EventButtonComponent(isSmall: false));
        news.Add(offers);
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged, CallbackEventType.SkillCardsChanged,
            CallbackEventType.ResourcesChanged, CallbackEventType.ChallengesChanged, CallbackEventType.BinDataChanged);
    }

    private void Refresh()
    {
        var leader = HeroesManager.instance.leader;
        figure.SetInfo(leader);
        buttons.SetHero(leader);
    }

    public override Vector2 Measure(Vector2 available)
    {
        boons.active = events.active = WindowSystem.screen.height >= HeightForAll;
        return base.Measure(available);
    }

    protected override void ArrangeParts()
    {
        buttons.active = !LeaderChoiceComponent.HasWords(size.x);
        offers.hasRoom = cart.active = boons.active && size.x >= WidthForOffers;
        figure.Margin((WaitingChestsComponent.Width, 0, buttons.active ? LeadingHeroButtonsComponent.Width : 0, 0));
        base.ArrangeParts();
        figure.hasNeighbour = cart.isSeen;
    }
}

/// <summary>The buttons for the hero's page and cards, used where the <see cref="LeaderChoiceComponent"/> only has space for portraits.</summary>
internal sealed class LeadingHeroButtonsComponent : WindowComponent
{
    public const float Width = 108;

    private const float Height = 54;

    private readonly HeroCaptionComponent page;
    private readonly CardsButtonComponent cards;

    public LeadingHeroButtonsComponent(Pictures pictures)
    {
        layout = LineLayout.Column(Theme.smallGap);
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
