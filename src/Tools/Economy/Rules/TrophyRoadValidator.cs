using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;

namespace Tools.Economy.Rules;

/// <summary>Steps of a road are in ascending order, and each league after the first starts at a step.</summary>
internal sealed class TrophyRoadValidator : EconomyValidator
{
    private const string Message = "The values must rise";

    protected override void Check()
    {
        var ratings = economy.ratings;
        ExpectRise(ratings.road, step => step.rating, Message);
        foreach (var step in ratings.road)
            Expect(step.again.Any() == step.reward.Any(belonging => belonging is Border), step,
                "A border needs \"again\", the reward for players who already have it. Other rewards don't");
        ExpectRise(ratings.defeat, loss => loss.from, Message);
        ExpectRise([.. economy.heroes.road.SelectMany(rank => rank.steps)], step => step.points, Message);
        ExpectRise(economy.campaign.chests, chest => chest.stars, Message);
        ExpectRise(economy.quests.wins, step => step.wins, Message);
        Expect(IsRising(ratings.leagues), ratings, Message, nameof(Ratings.leagues));
        Expect(economy.matches.opponents.names.Length >= economy.heroLeagues.places, economy.matches.opponents,
            "Two rivals in a hero league would have the same name");
        Expect(IsRising(economy.heroLeagues.leagues), economy.heroLeagues, Message, nameof(HeroLeagues.leagues));
        Expect(DatabaseManager.GetFiltered<LeagueInfo>().Select(league => league.leagueIndex).Order()
            .SequenceEqual(Enumerable.Range(0, ratings.leagues.Length)),
            ratings, "Each league has one record in content/data/leagues, and each record a league", nameof(Ratings.leagues));
        foreach (var league in ratings.leagues.Skip(1))
            Expect(ratings.road.Any(step => step.rating == league), ratings, $"The road needs a step at {league}, where a league begins",
                nameof(Ratings.road));
        var medals = DatabaseManager.GetFiltered<CampaignMapInfo>(campaign => campaign.enabled).Min(campaign => campaign.maxMedals);
        Expect(economy.campaign.chests[^1].stars <= medals, economy.campaign.chests[^1], $"A campaign has only {medals} medals");
    }

    /// <summary>Whether the steps rise from 0, where every player starts.</summary>
    private static bool IsRising(int[] steps) => steps[0] == 0 && steps.Zip(steps.Skip(1)).All(pair => pair.First < pair.Second);
}
