using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Ends a season for a player: gives them all rewards they have reached, and lowers the ratings of strong heroes for the next season. A single
/// message tells the player the results.
/// </summary>
internal static class SeasonEnd
{
    public static void Settle(Turn turn, int next)
    {
        var (person, season, untold) = (turn.person, turn.person.season, turn.person.seasonEnd);
        var rating = person.GetBestRating();
        var league = turn.economy.ratings.GetLeague(rating);
        var played = person.statistic.seasons.Find(played => played.id == season.id);
        var place = played == null ? 0 : turn.server.ladder.GetLastPlace(season.id, person.id, played.rating);
        var prize = place == 0 ? [] : turn.server.ladder.GetPrize(place);
        var earned = Credit(turn, played == null ? -1 : league, prize);
        var rest = CreditRest(turn);
        if (played != null) Engrave(turn, new() { p = place, li = league, r = rating });
        HeroSeasonRatingRecalculationTO[] falls = [.. person.heroes.Select(hero => Lower(turn, hero)).OfType<HeroSeasonRatingRecalculationTO>()];
        if (earned.Length + rest.Length + falls.Length > 0 || played != null)
            person.seasonEnd = new SeasonCompletionTO
            {
                season = season.id,
                rating = rating,
                leagueId = league,
                place = place,
                proLeaguePercentage = turn.server.ladder.GetHighestPercent(season.id),
                chests = [.. untold?.chests ?? [], .. prize.OfType<Chest>().Select(chest => chest.Show())],
                goldForParticipation = falls.Sum(fall => fall.compensation!.Sum(gold => gold.currency.count)) + (untold?.goldForParticipation ?? 0),
                heroSeasonRatingRecalculations = falls,
                cargoes = GiftTable.Sum([.. untold?.cargoes ?? [], .. earned, .. rest]),
                hadRest = untold?.hadRest == true || rest.Length > 0,
            };
        person.season = Begin(turn, next);
    }

    /// <summary>
    /// If a match began before the season changed, the message about the end of the old season says that the match counts for the new one.
    /// </summary>
    public static void MoveOn(Turn turn, int matchDay)
    {
        var (person, days) = (turn.person, turn.economy.seasonPass.seasonDays);
        if (person.seasonEnd is { } end && matchDay < Calendar.GetFirstDay(person.season.id, days)) end.hasMatchMovedOn = true;
    }

    /// <summary>The next season, with the pass and levels that the player has bought in advance.</summary>
    private static Season Begin(Turn turn, int id) => new()
    {
        id = id,
        bestRating = turn.person.GetRating(),
        hasPass = turn.person.season.hasNextPass,
        passPoints = turn.person.season.nextLevels * turn.economy.seasonPass.levelPoints,
    };

    /// <summary>Gives the rewards for the player's league and place.</summary>
    /// <param name="league">The player's league; negative if no match has brought them a reward in the season.</param>
    /// <param name="prize">
    /// The prize for the player's place in the season's ranking. Its chests stay closed, so that the player can open them later.
    /// </param>
    private static CargoTO[] Credit(Turn turn, int league, Reward prize)
    {
        var loot = new Loot(turn);
        if (league >= 0) loot.Add(turn.economy.ratings.seasonEnd.GetShare(league));
        foreach (var some in prize)
            if (some is Chest chest) turn.person.chests.InsertRange(0, Enumerable.Repeat(chest.kind, chest.count));
            else loot.Add(some);
        foreach (var honour in turn.economy.ratings.seasonEnd.honours)
            if (league >= honour.league && !turn.HasTrophy(honour.trophy.id)) loot.Add(honour.trophy);
        return loot.ToRecord().slots!;
    }

    /// <summary>Gives the season's rewards that the player has reached but not taken.</summary>
    private static CargoTO[] CreditRest(Turn turn)
    {
        var loot = new Loot(turn);
        TrophyRoad.TakeAll(turn, loot);
        new QuestRewards(turn).TakeAllOfSeason(loot);
        StepRoad.OfSeason(turn).TakeAll(loot);
        // the player isn't told about points for the pass, since its season is over
        return [.. loot.ToRecord().slots!.Where(cargo => (GiftType)cargo.type != GiftType.ChallengePoint)];
    }

    /// <summary>
    /// Stores the season's result with each league trophy for which it was good enough, unless the trophy has a better one already.
    /// </summary>
    private static void Engrave(Turn turn, ThingSeasonTO season)
    {
        foreach (var honour in turn.economy.ratings.seasonEnd.honours)
            if (season.li >= honour.league && turn.person.trophies.Find(trophy => trophy.id == honour.trophy.id) is { } trophy
                && season.r > (trophy.season?.r ?? -1)) trophy.season = season;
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
