using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Takes the rewards that the player has reached on the roads of the season and of the heroes, and in the battle pass.</summary>
internal sealed class TakeRoadRewards : Habit
{
    public override void Follow(Player player)
    {
        var season = player.person.season;
        foreach (var (index, step) in player.economy.ratings.road.Index())
            if (season.bestRating >= step.rating && !season.roadTaken.Contains(index))
                player.Take([player.rewards.OfRating()[0]], Calls.Leagues.Take,
                    new TrophyRoadClaimRewardRequestTO { seasonId = season.id, rewardId = index + 1 });
        if (player.isEvening)
            player.Take(PromisedRewards.OfSteps(player.FindEvent(ChallengesTO.BattlePass)!, season.passPoints), Calls.Events.TakeAllSteps,
                new TakeChallengeAllCargoTO { challengeId = ChallengesTO.BattlePass });
        foreach (var hero in player.heroes.ToList()) TakeRewards(player, hero);
    }

    private static void TakeRewards(Player player, OwnedHero hero)
    {
        foreach (var (index, rank) in player.economy.heroes.road.Index())
        {
            int[] steps =
            [
                .. from step in rank.steps.Index()
                   where hero.roadPoints >= step.Item.points && !hero.roadTaken.Contains(HeroRoad.GetNumber(index + 1, step.Index))
                   select step.Index,
            ];
            if (steps.Length > 0)
                player.Take(player.rewards.OfHero(player.person.FindHero(hero.clientId)!, rank: index + 1), Calls.Leagues.TakeForHero,
                    new HeroTrophyRoadClaimRewardRequestTO { heroId = hero.clientId, rank = index + 1, stepIndex = steps });
        }
    }
}
