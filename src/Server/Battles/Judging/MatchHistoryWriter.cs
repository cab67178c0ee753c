/*
 * Turns a match into the history entry that MatchSettlement keeps, rewards from and saves. Create
 * fills in what is known beforehand, with one player per connected player in the same order; the
 * results stay at their defaults. Write then runs on that same entry at each settlement, replacing
 * times and results with those of the given snapshot. The two halves are joined only by position,
 * so players must keep their order between the calls.
 */
using KX.Engine;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Network;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;
using Player = VL2.ServerApi.HistoryListTO.HistoryItem.Player;

namespace Server.Battles.Judging;

/// <summary>Creates the entry of a match in the players' history.</summary>
internal static class MatchHistoryWriter
{
    /// <summary>Everything known about a match before it begins.</summary>
    /// <param name="isTournament">Whether the match belongs to the tournament of an event.</param>
    public static HistoryItem Create(Matching.Result match, bool isTournament) => new()
    {
        matchId = match.roomId,
        mapId = match.mapId,
        pack = match.pack,
        mode = (int)match.mode,
        winMode = (int)match.winMode,
        conditions = match.conditions,
        matcher = match.matcher,
        clientVersion = $"{ProductInfo.VERSION}",
        isTournament = isTournament || match.useCustomTournamentConfig,
        customTournamentConfig = match.customTournamentConfig,
        storageType = StorageType.Server,
        players = Array.ConvertAll(match.connectedPlayers, Create),
    };

    /// <summary>Updates the times and the players' results, even if the match isn't over for everybody yet.</summary>
    public static void Write(HistoryItem record, ReplaySnapshot snapshot, long now)
    {
        var length = snapshot.tick * Module.ONE_TICK_TIME_MS;
        var latestStart = now - length; // the stored start is later if the server's clock was set back meanwhile
        // Zero means that no start was noted. With length 4,000 and now 20,000, a start of 0 or
        // 18,000 becomes 16,000, while 10,000 stays.
        if (record.startBattleTime == 0 || record.startBattleTime > latestStart) record.startBattleTime = latestStart;
        // Counted from the start rather than taken from the clock, since a replay can be judged
        // later than it was played. The line above ensures that this is never after now.
        record.endBattleTime = record.startBattleTime + length;
        record.specialParameters = JSON.Serialize(snapshot.startParameters);
        for (var i = 0; i < snapshot.sides.Length; i++) Write(record.players![i], snapshot.sides[i], snapshot);
    }

    private static Player Create(Matching.PlayerConnectionInfo player)
    {
        var (user, hero) = (player.user, player.user.hero);
        // Empty gear and boosters are stored as null, but an empty list of skills stays an empty
        // list.
        return new()
        {
            userInfo = new()
            {
                userId = user.id,
                name = user.name,
                premiumFlag = user.premiumFlag,
                avatarIndex = user.avatarIndex,
                avatarBorderIndex = user.avatarBorderIndex,
                sharedData = JSON.Serialize(new SharedDataTO { c = user.customIcon }),
                leagueIndex = user.leagueId,
            },
            botConfigId = player.botConfigId,
            playerInfo = player.info,
            isRated = player.isRated,
            heroClientId = hero.clientId,
            heroLevel = hero.level,
            heroRank = hero.rank,
            skinHeroIndex = hero.skinHeroIndex,
            skinUnitIndex = hero.skinUnitIndex,
            skinBuildingIndex = hero.skinBuildingIndex,
            battleSkills = hero.skills == null ? null : Array.ConvertAll(hero.skills, Create),
            heroTalent = Create(hero.talent),
            heroInventory = hero.gear.Length == 0 ? null : new() { items = hero.gear, forged = hero.forged, locked = null },
            boosters = hero.boosters.Length == 0 ? null : Array.ConvertAll(hero.boosters, Create),
        };
    }

    /// <summary>
    /// Serves skills, talent and boosters alike.
    /// </summary>
    private static HistoryItem.BattleSkillTO Create(Matching.SkillChoice skill) => new() { clientId = skill.clientId, level = skill.level };

    /// <summary>
    /// Overwrites all results of one player, so those of a side that still plays are provisional
    /// until a later snapshot.
    /// </summary>
    private static void Write(Player player, Side side, ReplaySnapshot snapshot)
    {
        player.win = side.won;
        player.status = (int)side.reason;
        // Whole seconds; 1,999 ms count as 1.
        player.time = (int)(side.ticks * Module.ONE_TICK_TIME_MS / 1000);
        // Winners share place 1. Others come after each side that won or lasted longer, so with
        // one winner, losers at 900, 500 and 500 ticks get 2, 3 and 3.
        player.position = side.won ? 1 : 1 + snapshot.sides.Count(other => other.won || other.ticks > side.ticks);
        // Only the first special rule is kept, the same for each player; 0 if there is none.
        player.customRulesId = snapshot.startParameters.specialRules?.FirstOrDefault() ?? 0;
        // The index in this list is the statistic's key, so the order must stay.
        player.values = [.. Enumerable.Range(0, PlayerStatistic.KeysCount).Select(key => side.counts[key])];
    }
}
