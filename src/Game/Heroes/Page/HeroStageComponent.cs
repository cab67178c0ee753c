using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Features;
using VL2.Learning;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>The large hero between the buttons that lead to related pages.</summary>
internal sealed class HeroStageComponent : WindowComponent
{
    private const float MinFigureSize = 130, RoomForDeck = 560, RoomBesideNumber = 76, Gap = 2;

    /// <summary>The height of the hero's lower part that is covered by the panel in front.</summary>
    private const float Overlap = 12;

    private readonly Pictures pictures;
    private readonly FlareComponent flare = new();
    private readonly HeroViewComponent figure = new();
    private readonly HeroPageButtonComponent tree, road, bag, league, emotions, details;
    private readonly NextSkillsComponent nextSkills = new();
    private readonly NextRewardComponent nextReward = new NextRewardComponent().Width(RoomBesideNumber);
    private readonly SkinChooserComponent wardrobe;
    private readonly LeaderStatusComponent leaderStatus = new();
    private readonly DeckButtonComponent deck;

    /// <summary>Shown instead of the deck if there is no room for the deck.</summary>
    private readonly CardsButtonComponent cards;
    private ProfileHero hero = null!;

    public HeroStageComponent(Pictures pictures)
    {
        this.pictures = pictures;
        layout = LineLayout.Column(-Overlap);
        tree = new("icon/training", "Hero|Tree", Open<HeroSkillTreeScreen>);
        road = new("icon/cup", "Hero|Road", OpenRoad);
        bag = new("icon/backpack", "Hero|Bag", Open<HeroInventoryScreen>);
        league = new("icon/token", "Hero|League", () => HomeScreen.current?.Compare(hero.heroId));
        emotions = new("emotion/happy", "Hero|Emotions", Open<EmotionsScreen>);
        details = new("icon/info", "Hero|Details", Open<CraftScreen>);
        var row = Add(new Group { layout = LineLayout.Row(Theme.smallGap) }.Grow());
        row.Add(Column(tree, road, bag));
        var place = row.Add(new Group().MinHeight(MinFigureSize).Grow());
        place.Add(flare);
        place.Add(figure);
        place.Add(wardrobe = new SkinChooserComponent(pictures).Align(Align.End)
            .Margin((0, 0, 0, Overlap + Theme.smallGap)));
        row.Add(Column(league, emotions, details));
        var panel = Add(new PanelComponent { layout = LineLayout.Row(Theme.gap, Align.Center), padding = Theme.gap });
        panel.Add(deck = new DeckButtonComponent(pictures));
        panel.Add(cards = new CardsButtonComponent(pictures).Grow());
        panel.Add(leaderStatus.Grow().Align(Align.Stretch, Align.Center));
        points = new(new(ResourceType.HeroSkillPoints)) { useInSearch = false };
        tree.Add(points);
        tree.ShowNext(nextSkills);
        road.ShowNext(nextReward);
    }

    /// <summary>The target to which skill points fly.</summary>
    public ResourceTargetHandler points { get; }

    /// <param name="isAnimated">Whether the progress to the next reward is animated.</param>
    public void SetInfo(ProfileHero hero, bool isAnimated)
    {
        this.hero = hero;
        figure.SetInfo(hero.info!);
        deck.SetHero(hero.info!);
        cards.SetHero(hero.info!);
        leaderStatus.SetInfo(hero);
        wardrobe.SetInfo(hero);
        emotions.icon.ownerColor = hero.skin!.color;
        emotions.active = hero.CanPlay();
        road.active = hero.CanPlay() && SocialUtils.player.knowsRanks;
        league.active = hero.CanPlay() && FeaturesManager.IsAvailable(FeatureId.HeroLeagues);
        league.meaning = hero.heroLeague.data is { } own ? ProfileHeroLeague.GetTitle(own.leagueId) : default;
        if (hero.heroLeague.myPosition > 0) league.SetText("Board|Place", hero.heroLeague.myPosition);
        else league.SetText("Hero|League");
        bag.active = hero.CanPlay() && FeaturesManager.IsAvailable(FeatureId.Gear);
        bag.SetBadge(HeroBadgeCounts.CountGear(hero));
        tree.active = SocialUtils.player.knowsTraining && PassiveSkillsManager.GetGraph(hero.heroId).nodes.Length > 0; // empty until it is loaded
        nextSkills.SetInfo(PassiveSkillsManager.GetGraph(hero.heroId));
        ShowNextReward(hero.trophyRoad, isAnimated);
        tree.SetBadge(HeroBadgeCounts.CountPoints(hero));
        road.SetBadge(HeroBadgeCounts.CountRewards(hero));
        emotions.SetBadge(HeroBadgeCounts.CountEmotions());
    }

