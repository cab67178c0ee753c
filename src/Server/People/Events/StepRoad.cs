using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>A road whose steps have two sides, and the bonuses that can follow the last one without end.</summary>
internal sealed class StepRoad(Turn turn, Road road, RoadProgress progress)
{
    public static StepRoad OfSeason(Turn turn) => new(turn, turn.economy.seasonPass.road, turn.person.season);

    /// <summary>How many steps are reached, bonuses included.</summary>
    public int CountReached()
    {
        var steps = road.steps.Count(step => step.points <= progress.passPoints);
        return steps < road.steps.Length || road.bonusPoints == 0 ? steps : steps + (progress.passPoints - road.steps[^1].points) / road.bonusPoints;
    }

    /// <summary>The points at which a step is reached. Behind the end of the road nothing follows.</summary>
    public int GetPoints(int step)
        => step < road.steps.Length ? road.steps[step].points : road.steps[^1].points + (step + 1 - road.steps.Length) * road.bonusPoints;

    /// <summary>Leads on by so many steps. What was gathered for the next one stays.</summary>
    public void Lift(int steps)
    {
        var reached = CountReached();
        progress.passPoints += GetPoints(reached + steps - 1) - (reached == 0 ? 0 : GetPoints(reached - 1));
    }

    public DropItemResponseTO Take(int step, bool withPass)
    {
        if (withPass && !progress.hasPass) throw new Refusal(ErrorCode.NOT_AVAILABLE, "This comes with the pass");
        if (step < 0 || step >= road.steps.Length && (withPass || road.bonusPoints == 0)) throw new Refusal(ErrorCode.NOT_FOUND, "There is no such step");
        // all bonuses have the same number for the game
        while (step >= road.steps.Length && progress.freeTaken.Contains(step)) step++;
        return turn.GrantOnce(withPass ? progress.passTaken : progress.freeTaken, step, step < CountReached(), GetReward(step, withPass));
    }

    public void TakeAll(Loot loot)
    {
        for (var step = 0; step < CountReached(); step++)
        {
            if (progress.freeTaken.Add(step)) loot.Add(GetReward(step, false));
            if (progress.hasPass && step < road.steps.Length && progress.passTaken.Add(step)) loot.Add(GetReward(step, true));
        }
    }

    /// <summary>Whether something waits to be taken.</summary>
    public bool HasReward() => Enumerable.Range(0, CountReached())
        .Any(step => !progress.freeTaken.Contains(step) || progress.hasPass && step < road.steps.Length && !progress.passTaken.Contains(step));

    private Reward GetReward(int step, bool withPass)
        => step >= road.steps.Length ? road.bonus : withPass ? road.steps[step].pass : road.steps[step].free;
}
