using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>The road of one hero, rank by rank. It opens where the next reward waits. One press takes all of them, on whatever rank.</summary>
public sealed class HeroTrophyRoadComponent : WindowComponent
{
    private const float ChoiceWidth = 300, SheetWidth = 360;

    private readonly VariantsComponent choice = new();
    private readonly RankBadgesComponent badges = new();
    private readonly TextComponent points = new() { role = TextRole.Strong, textAlign = TextAlign.Right, maxLines = 3, bestFit = true };
    private readonly ButtonComponent take = new() { kind = ButtonKind.Next };
    private readonly HeroPathComponent path = new();
    private readonly RankPassComponent pass = new();
    private readonly RankGateComponent gate = new();
    private ProfileHero? hero;

    public HeroTrophyRoadComponent()
    {
        layout = new LineLayout(true, Theme.gap, Align.Center);
        var board = Add(new PanelComponent(PanelKind.Wood) { layout = new LineLayout(true, Theme.smallGap), padding = Theme.gap });
        var head = board.Add(new Group { layout = new LineLayout(false, Theme.gap) });
        head.Add(choice.Width(ChoiceWidth).Align(Align.Center));
        head.Add(badges.Align(Align.Center));
        head.Add(points.Grow().Align(Align.Stretch, Align.Center));
        head.Add(take.Align(Align.Center)).SetText("Season|TakeAll");
        take.SetCallback(() => TakeAll(take));
        board.Add(path);
        var sheets = Add(new Group { layout = new GridLayout(SheetWidth, Theme.gap, 2) });
        sheets.Add(pass);
        sheets.Add(gate);
        choice.SetCallback(_ => Refresh());
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.ShopChanged);
    }

    /// <summary>The button that takes all rewards, while there are some.</summary>
    public WindowObject? nextReward => take.active ? take : null;

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        choice.SetItems([.. hero.trophyRoad.ranks.Select(rank => Localization.Get("HeroRoad|Rank", rank.rank))]);
        LeadOn();
    }

    /// <summary>Leads on to the next reward that can be taken, or else to where the hero is.</summary>
    private void LeadOn()
    {
        var ranks = hero!.trophyRoad.ranks;
        var rank = Array.Find(ranks, rank => rank.notTakenCount > 0)?.rank ?? hero.rank;
        choice.SetSilently(int.Max(rank, 1) - 1);
        Refresh();
    }

    private void Refresh()
    {
        if (hero?.trophyRoad is not { } way || way.ranks.ElementAtOrDefault(choice.currentIndex) is not { } rank) return;
        var start = way.ranks.ElementAtOrDefault(choice.currentIndex - 1)?.steps[^1].points ?? 0;
        badges.SetInfo(way, hero.rank, rank.rank);
        take.active = way.notTakenCount > 0;
        if (take.active) points.SetValue(""); // first things first
        else points.SetText("HeroRoad|Points", way.points, Localization.Get(hero.info!.GetTitle()));
        RoadComponent.Step[] steps = [.. from step in rank.steps
                                        select new RoadComponent.Step(step.points, GetReward(rank, step, false), GetReward(rank, step, true))];
        path.SetInfo(hero, rank.rank, steps, way.points, start);
        pass.SetInfo(hero, rank);
        gate.SetInfo(hero, rank.rank + 1);
    }

    private RoadComponent.Reward GetReward(HeroTrophyRoadRank rank, HeroTrophyRoadStep step, bool withPass)
        => new(step.GetReward(withPass), step.IsTaken(withPass), TakeAll, withPass && !rank.hasPass);

    private void TakeAll(WindowComponent source) => HeroRoads.TakeAll(source, hero!, isTaken =>
    {
        if (!isTaken) return;
        LeadOn();
        WindowInput.SelectFirst();
    });
}
