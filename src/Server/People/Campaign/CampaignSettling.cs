using Server.Battles.Judging;
using VL2.Gameplay.Scripts;
using VL2.ServerApi;
using Network = VL2.Gameplay.Modules.Network;

namespace Server.People;

/// <summary>
/// Gives the rewards of campaign battles. These run on the player's machine, and the server replays them: it only rewards what happens in the replay,
/// and nothing twice.
/// </summary>
internal static class CampaignSettling
{
    /// <summary>The minimum duration of a battle in milliseconds, even if the player leaves at once.</summary>
    private const long ShortestBattle = 1000;

    /// <summary>The minimum duration of a victory, in milliseconds.</summary>
    private const long ShortestVictory = 60_000;

    /// <summary>
    /// The maximum duration of all battles of one call together, in milliseconds. Players who were away for longer haven't fought all the time.
    /// </summary>
    private const long LongestTime = CampaignGamesTO.Most * MatchScript.LongestMatch * Network.Module.ONE_TICK_TIME_MS;

    /// <param name="games">The reported battles. Impossible ones are skipped, so that they don't block the others.</param>
    /// <param name="rules">The hash of the client's current rules.</param>
    /// <param name="address">The network address from which the battles were reported.</param>
    /// <returns>The rewards of all battles together, and all details of the last one.</returns>
    public static async Task<CampaignResponseTO> Settle(this Turn turn, CampaignGameTO[] games, string? rules, string address)
    {
        turn.server.rulebook.Check(rules);
        var (person, progress, sum) = (turn.person, turn.person.campaign, new CampaignResponseTO());
        CampaignGameTO[] older = progress.CanHaveOlder(rules) ? FindOlder(progress, games, rules) : [];
        CampaignGameTO[] news
            = [.. games.Where(game => game.exact == rules && progress.CanHave(game.id)).DistinctBy(game => game.id).Take(CampaignGamesTO.Most)];
        CheckTime(turn, news.Sum(game => Math.Max(ShortestBattle, CampaignReferee.GetLength(game))));
        var judged = await Task.WhenAll(news.Select(game => turn.server.referee.Judge(person, game, address)));
        foreach (var battle in older.Select(Believe).Concat(judged)) Add(battle);
        foreach (var game in older.Concat(news)) progress.numbers.UseUp(game.id);
        progress.numbers.Refill();
        (progress.rules, progress.silence) = (rules, 0);
        return sum;

        void Add(FoughtBattle? battle)
        {
            if (battle == null || FindFault(turn, battle.map, battle.difficulty, battle.skirmish, battle.victories) != null) return;
            if (battle.isHelped && !person.campaign.CanBeHelped(battle.place)) return; // an earlier battle of this call may have used the help
            var answer = turn.Settle(battle);
            sum.gold += answer.gold;
            sum.gems += answer.gems;
            sum.drop = answer.drop;
        }
    }

    /// <summary>Why the player can't have fought there; null if they can.</summary>
    /// <param name="skirmish">The place with troublemakers; 0 for the map itself.</param>
    /// <param name="victories">How often the player had won there before.</param>
    public static Refusal? FindFault(Turn turn, int map, int difficulty, int skirmish = 0, int victories = 0)
    {
        if (Conquest.Find(turn, skirmish > 0 ? skirmish : map) is not { } conquest) return new(ErrorCode.NOT_FOUND, "No campaign has this place");
        var isOpen = skirmish > 0 ? conquest.CanMeet(skirmish, victories) : conquest.CanFight(map, difficulty);
        return isOpen ? null : new(ErrorCode.VALIDATION, "This place is still closed, or has no such opponents");
    }

    /// <summary>Settles a battle at a place where the player can fight.</summary>
    public static CampaignResponseTO Settle(this Turn turn, FoughtBattle battle)
    {
        var isRepeat = battle is not { won: true, skirmish: 0 } || battle.difficulty <= turn.person.campaign.stars.GetValueOrDefault(battle.map);
        var answer = new CampaignResponseTO { drop = turn.Settle(battle.ToMatch(turn), isRepeat) };
        turn.person.campaign.Note(battle);
        if (!isRepeat) AddMedals(turn, battle, answer);
        return answer;
    }

    /// <summary>
    /// Checks that there was enough time for the battles since the last ones, since nobody fights two at once. The rest of that time is left for
    /// battles that are still to be reported: many can have waited for the server.
    /// </summary>
    /// <param name="length">The duration of all these battles together, in milliseconds.</param>
    private static void CheckTime(Turn turn, long length)
    {
        var (progress, now) = (turn.person.campaign, turn.person.clock.system);
        var start = Math.Max(progress.lastBattle, now - LongestTime);
        if (now - start < length) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Nobody fights so fast");
        progress.lastBattle = start + length;
    }

    /// <summary>
    /// The new victories from before an update: the best one on each map, and all against troublemakers. They can't be replayed, so only the first
    /// call after the update can report them. They may be older than the player's account. If only the owner's records have changed, which can happen
    /// often, no more victories count than the player can have won while offline.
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

    /// <summary>A battle that can't be replayed. It brings its new medals or the next troublemaker, but no statistics.</summary>
    private static FoughtBattle Believe(CampaignGameTO game) => new()
    {
        number = game.id, map = game.game, difficulty = game.stars, skirmish = game.skirmish, victories = game.victories, hero = game.heroId,
        won = true,
    };

    private static void AddMedals(Turn turn, FoughtBattle battle, CampaignResponseTO answer)
    {
        var medals = turn.person.campaign.stars;
        var before = medals.GetValueOrDefault(battle.map);
        var lands = CountOpenLands(turn);
        medals[battle.map] = battle.difficulty;
        turn.person.CountMedals();
        if (CountOpenLands(turn) > lands) turn.Offer(Economy.Offers.Occasion.NewLand);
        var rewards = turn.economy.campaign.stars[before..battle.difficulty];
        answer.gold = rewards.Sum(medal => medal.gold);
        answer.gems = rewards.Sum(medal => medal.gems);
        turn.Grant([new Gold { count = answer.gold }, new Gems { count = answer.gems }]);
        turn.Honour();
    }

    private static int CountOpenLands(Turn turn) => Conquest.GetAll(turn).Count(conquest => conquest.isOpen);
}
