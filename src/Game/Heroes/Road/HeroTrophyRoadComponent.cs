using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Shop;

namespace VL2.Heroes;

/// <summary>A hero's reward road, which shows one rank at a time. One press takes the available rewards of all ranks.</summary>
public sealed class HeroTrophyRoadComponent : WindowComponent
{
    private const float ChoiceWidth = 300, SheetWidth = 360;

    private readonly VariantsComponent choice = new();
    private readonly RankBadgesComponent badges = new();
    private readonly TextComponent points = new() { role = TextRole.Strong, textAlign = TextAlign.Right, maxLines = 3, bestFit = true };
    private readonly ButtonComponent take = new() { kind = ButtonKind.Next };
    private readonly HeroRankRoadComponent rankRoad = new();
    private readonly RankPassComponent pass = new();
    private readonly NextRankComponent nextRank = new();
    private ProfileHero? hero;

    public HeroTrophyRoadComponent()
    {
        layout = LineLayout.Column(Theme.gap, Align.Center);
        var panel = Add(new PanelComponent(PanelKind.Wood) { layout = LineLayout.Column(Theme.smallGap), padding = Theme.gap });
        var head = panel.Add(new Group { layout = LineLayout.Row(Theme.gap) });
        head.Add(choice.Width(ChoiceWidth).Align(Align.Center));
        head.Add(badges.Align(Align.Center));
        head.Add(points.Grow().Align(Align.Stretch, Align.Center));
        head.Add(take.Align(Align.Center)).SetText("Season|TakeAll");
        take.SetCallback(() => TakeAll(take));
        panel.Add(rankRoad);
        var sheets = Add(new Group { layout = new GridLayout(SheetWidth, Theme.gap, 2) });
        sheets.Add(pass);
        sheets.Add(nextRank);
        choice.SetCallback(_ => Refresh());
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.ShopChanged);
    }

    /// <summary>The button that takes all available rewards; null if there are no rewards to take.</summary>
    public WindowObject? nextReward => take.active ? take : null;

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        choice.SetItems(() => [.. hero.trophyRoad.ranks.Select(rank => Localization.Get("HeroRoad|Rank", rank.rank))]);
        ShowCurrentRank();
    }

    /// <summary>Shows the first rank with available rewards, or else the hero's current rank.</summary>
    private void ShowCurrentRank()
    {
        var ranks = hero!.trophyRoad.ranks;
        var rank = Array.Find(ranks, rank => rank.notTakenCount > 0)?.rank ?? hero.rank;
        Go(int.Max(rank, 1) - 1);
    }

    private void Go(int index)
    {
        choice.SetWithoutNotify(index);
        Refresh();
    }

    private void Refresh()
    {
        if (hero?.trophyRoad is not { } road || road.ranks.ElementAtOrDefault(choice.currentIndex) is not { } rank) return;
        var start = road.ranks.ElementAtOrDefault(choice.currentIndex - 1)?.steps[^1].points ?? 0;
        badges.SetInfo(road, hero.rank, rank.rank, Go);
        take.active = road.notTakenCount > 0;
        if (take.active || road.GetNextStep() == null) points.SetValue(""); // hidden while there are rewards to take, and at the end of the road
        else points.SetText("HeroRoad|Points", road.points, hero.info!.GetTitle());
        RoadComponent.Step[] steps = [.. from step in rank.steps
                                         select new RoadComponent.Step(step.points, GetReward(rank, step, false), GetReward(rank, step, true))];
        rankRoad.SetInfo(hero, rank.rank, steps, road.points, start);
        pass.SetInfo(hero, rank);
        nextRank.SetInfo(hero, rank.rank + 1);
    }

    private RoadComponent.Reward GetReward(HeroTrophyRoadRank rank, HeroTrophyRoadStep step, bool withPass)
        => new(step.GetRewards(withPass), step.IsTaken(withPass), TakeAll, withPass && !rank.hasPass) { onLocked = () => pass.motion.Hop() };

    private void TakeAll(WindowComponent source) => HeroRoads.TakeAll(source, hero!, isTaken =>
    {
        if (!isTaken) return;
        ShowCurrentRank();
        WindowInput.SelectFirst();
    });
}

/// <summary>The badges of all ranks. A press on a badge shows the road of that rank.</summary>
internal sealed class RankBadgesComponent : ListComponent
{
    public RankBadgesComponent() => (template, layout) = (() => new RankBadgeComponent(), LineLayout.Row(0));

