using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Events.Contests;

/// <summary>Who is just ahead of the player in a race, what places bring, and everybody who takes part.</summary>
internal sealed class RaceComponent : EventComponent
{
    private const float NarrowestColumn = 400;

    private readonly ContestGoalComponent goal = new();
    private readonly ContestPrizeComponent prize = new();
    private readonly ContestBoardComponent board = new();

    public RaceComponent()
    {
        layout = new GridLayout(NarrowestColumn, Theme.gap, 2);
        var own = Add(new Group { layout = new LineLayout(true, Theme.smallGap) });
        own.Add(goal);
        own.Add(prize);
        Add(board);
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
