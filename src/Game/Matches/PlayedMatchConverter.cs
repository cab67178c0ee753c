using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Summary;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;
using static VL2.ServerApi.HistoryListTO;

namespace VL2.Matches;

/// <summary>Converts the server's records of past matches into <see cref="PlayedMatch"/> objects.</summary>
public static class PlayedMatchConverter
{
    public static PlayedMatch Read(HistoryItem item)
    {
        var match = new PlayedMatch
        {
            mapId = item.mapId,
            pack = item.pack,
            mode = (Mode)item.mode,
            winMode = (ModType)item.winMode,
            startParameters = item.specialParameters is { } told ? JSON.Deserialize<BattleStartParameters>(told) : null,
            exact = item.exact ?? "",
            players = [.. (item.players ?? []).Select(Read)],
        };
        match.Follow(item);
        // the server only stores matches that are over
        if (!Array.Exists(match.players, player => player.win)) match.told = LocalStatus.Draw;
        return match;
    }

    /// <summary>Replaces the result of a match with that from the server's record.</summary>
    public static void Follow(this PlayedMatch match, HistoryItem item)
    {
        match.matchId = item.matchId;
        match.type = (BattleType)item.matcher;
        match.isTournament = item.isTournament;
        match.startBattleTime = item.startBattleTime;
        match.endBattleTime = item.endBattleTime;
        var showsRating = !SocialUtils.player.learnsRatingLater;
        foreach (var entry in item.players ?? [])
        {
            if (Array.Find(match.players, player => player.playerInfo.color == entry.playerInfo.color) is not { } player) continue;
            player.customRulesId = entry.customRulesId;
            player.hasLeft = entry.userInfo?.hasLeft == true;
            player.win = entry.win;
            player.defeat = (DefeatStatus)entry.status;
            player.position = match.hasPlaces && (entry.win || entry.status != 0) ? entry.position : 0;
            (player.rating, player.ratingChange) = showsRating ? (entry.heroScoreTotal, entry.heroScore) : (0, 0);
            player.league = entry.userInfo is { userId: > 0, leagueIndex: var league } ? league : -1;
        }
        match.Rank();
    }

    private static PlayedMatch.Player Read(HistoryItem.Player entry)
    {
        var player = new PlayedMatch.Player
        {
            userId = entry.userInfo?.userId ?? 0,
            name = BotFriends.Translate(entry.userInfo?.userId ?? 0, entry.userInfo?.name ?? ""),
            look = entry.userInfo is { } user
                ? new(user.avatarIndex, user.avatarBorderIndex, new ProfileSharedData(user.sharedData).customIcon, isComputer: user.userId < 0)
                {
                    isPremium = user.premiumFlag,
                }
                : null,
            playerInfo = entry.playerInfo,
            heroClientId = entry.heroClientId,
            heroLevel = entry.heroLevel,
            skinHeroIndex = entry.skinHeroIndex,
            skills = entry.battleSkills == null ? null : [.. entry.battleSkills.Select(card => new Matching.SkillChoice(card.clientId, card.level))],
            talent = entry.heroTalent is { } talent ? new(talent.clientId, talent.level) : default,
            boosters = [.. (entry.boosters ?? []).Select(card => new Matching.SkillChoice(card.clientId, card.level))],
            gear = entry.heroInventory?.items ?? [],
            forged = entry.heroInventory?.forged ?? [],
        };
        for (var key = 0; key < int.Min(entry.values?.Length ?? 0, PlayerStatistic.KeysCount); key++)
            player.values.Set((PlayerStatistic.Key)key, entry.values![key]);
        return player;
    }
}
