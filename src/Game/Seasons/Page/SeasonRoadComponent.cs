using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop.Boons;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Seasons;

/// <summary>A reward road of the season with its name.</summary>
internal abstract class SeasonRoadComponent : PanelComponent
{
    private const float SignSize = 36, RewardSize = 60, ButtonHeight = 48;

    private readonly Group buttons = new() { layout = LineLayout.Row(Theme.smallGap) };

    /// <param name="points">The type of the points that count on the road.</param>
    protected SeasonRoadComponent(PictureId sign, LocalizationKey title, GiftType points) : base(PanelKind.Wood)
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.gap, 12));
        Add(head);
        var name = head.Add(new Group { layout = LineLayout.Row(Theme.smallGap) }.Grow().Align(Align.Stretch, Align.Center));
        name.purpose = GameResourcesManager.Get(points).DescribeWithName;
        name.Add(new ImageComponent { picture = sign }.Size(SignSize, SignSize).Align(Align.Center));
        name.Add(this.title.Grow().Align(Align.Stretch, Align.Center)).SetText(title);
        head.Add(buttons.Align(Align.End, Align.Center));
        Add(road);
    }

    /// <summary>The header, with the name of the road and further buttons.</summary>
    protected Group head { get; } = new() { layout = LineLayout.Row(Theme.smallGap) };

    protected TextComponent title { get; } = new() { role = TextRole.Heading, maxLines = 2, bestFit = true };

    protected RoadComponent road { get; } = new(RewardSize, hasMark: true);

    protected void AddButton(ButtonComponent button)
    {
        button.box.minimum = default;
        button.label.role = TextRole.Badge;
        buttons.Add(button.Height(ButtonHeight).Align(Align.Center));
    }
}

/// <summary>The reward road for the player's best rating in the season, with all leagues.</summary>
internal sealed class RatingRoadComponent : SeasonRoadComponent
{
    public RatingRoadComponent() : base("icon/cup", "Season|RatingRoad", GiftType.Rating)
    {
        var leagues = new FeatureButtonComponent(FeatureId.HeroLeagues);
        leagues.SetText("Feature|HeroLeagues");
        leagues.SetCallback(() => HomeScreen.current?.Open(FeatureId.HeroLeagues));
        AddButton(leagues);
    }

    public void UpdateInfo()
    {
        var manager = TrophyRoadManager.instance;
        road.SetInfo([.. manager.steps.Select((step, index) => Show(step, manager.GetRewards(index), manager.IsTaken(index)))],
            SocialUtils.player.season.bestRating);
    }

    /// <summary>Describes a step. If a league begins at this step, a press on its badge lists the advantages.</summary>
    private static RoadComponent.Step Show(TrophyRoadSeasonRewardTO step, CargoTO[] rewards, bool isTaken)
    {
        var league = step.leagueIndex > 0 ? LeagueInfo.Get(step.leagueIndex) : null;
        return new(step.rating, new RoadComponent.Reward(rewards, isTaken, SeasonRoads.TakeAll))
        {
            league = step.leagueIndex, sign = league?.iconResource ?? default, story = () => Describe(league!),
        };
    }

    private static Group Describe(LeagueInfo league)
    {
        var story = new Group { layout = LineLayout.Column(Theme.smallGap) };
        story.Add(new TextComponent { role = TextRole.Strong }).SetText(league.title);
        if (league.recommendedLevel > 0) story.Add(new TextComponent { role = TextRole.Small }).SetText("NewLeague|Level", league.recommendedLevel);
        story.Add(new LeagueBenefitsComponent(league, league.leagueIndex - 1));
        return story;
    }
}

/// <summary>The road of the season's pass, with a free reward at each level and another one for owners of the pass.</summary>
internal sealed class PassRoadComponent : SeasonRoadComponent
{
    private readonly InfoButtonComponent rules = new("Season|Welcome");
    private readonly CostButtonComponent level = new();
    private readonly ButtonComponent pass = new();
    private bool isColumn;

    public PassRoadComponent() : base("icon/season-key", "Season|PassRoad", GiftType.ChallengePoint)
    {
        AddButton(rules);
        var free = new FreeUseButtonComponent(FreeUse.PassPoints);
        free.SetIcon("icon/ticket");
        level.SetText("Season|NextStep");
        level.SetCallback(() => PurchasesManager.Buy(level, SeasonPassProducts.level!.id));
        foreach (var button in (ButtonComponent[])[free, level, pass]) AddButton(button);
    }

    /// <summary>Puts the buttons below the name of the road if the panel is narrow.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        var isNarrow = available.x < SeasonOverviewComponent.WidthForAll;
        if (isNarrow != isColumn)
        {
            isColumn = isNarrow;
            head.layout = new LineLayout(isColumn, Theme.smallGap);
        }
        return base.Measure(available);
    }

    /// <param name="hasRules">Whether there is an icon that explains the roads.</param>
    public void UpdateInfo(bool hasRules)
    {
        rules.active = hasRules;
        var season = SocialUtils.player.season;
        pass.active = season.hasPass || SeasonPassProducts.pass != null;
        pass.SetText(!season.hasPass ? "Season|GetPass" : SeasonPassProducts.nextPass != null ? "Season|NextPass" : default);
        pass.SetIcon(season.hasPass ? "icon/season-key" : default);
        pass.SetCallback(season.hasPass ? () => BoonScreen.Open(new PassBoon()) : () => WindowSystem.Show<SeasonPassScreen>());
        level.active = SeasonPassProducts.level != null;
        level.goods = SeasonPassProducts.level?.content;
        if (level.active) level.SetInfo(SeasonPassProducts.level!.price!);
        title.SetText(() => SeasonPassManager.instance.GetTitle(SeasonPassManager.points));
        road.SetInfo(SeasonPassManager.instance.road.Show(SeasonRoads.TakeAll, () => pass.motion.Hop()), SeasonPassManager.points);
    }
}
