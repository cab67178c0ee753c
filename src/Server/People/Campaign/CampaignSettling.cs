using Server.Battles.Judging;
using VL2.Gameplay.Scripts;
using VL2.ServerApi;
using Network = VL2.Gameplay.Modules.Network;

namespace Server.People;

/// <summary>
/// Turns battles of campaigns into what they bring. They run on the machine of whoever plays, and the server plays them again: it rewards what has
/// happened there, and nothing twice.
/// </summary>
internal static class CampaignSettling
{
    /// <summary>How long a battle takes at least, in milliseconds, also for whoever turns back at once.</summary>
    private const long ShortestBattle = 1000;

    /// <summary>For how long a battle counts that can't be played again, in milliseconds. Nobody knows how long it has taken.</summary>
    private const long OlderBattle = 3 * 60_000;

    /// <summary>How long a victory takes at least, in milliseconds.</summary>
    private const long ShortestVictory = 60_000;

    /// <summary>
    /// How long all battles of one call can have taken together, in milliseconds. Somebody who has been away for longer hasn't fought all the time.
    /// </summary>
    private const long LongestTime = CampaignGamesTO.Most * MatchScript.LongestMatch * Network.Module.ONE_TICK_TIME_MS;

    /// <param name="games">The battles that are told. Those that can't have happened are passed over, or the rest would wait for ever.</param>
    /// <param name="rules">The mark of the rules by which the person's game plays today.</param>
    /// <param name="address">The address from which they are told.</param>
    /// <returns>What all have brought together, and of the last one all that there is to tell.</returns>
    public static async Task<CampaignResponseTO> Settle(this Turn turn, CampaignGameTO[] games, string? rules, string address)
    {
        turn.server.rulebook.Check(rules);
        var (person, progress, sum) = (turn.person, turn.person.campaign, new CampaignResponseTO());
        CampaignGameTO[] older = progress.CanHaveOlder(rules) ? FindOlder(progress, games, rules) : [];
        CampaignGameTO[] news
            = [.. games.Where(game => game.exact == rules && progress.CanHave(game.id)).DistinctBy(game => game.id).Take(CampaignGamesTO.Most)];
        CheckTime(turn, older.Length * OlderBattle + news.Sum(game => Math.Max(ShortestBattle, CampaignReferee.GetLength(game))));
        var judged = await Task.WhenAll(news.Select(game => turn.server.referee.Judge(person, game, address)));
        foreach (var battle in older.Select(Believe).Concat(judged)) Add(battle);
        foreach (var game in older.Concat(news)) progress.numbers.UseUp(game.id);
        progress.numbers.Refill();
        (progress.rules, progress.silence) = (rules, 0);
        return sum;

        void Add(FoughtBattle? battle)
        {
            if (battle == null || FindFault(turn, battle.map, battle.difficulty, battle.skirmish, battle.victories) != null) return;
            if (battle.isHelped && !person.campaign.CanBeHelped(battle.place)) return; // perhaps since one that was told with it
            var answer = turn.Settle(battle);
            sum.gold += answer.gold;
            sum.gems += answer.gems;
            sum.drop = answer.drop;
        }
    }

    /// <summary>Why the person can't have fought there; none if they can.</summary>
    /// <param name="skirmish">The place where somebody makes trouble; 0 when it is about the map.</param>
    /// <param name="victories">How often the person has won there before.</param>
    public static Refusal? FindFault(Turn turn, int map, int difficulty, int skirmish = 0, int victories = 0)
    {
        if (Conquest.Find(turn, skirmish > 0 ? skirmish : map) is not { } conquest) return new(ErrorCode.NOT_FOUND, "No campaign has this place");
        var isOpen = skirmish > 0 ? conquest.CanMeet(skirmish, victories) : conquest.CanFight(map, difficulty);
        return isOpen ? null : new(ErrorCode.VALIDATION, "This place is still closed, or has no such opponents");
    }

    /// <summary>Settles a battle at a place where the person can fight.</summary>
    public static CampaignResponseTO Settle(this Turn turn, FoughtBattle battle)
    {
        var isRepeat = battle is not { won: true, skirmish: 0 } || battle.difficulty <= turn.person.campaign.stars.GetValueOrDefault(battle.map);
        var answer = new CampaignResponseTO { drop = turn.Settle(battle.ToMatch(turn), isRepeat) };
        turn.person.campaign.Note(battle);
        if (!isRepeat) AddStars(turn, battle, answer);
        return answer;
    }

    /// <summary>
    /// Battles must have found room in the time since those before, since nobody fights two at once. What is left of it is for those that are still
    /// to be told: many can have waited for the server.
    /// </summary>
    /// <param name="length">How long all of them together have taken, in milliseconds.</param>
    private static void CheckTime(Turn turn, long length)
    {
        var (progress, now) = (turn.person.campaign, turn.person.clock.system);
        var start = Math.Max(progress.lastBattle, now - LongestTime);
        if (now - start < length) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Nobody fights so fast");
        progress.lastBattle = start + length;
    }

    /// <summary>
    /// Victories from before an update: the best on each map, and all against troublemakers. Anybody can claim them, but not more than can have
    /// waited. Owners change their records more often: then there are only as many as the person can have won without a line.
    /// </summary>
    private static CampaignGameTO[] FindOlder(CampaignProgress progress, CampaignGameTO[] games, string rules)
    {
        var victories = from game in games
                        where game.exact != rules && game.win
                        where game.skirmish > 0 || game.stars > progress.stars.GetValueOrDefault(game.game)
                        group game by game.skirmish > 0 ? (game.skirmish, game.victories) : (game.game, 0) into alike
                        select alike.MaxBy(game => game.stars);
        var rest = progress.HasOnlyOtherRecords(rules) ? progress.silence : long.MaxValue;
        return [.. victories.TakeWhile(game => (rest -= long.Max(ShortestVictory, CampaignReferee.GetLength(game))) >= 0)];
    }

    /// <summary>A battle that can't be played again. It brings its new stars or the next troublemaker, and nothing that was counted.</summary>
    private static FoughtBattle Believe(CampaignGameTO game) => new()
    {
        number = game.id, map = game.game, difficulty = game.stars, skirmish = game.skirmish, victories = game.victories, hero = game.heroId,
        won = true,
    };

    private static void AddStars(Turn turn, FoughtBattle battle, CampaignResponseTO answer)
    {
        var stars = turn.person.campaign.stars;
        var before = stars.GetValueOrDefault(battle.map);
        var lands = CountOpenLands(turn);
        stars[battle.map] = battle.difficulty;
        turn.person.CountStars();
        if (CountOpenLands(turn) > lands) turn.Offer(Economy.Offers.Occasion.NewLand);
        var rewards = turn.economy.campaign.stars[before..battle.difficulty];
        answer.gold = rewards.Sum(star => star.gold);
        answer.gems = rewards.Sum(star => star.gems);
        turn.Grant([new Gold { count = answer.gold }, new Gems { count = answer.gems }]);
        turn.Honour();
    }

    private static int CountOpenLands(Turn turn) => Conquest.GetAll(turn).Count(conquest => conquest.isOpen);
}
