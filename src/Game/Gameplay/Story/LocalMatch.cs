using KX.Engine;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay.Story;

/// <summary>Writes down what can be told of a match that runs on this machine.</summary>
public static class LocalMatch
{
    /// <summary>As a match stands at this moment.</summary>
    public static PlayedMatch Describe(Battle battle, ArmyChronicle armies)
    {
        var now = WallClock.UtcNow.ToUnixTimeMilliseconds();
        var match = new PlayedMatch
        {
            type = battle.setup.matchingParameters.real ? (BattleType)battle.setup.matchingResult.matcher : BattleType.Unknown,
            mapId = battle.mapHeader.mapId,
            pack = battle.mapHeader.pack?.mark,
            mode = battle.parameters.common.mode,
            winMode = battle.parameters.common.winMode,
            startBattleTime = now - battle.tick * Network.Module.ONE_TICK_TIME_MS,
            endBattleTime = now,
            told = battle.results.localStatus,
            isTimeOver = battle.suddenDeathModule?.isTimeOver == true || (battle.HasWinMode(ModType.TimeMod) && battle.gameMod.values.cooldown <= 0),
            players = [.. battle.players.players.Select(player => Describe(player, armies))],
        };
        match.Rank();
        return match;
    }

    private static PlayedMatch.Player Describe(Player player, ArmyChronicle armies) => new()
    {
        userId = player.userInfo?.id ?? 0,
        name = player.userInfo?.name ?? "",
        look = FighterLook.Of(player.userInfo),
        playerInfo = new() { color = player.info.color, team = player.team },
        heroClientId = player.heroInfo?.clientId ?? 0,
        heroLevel = player.userInfo?.hero.level ?? 1,
        skinHeroIndex = player.userInfo?.hero.skinHeroIndex ?? 0,
        skills = player.userInfo?.hero.skills,
        talent = player.userInfo?.hero.talent ?? default,
        boosters = player.userInfo?.hero.boosters ?? [],
        gear = player.userInfo?.hero.gear ?? [],
        forged = player.userInfo?.hero.forged ?? [],
        win = player.values.winner,
        defeat = player.status.defeatStatus,
        values = player.stats,
        buildings = armies.CountBuildings(player),
        army = armies.Of(player),
    };
}
