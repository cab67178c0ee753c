using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Turns battles of campaigns into what they bring. They run on the machine of whoever plays, so the server hears only how they have ended: it
/// refuses what can't have happened, and rewards nothing twice.
/// </summary>
internal static class Battles
{
    /// <summary>No battle lasts longer, whatever is told.</summary>
    private const long LongestSeconds = 24 * 60 * 60;

    public static CampaignResponseTO Settle(this Turn turn, CampaignGameTO game)
    {
        if (Conquest.Find(turn, game.game) is not { } conquest) throw new Refusal(ErrorCode.NOT_FOUND, "No campaign has this map");
        if (!conquest.CanFight(game.game, game.stars)) throw new Refusal(ErrorCode.VALIDATION, "This map is still closed, or has no such opponents");
        var answer = new CampaignResponseTO { drop = turn.Settle(Describe(turn, game)) };
        if (game.win) AddStars(turn, game, answer);
        return answer;
    }

    /// <summary>As many battles as were told must have found room in the time since the last one.</summary>
    public static void CheckTime(this Turn turn, int battles)
    {
        var progress = turn.person.campaign;
        if (turn.now - progress.lastBattle < 1000L * battles * turn.economy.campaign.shortestSeconds)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "Nobody fights so fast");
        progress.lastBattle = turn.now;
    }

    private static void AddStars(Turn turn, CampaignGameTO game, CampaignResponseTO answer)
    {
        var stars = turn.person.campaign.stars;
        var before = stars.GetValueOrDefault(game.game);
        if (game.stars <= before) return;
        stars[game.game] = game.stars;
        var rewards = turn.economy.campaign.stars[before..game.stars];
        (answer.gold, answer.gems) = (rewards.Sum(star => star.gold), rewards.Sum(star => star.gems));
        turn.Grant([new Gold { count = answer.gold }, new Gems { count = answer.gems }]);
    }

    private static HistoryListTO.HistoryItem Describe(Turn turn, CampaignGameTO game) => new()
    {
        matchId = game.id,
        mapId = game.game,
        matcher = (int)BattleType.Campaign,
        startBattleTime = turn.now - long.Clamp(game.time, 0, LongestSeconds) * 1000,
        endBattleTime = turn.now,
        players =
        [
            new()
            {
                userInfo = new() { userId = turn.person.id },
                heroClientId = turn.person.ChooseHero(game.heroId).clientId, // a map can lend somebody else's hero
                win = game.win,
                status = game.status,
                values = game.values,
            },
        ],
    };
}
