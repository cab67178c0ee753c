using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The season's rewards for the highest total rating that the player's heroes have reached.</summary>
internal static class TrophyRoad
{
    /// <param name="step">The index of the step on the road.</param>
    public static DropItemResponseTO Take(CallContext context, long step)
    {
        var road = context.economy.ratings.road;
        if (step < 0 || step >= road.Length) throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such step");
        var season = context.person.season;
        return context.GrantOnce(season.roadTaken, (int)step, season.bestRating >= road[step].rating, GetReward(context, road[step]));
    }

    public static void TakeAll(CallContext context, RewardGrant grant)
    {
        foreach (var (index, step) in context.economy.ratings.road.Index())
            if (context.person.season.bestRating >= step.rating && context.person.season.roadTaken.Add(index)) grant.Add(GetReward(context, step));
    }

    private static Reward GetReward(CallContext context, Ratings.Step step) => context.ChooseUseful(step.reward, step.again);
}
