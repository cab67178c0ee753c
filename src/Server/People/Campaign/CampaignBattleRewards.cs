using Server.Battles.Judging;
using Server.Economy;
using VL2.Gameplay.Scripts;
using VL2.ServerApi;
using Network = VL2.Gameplay.Modules.Network;

namespace Server.People;

/// <summary>
/// Gives the rewards of campaign battles. The battles run on the player's machine, so the server replays them to check the results. Only victories
/// from before an update count without a replay.
/// </summary>
internal static class CampaignBattleRewards
{
    /// <summary>Each battle counts as at least this long, in milliseconds, even if the player leaves at once.</summary>
    private const long ShortestBattle = 1000;

    /// <summary>Each victory that can't be replayed counts as at least this long, in milliseconds.</summary>
    private const long ShortestVictory = 60_000;

    /// <summary>The maximum duration of all battles that are replayed for one call, in milliseconds.</summary>
    private const long LongestTime = CampaignGamesTO.MaxGames * ReplayData.MaxTicks * Network.Module.ONE_TICK_TIME_MS;

    /// <param name="games">The battles that the client reports.</param>
    /// <param name="rules">The hash of the client's current rules.</param>
    /// <param name="address">The network address from which the battles were reported.</param>
    /// <returns>The rewards for all new medals, and the details of the last battle that counts.</returns>
    public static async Task<CampaignResponseTO> Settle(this CallContext context, CampaignGameTO[] games, string? rules, string address)
    {
        context.server.rulebook.Check(rules);
        var (person, progress, sum) = (context.person, context.person.campaign, new CampaignResponseTO());
        CampaignGameTO[] older = progress.CanHaveOlder(rules) ? FindOlder(progress, games, rules) : [];
        CampaignGameTO[] news
            = [.. games.Where(game => game.exact == rules && progress.CanUseNumber(game.id)).DistinctBy(game => game.id)
                .Take(CampaignGamesTO.MaxGames)];
        CheckTime(context, news.Sum(game => Math.Max(ShortestBattle, CampaignReferee.GetLength(game))));
        var judged = await Task.WhenAll(news.Select(game => context.server.referee.Judge(person, game, address)));
        foreach (var battle in older.Select(AcceptUnverified).Concat(judged)) Add(battle);
        foreach (var game in older.Concat(news)) progress.numbers.UseUp(game.id);
        progress.numbers.Refill();
        (progress.rules, progress.silence) = (rules, 0);
        return sum;

        void Add(CampaignBattleResult? battle)
        {
            if (battle == null || FindError(context, battle.map, battle.difficulty, battle.skirmish, battle.victories) != null) return;
            if (battle.isHelped && !person.campaign.CanBeHelped(battle.place)) return; // the friends' help at this place is used up
            var answer = context.Settle(battle);
            sum.AddMedals(answer.medals ?? []);
            sum.drop = answer.drop;
        }
    }

    /// <summary>Why the player can't have fought this battle; null if they can.</summary>
    /// <param name="skirmish">The place with troublemakers; 0 for the map itself.</param>
    /// <param name="victories">How often the player had beaten the troublemakers there before.</param>
    public static RefusedException? FindError(CallContext context, int map, int difficulty, int skirmish = 0, int victories = 0)
    {
        if (Conquest.Find(context, skirmish > 0 ? skirmish : map) is not { } conquest) return new(ErrorCode.NOT_FOUND, "No campaign has this map");
        var isOpen = skirmish > 0 ? conquest.CanFightSkirmish(skirmish, victories) : conquest.CanFight(map, difficulty);
        return isOpen ? null : new(ErrorCode.VALIDATION, "This map is still locked, or has no such difficulty");
    }

    /// <summary>Records a battle, and gives its rewards. The caller has to check that the player could fight there.</summary>
    public static CampaignResponseTO Settle(this CallContext context, CampaignBattleResult battle)
    {
        var isRepeat = battle is not { won: true, skirmish: 0 } || battle.difficulty <= context.person.campaign.stars.GetValueOrDefault(battle.map);
        var answer = new CampaignResponseTO { drop = context.Settle(battle.ToMatch(context), isRepeat) };
        context.person.campaign.Record(battle);
        if (!isRepeat) AddMedals(context, battle, answer);
        return answer;
    }

    /// <summary>
    /// Throws if the new battles took longer than the time since the earlier ones. Time that is left over can be used by battles that are reported
    /// later.
    /// </summary>
    /// <param name="length">The total duration of the new battles, in milliseconds.</param>
    private static void CheckTime(CallContext context, long length)
    {
        var (progress, now) = (context.person.campaign, context.person.clock.system);
        var start = Math.Max(progress.lastBattle, now - LongestTime);
        if (now - start < length) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The battle was shorter than possible");
        progress.lastBattle = start + length;
    }

    /// <summary>
    /// Finds the new victories from before an update, which can't be replayed. If only the server owner's records have changed, no more victories
    /// count than fit into the client's time offline: see <see cref="CampaignProgress.silence"/>.
    /// </summary>
    private static CampaignGameTO[] FindOlder(CampaignProgress progress, CampaignGameTO[] games, string rules)
    {
        var victories = from game in games
                        where game.exact != rules && game.win
                        where game.skirmish > 0 ? game.victories >= progress.skirmishes.GetValueOrDefault(game.skirmish)
                            : game.stars > progress.stars.GetValueOrDefault(game.game)
                        group game by game.skirmish > 0 ? (game.skirmish, game.victories) : (game.game, 0) into alike
                        select alike.MaxBy(game => game.stars);
        var rest = progress.HasOnlyOtherRecords(rules) ? progress.silence : long.MaxValue;
        return [.. victories.TakeWhile(game => (rest -= long.Max(ShortestVictory, CampaignReferee.GetLength(game))) >= 0)];
    }

    /// <summary>Turns a victory that can't be replayed into a battle without statistics.</summary>
    private static CampaignBattleResult AcceptUnverified(CampaignGameTO game) => new()
    {
        number = game.id, map = game.game, difficulty = game.stars, skirmish = game.skirmish, victories = game.victories, hero = game.heroId,
        won = true,
    };

    private static void AddMedals(CallContext context, CampaignBattleResult battle, CampaignResponseTO answer)
    {
        var medals = context.person.campaign.stars;
        var before = medals.GetValueOrDefault(battle.map);
        var lands = CountOpenLands(context);
        medals[battle.map] = battle.difficulty;
        context.person.CountMedals();
        if (CountOpenLands(context) > lands) context.Offer(Offers.Occasion.NewLand);
        Reward rewards = [.. context.economy.campaign.stars[before..battle.difficulty].SelectMany(medal => medal)];
        answer.AddMedals(context.Grant(rewards, context.person.ChooseHero(battle.hero)).slots!);
        context.AwardTrophies();
    }

    private static int CountOpenLands(CallContext context) => Conquest.GetAll(context).Count(conquest => conquest.isOpen);
}
