using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events.Battles;
using VL2.Leaderboards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Events.Contests;

/// <summary>The player's battles of the day, a button for the next one, and the rankings of the day and of the whole tournament.</summary>
internal sealed class TournamentComponent : EventComponent
{
    private readonly TextComponent day = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly InfoButtonComponent info = new();
    private readonly TextComponent count = new() { maxLines = 2, bestFit = true };
    private readonly CountdownComponent time = new() { role = TextRole.Strong, maxLines = 1, bestFit = true, textAlign = TextAlign.Right };
    private readonly BattleRuleComponent rule = new() { maxLines = 3 };
    private readonly ListComponent scores = new() { template = () => new BattleScoreComponent(), layout = LineLayout.Row(Theme.smallGap) };
    private readonly EventHeroButtonComponent heroButton = new();
    private readonly FightButtonComponent fight = new();
    private readonly Group way = new() { layout = LineLayout.Row(Theme.smallGap) };
    private readonly ContestRivalComponent rival = new(lines: 1);
    private readonly ContestLeaderboardComponent leaderboard = new();
    private readonly ButtonComponent switcher = new() { kind = ButtonKind.Quiet };
    private CurrentEvent current = null!;
    private bool showsAllDays;

    public TournamentComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        var own = Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow());
        var panel = own.Add(new PanelComponent { layout = LineLayout.Column(Theme.smallGap) }.Padding((Theme.gap, 10, Theme.gap, 16)));
        var head = new Group { layout = LineLayout.Row(Theme.gap) };
        head.Add(day.Align(Align.Center));
        head.Add(info);
        head.Add(time.Grow().Align(Align.Stretch, Align.Center));
        way.Add(heroButton);
        way.Add(fight.Grow());
        foreach (var part in new WindowObject[] { head, rule, scores, count, way }) panel.Add(part);
        own.Add(rival);
        var table = Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow(RaceComponent.BoardShare));
        table.Add(leaderboard.Grow());
        table.Add(switcher);
        switcher.SetCallback(() =>
        {
            showsAllDays = !showsAllDays;
            ShowPlaces();
        });
    }

    public override void SetInfo(CurrentEvent current)
    {
        this.current = current;
        var today = current.rules.dailyTournament!;
        var isRunning = current.phase == ChallengePhase.Active;
        day.SetText("Event|Day", today.day);
        var end = Frame.RealTime + today.dailyTournamentEndsSec;
        time.active = isRunning;
        time.SetTime(() => Math.Max(0, end - Frame.RealTime), "Event|DayEnds");
        rule.SetInfo(current);
        ShowScores(today);
        way.active = isRunning && today.scores!.Length < today.battles;
        heroButton.SetInfo(current.number);
        fight.SetCallback(() => HomeScreen.current?.FightIn(current.number));
        fight.SetPrice(current);
        ShowPlaces();
    }

    private void ShowScores(DailyTournamentTO today)
    {
        var done = today.scores!;
        var best = done.Index().OrderByDescending(score => score.Item).Take(today.best).Select(score => score.Index).ToHashSet();
        scores.Fill<BattleScoreComponent>(today.battles,
            (part, index) => part.SetInfo(index < done.Length ? done[index] : null, best.Contains(index)));
        count.SetText(done.Length < today.battles ? "Event|BestCount" : "Event|DayIsFull", today.best);
    }

    /// <summary>Explains the tournament's rules, and the reward for the player's current place.</summary>
    private void Explain(LeaderboardRow[] rows)
    {
        var tip = new Group { layout = LineLayout.Column(Theme.smallGap) };
        tip.Add(new TextComponent()).SetText("Event|TournamentRules");
        tip.Add(new ContestPrizeComponent()).SetInfo(rows);
        Tips.Explain(info, tip);
    }

    private void ShowPlaces()
    {
        var today = current.rules.dailyTournament!;
        var rows = ContestRows.Of((showsAllDays ? today.allTimeTop : today.dailyTop) ?? []);
        rival.SetInfo(rows, current.rules.pointsForVictory, isToCome: way.active && today.scores is []);
        info.SetCallback(() => Explain(rows));
        leaderboard.SetRows(rows);
        switcher.SetShown(today.allTimeTop is [_, ..]);
        switcher.SetText(showsAllDays ? "Event|ShowToday" : "Event|ShowAllDays");
    }
}
