using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Credits what somebody hasn't taken, and brings strong heroes closer to the others for the next season.</summary>
internal static class SeasonEnd
{
    public static void Settle(Turn turn, int next)
    {
        var person = turn.person;
        var (season, rating) = (person.season, person.GetRating());
        var hasPlayed = person.statistic.seasons.Exists(played => played.id == season.id);
        if (hasPlayed) CreditRest(turn);
        HeroSeasonRatingRecalculationTO[] falls = [.. person.heroes.Select(hero => Lower(turn, hero)).OfType<HeroSeasonRatingRecalculationTO>()];
        if (hasPlayed)
            person.news.season = new SeasonCompletionTO
            {
                season = season.id,
                rating = rating,
                leagueId = turn.economy.ratings.GetLeague(rating),
                heroSeasonRatingRecalculations = falls,
                cargoes = [],
            };
        person.season = new Season { id = next, bestRating = person.GetRating() };
    }

    private static void CreditRest(Turn turn)
    {
        var loot = new Loot(turn);
        TrophyRoad.TakeAll(turn, loot);
        new QuestRewards(turn).TakeAllOfSeason(loot);
        new PassRoad(turn).TakeAll(loot);
        if (!loot.isEmpty) turn.person.news.drops.Add(loot.ToRecord());
    }

    private static HeroSeasonRatingRecalculationTO? Lower(Turn turn, OwnedHero hero)
    {
        var (rules, before) = (turn.economy.ratings.seasonEnd, hero.eloRating);
        if (before <= rules.rating) return null;
        Reward gold = [new Gold { count = (before - rules.rating) / rules.pointsPerGold }];
        turn.Grant(gold);
        hero.eloRating = rules.rating;
        return new HeroSeasonRatingRecalculationTO
        {
            heroId = hero.clientId,
            seasonId = turn.person.season.id,
            achievedRating = before,
            recalculatedRating = rules.rating,
            compensation = Cargoes.Of(turn.economy, gold),
        };
    }
}
