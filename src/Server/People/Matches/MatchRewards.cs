using Server.Economy;
using Server.Social;
using Server.Store;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>Gives players everything that a match brings. Each match counts once, however often it is reported.</summary>
public static class MatchRewards
{
    /// <param name="match">The result of the match. The player's new ratings and gold reward are written into it.</param>
    public static async Task<BattleDropTO> Settle(this GameServer server, long id, HistoryItem match)
    {
        BattleDropTO? drop = null;
        await server.players.Change(id, person => drop = server.Begin(person).Settle(match));
        return drop!;
    }

    /// <inheritdoc cref="Settle(GameServer, long, HistoryItem)"/>
    /// <param name="isRepeat">Whether the match is a campaign battle that wins no new medal.</param>
    public static BattleDropTO Settle(this CallContext context, HistoryItem match, bool isRepeat = false)
    {
        var (person, ownResult) = (context.person, match.players!.First(player => player.userInfo!.userId == context.person.id));
        var drop = new BattleDropTO { heroId = ownResult.heroClientId };
        if ((BattleType)match.matcher is BattleType.Custom or BattleType.Unknown || person.matches.Contains(match.matchId)) return drop;
        var hero = person.FindHero(ownResult.heroClientId)
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "The player doesn't have the hero of this match");
        drop.before = Describe(context, hero);
        var tournament = TournamentBattle.Find(context, match);
        Remember(person, match);
        SeasonEnd.NoteLateMatch(context, context.GetDay(match));

