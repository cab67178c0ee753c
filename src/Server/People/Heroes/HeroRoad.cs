using VL2.ServerApi;

namespace Server.People;

/// <summary>The rewards on the road of each hero, rank by rank.</summary>
internal static class HeroRoad
{
    /// <summary>The number of a step on the whole road. It is stored when the player takes the step's reward.</summary>
    /// <param name="rank">From 1.</param>
    /// <param name="step">Within the rank, from 0.</param>
    public static int GetNumber(int rank, int step) => rank * 100 + step;

    public static DropItemResponseTO Take(CallContext context, OwnedHero hero, int rank, int step, bool withPass)
    {
        var road = context.economy.heroes.road;
        if (rank < 1 || rank > road.Length || step < 0 || step >= road[rank - 1].steps.Length)
            throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such step");
        if (withPass && !hero.passes.Contains(rank))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This needs the pass of the rank");
        var place = road[rank - 1].steps[step];
        return context.GrantOnce(withPass ? hero.passTaken : hero.roadTaken, GetNumber(rank, step), hero.roadPoints >= place.points,
            withPass ? place.pass : place.free, hero);
    }

    public static void TakeAll(CallContext context, OwnedHero hero, RewardGrant grant)
    {
        foreach (var (index, rank) in context.economy.heroes.road.Index())
            foreach (var (step, place) in rank.steps.Index().Where(step => hero.roadPoints >= step.Item.points))
            {
                var number = GetNumber(index + 1, step);
                if (hero.roadTaken.Add(number)) grant.Add(place.free, hero);
                if (hero.passes.Contains(index + 1) && hero.passTaken.Add(number)) grant.Add(place.pass, hero);
            }
    }
}
