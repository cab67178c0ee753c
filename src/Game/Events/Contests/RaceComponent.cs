using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Events.Contests;

/// <summary>Who is just ahead of the player in a race, what places bring, and everybody who takes part.</summary>
internal sealed class RaceComponent : EventComponent
{
    /// <summary>Lines of people need more room than what stands beside them.</summary>
    public const float BoardShare = 1.25f;

    private readonly ContestGoalComponent goal = new(lines: 2);
    private readonly ContestPrizeComponent prize = new();
    private readonly ContestBoardComponent board = new();

    public RaceComponent()
    {
        layout = new LineLayout(false, Theme.gap);
        var own = Add(new Group { layout = new LineLayout(true, Theme.smallGap) }.Grow());
        own.Add(goal);
        own.Add(prize);
        Add(board.Grow(BoardShare));
    }

    public override void SetInfo(CurrentEvent current)
    {
        var race = current.progress.challengeRace!;
        var rows = ContestRows.Of(race.ladder ?? [], race.rewards ?? []);
        goal.SetInfo(rows, current.rules.pointsForVictory);
        prize.SetInfo(rows);
        board.SetRows(rows);
    }
}
