using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The levels of the season's pass, and the bonuses that follow the last one without end.</summary>
internal sealed class PassRoad(Turn turn)
{
    private readonly SeasonPass pass = turn.economy.seasonPass;
    private readonly Season season = turn.person.season;

    /// <summary>How many steps are reached.</summary>
    public int CountReached()
    {
        var end = pass.levels.Length * pass.levelPoints;
        return season.passPoints < end ? season.passPoints / pass.levelPoints : pass.levels.Length + (season.passPoints - end) / pass.bonusPoints;
    }

    /// <summary>The points at which a step is reached.</summary>
    public int GetPoints(int step)
        => Math.Min(step + 1, pass.levels.Length) * pass.levelPoints + Math.Max(0, step + 1 - pass.levels.Length) * pass.bonusPoints;

    public DropItemResponseTO Take(int step, bool withPass)
    {
        if (withPass && !season.hasPass) throw new Refusal(ErrorCode.NOT_AVAILABLE, "This comes with the season's pass");
        if (step < 0 || withPass && step >= pass.levels.Length) throw new Refusal(ErrorCode.NOT_FOUND, "There is no such step");
        // all bonuses have the same number for the game
        while (step >= pass.levels.Length && season.freeTaken.Contains(step)) step++;
        return turn.GrantOnce(withPass ? season.passTaken : season.freeTaken, step, step < CountReached(), GetReward(step, withPass));
    }

    public void TakeAll(Loot loot)
    {
        for (var step = 0; step < CountReached(); step++)
        {
            if (season.freeTaken.Add(step)) loot.Add(GetReward(step, false));
            if (season.hasPass && step < pass.levels.Length && season.passTaken.Add(step)) loot.Add(GetReward(step, true));
        }
    }

    private Reward GetReward(int step, bool withPass)
        => step >= pass.levels.Length ? pass.bonus : withPass ? pass.levels[step].pass : pass.levels[step].free;
}