        var play = RewardEligibility.Judge(context, match, ownResult, isRepeat);
        (ownResult.userHeroEloBefore, ownResult.profileEloBefore) = (hero.eloRating, person.GetRating());
        if (ownResult.isRated && play.isDecided) Rate(context, hero, ownResult.win);
        Note(context, hero, ownResult);
        if (play.isDecided) context.NoteEventBattle(match, ownResult, play.isFought);
        drop.ratingProgress = new RatingTO { totalCups = ownResult.heroScore, heroRateCups = ownResult.heroScore };
        if (play.isFought || play.isLetDown) Reward(context, hero, match, ownResult, drop, isWon: play.isFought && ownResult.win);
        else drop.noSpoils = play.noRewardReason;
        drop.tournament = tournament?.Describe();
        drop.boostersBurn = context.RefundBooster(match, ownResult);
        if (!HeroLeague.Counts(context, match)) return drop;
        var league = HeroLeague.GetLeague(context, hero);
        if (play.isDecided) drop.heroLeagueTokensDetails = HeroLeague.Add(context, hero, match, ownResult.win, play.isFought);
        if (HeroLeague.GetLeague(context, hero) > league)
            drop.bonus = [.. drop.bonus ?? [], context.Grant(context.economy.heroLeagues.riseReward, hero)];
        drop.heroLeague = HeroLeagueMapper.Of(context, hero);
        if (hero.row.lostIn != match.matchId) drop.heroLeague.saveStreakCounter = 0; // only a row of victories that this match has ended can be kept
        return drop;
    }

    /// <summary>The player's day on which a match has begun. The player's clock can be ahead of the system's, by which matches are timed.</summary>
    public static int GetDay(this CallContext context, HistoryItem match)
        => Calendar.GetDay(Math.Min(context.now, match.startBattleTime + context.person.clock.ahead));

    private static void Remember(Person person, HistoryItem match)
    {
        person.matches.Insert(0, match.matchId);
        if (person.matches.Count > RecordedMatch.Remembered) person.matches.RemoveAt(RecordedMatch.Remembered);
        var computers = match.players!.Where(player => player.userInfo!.userId < 0);
        person.justSeen = PreviousMatch.Of(match.mapId, computers.Select(player => (player.userInfo!.name, player.heroClientId)));
    }

    private static BeforeMatchTO Describe(CallContext context, OwnedHero hero) => new()
    {
        experience = context.person.experience,
        rating = context.person.GetRating(),
        bestRating = context.person.season.bestRating,
        passPoints = context.person.season.passPoints,
        eventPoints = [.. from occurrence in context.GetEvents()
                          let progress = context.person.ReadProgress(occurrence)
                          select new ChallengePoint { challengeId = occurrence.rules.number, count = progress.passPoints }],
        heroPoints = hero.roadPoints,
        heroLeague = HeroLeagueMapper.FindPlace(context, hero),
    };

    /// <param name="isWon">Whether the match brings the reward of a victory, instead of a defeat.</param>
    private static void Reward(CallContext context, OwnedHero hero, HistoryItem match, HistoryItem.Player ownResult, BattleDropTO drop, bool isWon)
    {
        var (rules, person) = (context.economy.matches, context.person);
        var result = isWon ? rules.win : rules.defeat;
        person.lastMatch = context.now;
        drop.experience = result.experience;
        drop.heroProgress.tokensBase = result.roadPoints;
        if (hero.HasRankPass(context.economy.heroes)) drop.heroProgress.tokensHeroPass = result.rankPassPoints;
        else drop.heroProgress.tokensMissedWithoutPass = result.rankPassPoints;
        drop.battlePassProgress.gameOutcomeTokens = result.passPoints;
        if (isWon) drop.slotChest = AddChest(person, rules);
        var ofTheDay = isWon ? TakeAwardOfTheDay(context, hero, match) : default;
        ownResult.gold = result.gold + ofTheDay.gold + context.economy.modes.GetGoldOfPlace((BattleType)match.matcher, ownResult.position);
        Reward reward =
        [
            new Gold { count = ownResult.gold }, new Gems { count = ofTheDay.gems }, new Copies { count = result.copies },
            new Souls { count = result.souls }, new PassPoints { count = result.passPoints },
        ];
        var grant = new RewardGrant(context);
        grant.Add(reward, hero);
        context.AddMatch(match, ownResult, isWon, grant);
        drop.bonus = [grant.ToRecord()];
        hero.roadPoints += drop.heroProgress.GetTotalTokens();
        context.AddExperience(result.experience);
        Count(context, hero, match, ownResult);
        new QuestGiver(context).OpenEvents(); // some events only open after a player's first matches
        Referrals.Count(context, match);
        context.AwardTrophies();
    }

    /// <summary>Counts a match for statistics and quests.</summary>
    private static void Count(CallContext context, OwnedHero hero, HistoryItem match, HistoryItem.Player ownResult)
    {
        var person = context.person;
        person.statistic.Add(match, ownResult, person.season.id, person.GetBestRating());
        hero.statistic.Add(match, ownResult, person.season.id, hero.eloRating);
        AddCounts(person, ownResult);
        int[] cards
            = ownResult.battleSkills == null ? hero.GetCards(context.server.records) : [.. ownResult.battleSkills.Select(card => card.clientId)];
        foreach (var quest in person.quests.daily.Where(quest => quest.isOwn && !quest.taken)) quest.CountMatch(ownResult, cards);
    }

    /// <summary>
    /// Returns by how much the rules of the day change the gold and gems of a victory. Also counts the hero's victories of the day.
    /// </summary>
    private static (int gold, int gems) TakeAwardOfTheDay(CallContext context, OwnedHero hero, HistoryItem match)
    {
        if (match.matcher == (int)BattleType.Campaign) return default;
        var daily = context.economy.matches.daily;
        var gold = IsOfTheDay(context, match) ? context.economy.modes.goldOfTheDay : 0;
        hero.victoriesToday++;
        if (hero.victoriesToday > daily.victories) return (gold - daily.gold, 0);
        return daily.GetType(hero.clientId, context.person.today.number) == HeroAwardType.Gems ? (gold - daily.gold, daily.gems) : (gold, 0);
    }

    /// <summary>Whether a match was of the type that brought additional gold on the day when the match began.</summary>
    private static bool IsOfTheDay(CallContext context, HistoryItem match)
        => context.economy.modes.GetOfTheDay(context.GetDay(match)).type == (BattleType)match.matcher;

    private static ChestsTO.BaseTO AddChest(Person person, Matches rules)
    {
        var number = person.chestWins++;
        var chest = number < rules.firstChests.Length && !person.HasEarlierSchedule() ? rules.firstChests[number]
            : rules.chests[number % rules.chests.Length];
        person.chests.Insert(0, chest);
        return new() { id = (int)chest, clientId = (int)chest };
    }

    private static void Rate(CallContext context, OwnedHero hero, bool won)
    {
        hero.eloRating += context.economy.ratings.GetChange(hero.eloRating, won);
        hero.rating += context.economy.ratings.GetChange(hero.rating, won);
        var season = context.person.season;
        season.bestRating = Math.Max(season.bestRating, context.person.GetRating());
    }

    /// <summary>Writes the player's new ratings and league into the result of the match.</summary>
    private static void Note(CallContext context, OwnedHero hero, HistoryItem.Player ownResult)
    {
        ownResult.heroScoreTotal = ownResult.userHeroElo = hero.eloRating;
        ownResult.userInfo!.leagueRating = ownResult.profileElo = context.person.GetRating();
        ownResult.userInfo.leagueIndex = context.person.GetLeague(context.economy.ratings);
        ownResult.heroScore = ownResult.userHeroEloDelta = ownResult.profileEloDelta = ownResult.userHeroElo - ownResult.userHeroEloBefore;
    }

    private static void AddCounts(Person person, HistoryItem.Player ownResult)
    {
        if (person.counts.Length < PlayerStatistic.KeysCount) Array.Resize(ref person.counts, PlayerStatistic.KeysCount);
        var counts = ownResult.values ?? [];
        for (var key = 0; key < Math.Min(counts.Length, person.counts.Length); key++)
            if (float.IsFinite(counts[key]))
                person.counts[key] = PlayerStatistic.Join((PlayerStatistic.Key)key, person.counts[key], counts[key]);
        // the statistics of a single match don't contain victories
        if (ownResult.win) person.counts[(int)PlayerStatistic.Key.MultiplayerWins]++;
    }
}
