using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Leaderboards;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Events.Contests;

/// <summary>A race, with the player's next goal, the rewards and the ranking.</summary>
internal sealed class RaceComponent : EventComponent
{
    /// <summary>The width of the ranking, relative to the panels beside it.</summary>
    public const float BoardShare = 1.25f;

    private readonly ContestRivalComponent rival = new(lines: 2);
    private readonly ContestPrizeComponent prize = new();
    private readonly InfoButtonComponent info = new("Event|RaceRules");
    private readonly ContestLeaderboardComponent leaderboard = new();

    public RaceComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        var own = Add(new Group { layout = LineLayout.Column(Theme.smallGap) }.Grow());
        own.Add(rival);
        var gains = own.Add(new PanelComponent { layout = LineLayout.Row(Theme.gap), padding = (Theme.gap, 10, Theme.gap, 14) });
        gains.Add(prize.Grow());
        gains.Add(info.Height(ContestPrizeComponent.LineHeight).Margin(0).Align(Align.Start)); // beside the first line of rewards
        Add(leaderboard.Grow(BoardShare));
    }

    public override void SetInfo(CurrentEvent current)
    {
        var race = current.progress.challengeRace!;
        var rows = ContestRows.Of(race.ladder ?? [], race.rewards ?? []);
        var isRunning = current.phase == ChallengePhase.Active;
        rival.SetInfo(rows, isRunning ? current.rules.pointsForVictory : 0, isToCome: isRunning);
        prize.SetInfo(rows);
        leaderboard.SetRows(rows);
    }
}

/// <summary>Shows the reward for the player's current place, and the next place with a better reward.</summary>
internal sealed class ContestPrizeComponent : WindowComponent
{
    public const float LineHeight = 60;

    private readonly ListComponent lines = new() { template = () => new Line() };

    public ContestPrizeComponent() => Add(lines);

    public void SetInfo(LeaderboardRow[] rows)
    {
        var place = Array.FindIndex(rows, row => row is LeaderboardPlayer player && LeaderboardComponent.IsPlayer(player));
        var shown = new List<(LocalizationKey title, LeaderboardHeading band)>();
        if (place < 0)
        {
            if (rows.OfType<LeaderboardHeading>().FirstOrDefault() is { } first) shown.Add(("Event|FirstBrings", first));
        }
        else
        {
            var reached = rows.Take(place).OfType<LeaderboardHeading>().ToArray();
            shown.Add(("Event|PlaceBrings", reached[^1]));
            if (reached.Length > 1) shown.Add(("Event|MoreFrom", reached[^2]));
        }
        lines.Fill<Line>(shown.Count, (line, index) => line.SetInfo(shown[index].title, shown[index].band));
    }

    private sealed class Line : WindowComponent
    {
        private readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
        private readonly ListComponent rewards = new() { template = () => new RewardItemComponent(LineHeight), layout = LineLayout.Row(4) };

        public Line()
        {
            layout = LineLayout.Row(Theme.gap);
            Add(title.Grow().Align(Align.Stretch, Align.Center));
            Add(rewards);
        }

        public void SetInfo(LocalizationKey text, LeaderboardHeading band)
        {
            title.SetText(text, band.parameters[^1]);
            rewards.Fill<RewardItemComponent>(band.rewards.Length, (item, index) => item.SetInfo(band.rewards[index]));
        }
    }
}
