using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The season's rewards for the highest total rating that the player's heroes have reached.</summary>
internal static class TrophyRoad
{
    /// <param name="step">The index of the step on the road.</param>
    public static DropItemResponseTO Take(Turn turn, long step)
    {
        var road = turn.economy.ratings.road;
        if (step < 0 || step >= road.Length) throw new Refusal(ErrorCode.NOT_FOUND, "There is no such step");
        var season = turn.person.season;
        return turn.GrantOnce(season.roadTaken, (int)step, season.bestRating >= road[step].rating, GetReward(turn, road[step]));
    }

    public static void TakeAll(Turn turn, Loot loot)
    {
        foreach (var (index, step) in turn.economy.ratings.road.Index())
            if (turn.person.season.bestRating >= step.rating && turn.person.season.roadTaken.Add(index)) loot.Add(GetReward(turn, step));
    }

    private static Reward GetReward(Turn turn, Ratings.Step step) => turn.GetNew(step.reward, step.again);
}