    /// <param name="go">Shows the rank with this index.</param>
    public void SetInfo(HeroTrophyRoad road, int reached, int shown, Action<int> go)
        => Fill<RankBadgeComponent>(road.ranks.Length, (badge, index) =>
        {
            badge.SetInfo(road.ranks[index], reached, shown);
            badge.SetCallback(() => go(index));
        });
}

/// <summary>The badge of a rank on a hero's road. A key marks ranks whose pass the player has, and a dot marks ranks with rewards to take.</summary>
internal sealed class RankBadgeComponent : ButtonComponent
{
    private const float Width = 56, Badge = 44, Chosen = 1.3f, KeySize = 22, Mark = 8;

    private HeroTrophyRoadRank rank = null!;
    private bool isReached, isShown;

    public RankBadgeComponent()
    {
        (kind, padding) = (ButtonKind.Bare, 0);
        skipsNavigation = true; // with keys, the rank is chosen in the control beside the badges
        this.Size(Width, Badge * Chosen);
    }

    public override string description => $"rank {rank.rank}";

    public void SetInfo(HeroTrophyRoadRank rank, int reached, int shown)
        => (this.rank, isReached, isShown) = (rank, rank.rank <= reached, rank.rank == shown);

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        var (middle, radius) = (size / 2, Badge / 2 * (isShown ? Chosen : 1));
        painter.Draw(painter.pictures.Get($"rank/{rank.rank}"), Around(middle, radius), Color.white, Color.white,
            isReached ? ColorMode.Normal : ColorMode.Grey);
        if (rank.hasPass)
            painter.Draw(painter.pictures.Get("icon/key"), Around(middle + new Vector2(0, radius * 0.8f), KeySize / 2), Color.white, Color.white);
        if (rank.notTakenCount == 0) return;
        var mark = Around(middle + new Vector2(radius, -radius) * 0.7f, Mark);
        painter.Fill(mark, Theme.bad, Mark);
        painter.Stroke(mark, Theme.outline, Theme.line, Mark);
    }

    private static Rect Around(Vector2 middle, float radius) => new(middle.x - radius, middle.y - radius, 2 * radius, 2 * radius);
}

/// <summary>Describes the pass of a rank, and lets the player buy it.</summary>
internal sealed class RankPassComponent : PanelComponent
{
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent text = new() { maxLines = 5, bestFit = true };
    private readonly ProductComponent product = new() { isAlone = true };

    public RankPassComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        padding = Theme.gap;
        var texts = Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow());
        texts.Add(title);
        texts.Add(text);
        Add(product.Align(Align.Center));
    }

    public void SetInfo(ProfileHero hero, HeroTrophyRoadRank rank)
    {
        title.SetText("HeroRoad|Pass", rank.rank);
        var ready = rank.steps.Count(step => step.CanTake(withPass: true, checkPass: false));
        if (rank.hasPass) Tell("HeroRoad|HasPass");
        else if (rank.rank > hero.rank) text.SetText("HeroRoad|PassLater", rank.rank);
        else if (!rank.passIsWorthIt) text.SetText("HeroRoad|PassIsGold");
        else if (ready > 0) Tell("HeroRoad|PassGivesNow", ready);
        else Tell("HeroRoad|PassGives");
        product.active = rank.pass != null && (rank.hasPass || (rank.rank <= hero.rank && rank.passIsWorthIt));
        if (product.active) product.SetInfo(Product.Of(rank.pass!) with { isSold = rank.hasPass });

        // only the pass of the hero's current rank grants additional points in battles
        void Tell(string key, int count = 0) => text.SetText(() => rank.rank == hero.rank
            ? $"{Localization.Get(key, count)} {Localization.Get("HeroRoad|PassPoints")}" : Localization.Get(key, count));
    }
}

/// <summary>The end of a rank's road, with the advantages of the next rank.</summary>
internal sealed class NextRankComponent : PanelComponent
{
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly RankBenefitsComponent benefits = new();

    public NextRankComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        padding = Theme.gap;
        Add(title);
        Add(benefits);
    }

    /// <param name="rank">The next rank.</param>
    public void SetInfo(ProfileHero hero, int rank)
    {
        var isLast = rank > hero.trophyRoad.ranks.Length;
        title.SetText(isLast ? "HeroRoad|End" : hero.rank >= rank ? "HeroRoad|Open" : "HeroRoad|Gate", rank);
        benefits.active = !isLast;
        if (!isLast) benefits.SetInfo(hero, rank);
    }
}
