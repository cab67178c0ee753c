using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>
/// Credits what somebody hasn't taken, and brings strong heroes closer to the others for the next season. All that they get is told together.
/// </summary>
internal static class SeasonEnd
{
    public static void Settle(Turn turn, int next)
    {
        var (person, season, untold) = (turn.person, turn.person.season, turn.person.seasonEnd);
        var rating = person.GetBestRating();
        var league = turn.economy.ratings.GetLeague(rating);
        var hasPlayed = person.statistic.seasons.Exists(played => played.id == season.id);
        var rest = Credit(turn, hasPlayed ? league : -1);
        HeroSeasonRatingRecalculationTO[] falls = [.. person.heroes.Select(hero => Lower(turn, hero)).OfType<HeroSeasonRatingRecalculationTO>()];
        if (rest.Length + falls.Length > 0 || hasPlayed)
            person.seasonEnd = new SeasonCompletionTO
            {
                season = season.id,
                rating = rating,
                leagueId = league,
                goldForParticipation = falls.Sum(fall => fall.compensation!.Sum(gold => gold.currency.count)) + (untold?.goldForParticipation ?? 0),
                heroSeasonRatingRecalculations = falls,
                cargoes = GiftTable.Sum([.. untold?.cargoes ?? [], .. rest]),
            };
        person.season = new Season { id = next, bestRating = person.GetRating() };
    }

    /// <summary>What is settled after the turn counts for the new season, and whoever was fighting meanwhile is told so.</summary>
    public static void MoveOn(Turn turn, long matchBegin)
    {
        var (person, days) = (turn.person, turn.economy.seasonPass.seasonDays);
        if (person.seasonEnd is { } end && matchBegin < Calendar.GetBegin(Calendar.GetFirstDay(person.season.id, days))) end.hasMatchMovedOn = true;
    }

    /// <param name="league">Below 0 for who was there and didn't fight.</param>
    private static CargoTO[] Credit(Turn turn, int league)
    {
        var loot = new Loot(turn);
        TrophyRoad.TakeAll(turn, loot);
        new QuestRewards(turn).TakeAllOfSeason(loot);
        StepRoad.OfSeason(turn).TakeAll(loot);
        foreach (var honour in turn.economy.ratings.seasonEnd.honours)
            if (league >= honour.league && !turn.HasTrophy(honour.trophy.id)) loot.Add(honour.trophy);
        return [.. loot.ToRecord().slots!.Where(cargo => (Type)cargo.type != Type.ChallengePoint)]; // the pass for which these counted is over
    }

    private static HeroSeasonRatingRecalculationTO? Lower(Turn turn, OwnedHero hero)
    {
        var (rules, before) = (turn.economy.ratings.seasonEnd, hero.eloRating);
        if (before <= rules.rating) return null;
        hero.eloRating = rules.rating;
        return new HeroSeasonRatingRecalculationTO
        {
            heroId = hero.clientId,
            seasonId = turn.person.season.id,
            achievedRating = before,
            recalculatedRating = rules.rating,
            compensation = turn.Grant([new Gold { count = (before - rules.rating) / rules.pointsPerGold }]).slots,
        };
    }
}
