using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Ends a season for a player: gives them all rewards they have reached, and lowers the ratings of strong heroes for the next season. A single
/// message tells the player the results, unless they don't know seasons yet.
/// </summary>
internal static class SeasonEnd
{
    /// <param name="next">The number of the next season.</param>
    public static void Settle(CallContext context, int next)
    {
        var (person, season, untold) = (context.person, context.person.season, context.person.seasonEnd);
        var rating = person.GetBestRating();
        var league = context.economy.ratings.GetLeague(rating);
        var played = person.statistic.seasons.Find(played => played.id == season.id);
        var place = played == null ? 0 : context.server.seasonLeaderboards.GetLastPlace(season.id, person.id, played.rating);
        var prize = place == 0 ? [] : context.server.seasonLeaderboards.GetPrize(place);
        var earned = Credit(context, played == null ? -1 : league, prize);
        var rest = CreditRest(context);
        if (played != null) StoreInTrophies(context, new() { p = place, li = league, r = rating });
        HeroSeasonRatingRecalculationTO[] falls = [.. person.heroes.Select(hero => Lower(context, hero)).OfType<HeroSeasonRatingRecalculationTO>()];
        if (context.NeverOpens(FeatureId.Season)) TellRewards(context, [.. earned, .. rest, .. falls.SelectMany(fall => fall.compensation!)]);
        else if (!context.Keeps(FeatureId.Season) && (earned.Length + rest.Length + falls.Length > 0 || played != null))
            person.seasonEnd = new SeasonCompletionTO
            {
                season = season.id,
                rating = rating,
                leagueId = league,
                place = place,
                proLeaguePercentage = context.server.seasonLeaderboards.GetHighestPercent(season.id),
                chests = [.. untold?.chests ?? [], .. prize.OfType<Chest>().Select(chest => chest.Show())],
                goldForParticipation = falls.Sum(fall => fall.compensation!.Sum(gold => gold.currency.count)) + (untold?.goldForParticipation ?? 0),
                heroSeasonRatingRecalculations = falls,
                cargoes = GiftKinds.Sum([.. untold?.cargoes ?? [], .. earned, .. rest]),
                hadRest = untold?.hadRest == true || rest.Length > 0,
            };
        person.season = Begin(context, next);
    }

    /// <summary>
    /// If a match began before the season changed, the message about the end of the old season says that the match counts for the new one.
    /// </summary>
    public static void NoteLateMatch(CallContext context, int matchDay)
    {
        var (person, days) = (context.person, context.economy.seasonPass.seasonDays);
        if (person.seasonEnd is { } end && matchDay < Calendar.GetFirstDay(person.season.id, days)) end.hasMatchMovedOn = true;
    }

    /// <summary>Shows only the rewards to players who never hear of seasons. Trophies have a window of their own.</summary>
    private static void TellRewards(CallContext context, IEnumerable<CargoTO> rewards)
    {
        var slots = GiftKinds.Sum([.. rewards.Where(cargo => (GiftType)cargo.type != GiftType.Trophy)]);
        if (slots.Length > 0) context.person.news.drops.Add(new() { slots = slots });
    }

    /// <summary>The next season, with the pass and levels that the player has bought in advance.</summary>
    private static Season Begin(CallContext context, int id) => new()
    {
        id = id,
        bestRating = context.person.GetRating(),
        hasPass = context.person.season.hasNextPass,
        passPoints = context.person.season.nextLevels * context.economy.seasonPass.levelPoints,
    };

    /// <summary>Gives the rewards for the player's league and place. Where seasons never open, no trophy tells of them.</summary>
    /// <param name="league">The player's league; negative if no match has brought them a reward in the season.</param>
    /// <param name="prize">
    /// The prize for the player's place in the season's ranking. Its chests stay closed, so that the player can open them later.
    /// </param>
    private static CargoTO[] Credit(CallContext context, int league, Reward prize)
    {
        var grant = RewardGrant.For(context, FeatureId.Season);
        if (league >= 0) grant.Add(context.economy.ratings.seasonEnd.GetShare(league));
        foreach (var item in prize)
            if (item is Chest chest) context.person.chests.InsertRange(0, Enumerable.Repeat(chest.kind, chest.count));
            else grant.Add(item);
        foreach (var honour in context.NeverOpens(FeatureId.Season) ? [] : context.economy.ratings.seasonEnd.honours)
            if (league >= honour.league && !context.HasTrophy(honour.trophy.id)) grant.Add(honour.trophy);
        return grant.ToRecord().slots!;
    }

    /// <summary>Gives the season's rewards that the player has reached but not taken.</summary>
    private static CargoTO[] CreditRest(CallContext context)
    {
        var grant = RewardGrant.For(context, FeatureId.Season);
        TrophyRoad.TakeAll(context, grant);
        new QuestRewards(context).TakeAllOfSeason(grant);
        RewardRoad.OfSeason(context).TakeAll(grant);
        // the player isn't told about points for the pass, since its season is over
        return [.. grant.ToRecord().slots!.Where(cargo => (GiftType)cargo.type != GiftType.ChallengePoint)];
    }

    /// <summary>
    /// Stores the season's result with each league trophy for which it was good enough, unless the trophy has a better one already.
    /// </summary>
    private static void StoreInTrophies(CallContext context, ThingSeasonTO season)
    {
        foreach (var honour in context.economy.ratings.seasonEnd.honours)
            if (season.li >= honour.league && context.person.trophies.Find(trophy => trophy.id == honour.trophy.id) is { } trophy
                && season.r > (trophy.season?.r ?? -1)) trophy.season = season;
    }

    private static HeroSeasonRatingRecalculationTO? Lower(CallContext context, OwnedHero hero)
    {
        var (rules, before) = (context.economy.ratings.seasonEnd, hero.eloRating);
        if (before <= rules.rating) return null;
        hero.eloRating = rules.rating;
        return new HeroSeasonRatingRecalculationTO
        {
            heroId = hero.clientId,
            seasonId = context.person.season.id,
            achievedRating = before,
            recalculatedRating = rules.rating,
            compensation = context.Grant([new Gold { count = (before - rules.rating) / rules.pointsPerGold }]).slots,
        };
    }
}