    public void OpenRoad() => Open<HeroTrophyRoadScreen>();

    public void OnUpgrade()
    {
        flare.Play();
        figure.OnUpgrade();
    }

    /// <summary>Shows the deck if it fits, and otherwise the button that replaces it. During measuring, the final width isn't known yet.</summary>
    protected override void ArrangeParts()
    {
        deck.active = size.x >= RoomForDeck;
        cards.active = !deck.active;
        figure.Margin((0, 0, deck.active ? 0 : wardrobe.Measure(size).x, 0)); // otherwise the wardrobe buttons would cover the hero's face
        base.ArrangeParts();
    }

    private void ShowNextReward(HeroTrophyRoad way, bool isAnimated)
    {
        var next = way.GetNextReward();
        nextReward.active = next != null;
        if (next != null) nextReward.SetInfo(next, way.GetCurrentProgress(), isAnimated);
        road.SetIcon(way.ranks.Length > 0 && way.GetNextStep() == null ? "icon/check" : "icon/cup");
    }

    private static Group Column(params HeroPageButtonComponent[] doors)
    {
        var column = new Group { layout = LineLayout.Column(doors.Length > 2 ? Gap : Theme.gap, Align.Center) };
        foreach (var button in doors) column.Add(button);
        return column.Margin((0, 0, 0, Overlap + (doors.Length > 2 ? Gap : Theme.smallGap)));
    }

    private void Open<T>() where T : HeroScreen, new() => WindowSystem.Show<T>(screen => screen.OnParametersPass(pictures, hero.heroId));
}

/// <summary>Says that the hero leads the player's army, or has a button to make this hero the leader.</summary>
internal sealed class LeaderStatusComponent : WindowComponent
{
    private const float CrownSize = 34;

    private readonly ButtonComponent button = new();
    private readonly Group leads = new() { layout = LineLayout.Row(Theme.smallGap, Align.Center) };
    private ProfileHero? hero;

    public LeaderStatusComponent()
    {
        Add(button);
        Add(leads.Align(Align.Stretch, Align.Center));
        leads.Add(new ImageComponent { picture = "icon/crown" }.Size(CrownSize, CrownSize).Align(Align.Center));
        leads.Add(new TextComponent { role = TextRole.Strong, maxLines = 2, bestFit = true }.Align(Align.Center)).SetText("Hero|Leads");
        button.SetText("Hero|Lead");
        button.SetIcon("icon/crown");
        button.icon.Size(CrownSize, CrownSize);
        button.label.role = TextRole.Badge;
        button.SetCallback(() => HeroesManager.instance.chosen = hero!.info!);
        this.Follow(Refresh, CallbackEventType.HeroChanged, CallbackEventType.BinDataChanged);
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        Refresh();
    }

    private void Refresh()
    {
        if (hero == null) return;
        active = hero.CanPlay();
        leads.active = HeroesManager.instance.leader.clientId == hero.heroId;
        button.active = !leads.active;
    }
}

/// <summary>The skills that a hero can learn next.</summary>
internal sealed class NextSkillsComponent : ListComponent
{
    private const int Most = 3;
    private const float PictureSize = 24;

    public NextSkillsComponent()
        => (layout, template) = (LineLayout.Row(2), () => new ImageComponent().Size(PictureSize, PictureSize));

    public void SetInfo(PassiveSkillGraph tree)
    {
        var next = tree.nodes.Where(node => node is { isUnlocked: true, isComplete: false }).Take(Most).ToArray();
        Fill<ImageComponent>(next.Length, (picture, index) => picture.picture = next[index].info.GetIconResource(IconSize.Small));
        active = next.Length > 0;
    }
}
