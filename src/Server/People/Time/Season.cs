using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>What counts until the season ends. Whatever wasn't taken by then is credited.</summary>
public sealed class Season : RoadProgress
{
    public int id;

    /// <summary>The highest rating of the season. What it has reached on the road stays so, even if the next matches are lost.</summary>
    public int bestRating;
    public HashSet<int> roadTaken = [];

    /// <summary>The pass of the next season was bought already.</summary>
    public bool hasNextPass;

    /// <summary>How many levels come along with the pass of the next season.</summary>
    public int nextLevels;

    /// <summary>The quests that were opened, and the steps of the chain of wins that were taken.</summary>
    public List<Quest> quests = [];
    public HashSet<int> winsTaken = [];
}

/// <summary>The season's rewards for the rating that all heroes reach together.</summary>
internal static class TrophyRoad
{
    /// <param name="step">From 0.</param>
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

    private static Reward GetReward(Turn turn, Ratings.Step step)
        => turn.GetNew(step.reward, step.again);
}
