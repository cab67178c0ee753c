using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Events.Contests;

/// <summary>A race: who is just ahead of the player, what places bring, and everybody who takes part.</summary>
internal sealed class RaceComponent : EventComponent
{
    /// <summary>How much wider the board is than what stands beside it, since lines of people need more room.</summary>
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
