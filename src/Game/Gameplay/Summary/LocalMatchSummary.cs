using KX.Engine;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay.Summary;

/// <summary>Creates the description of a match that is simulated on this machine.</summary>
public static class LocalMatchSummary
{
    /// <summary>Describes the current state of a match.</summary>
    public static PlayedMatch Describe(Battle battle, ArmyHistory armies)
    {
        var now = WallClock.UtcNow.ToUnixTimeMilliseconds();
        var match = new PlayedMatch
        {
            matchId = battle.setup.matchingParameters.real ? battle.setup.matchingResult.roomId : 0,
            type = battle.setup.matchingParameters.real ? (BattleType)battle.setup.matchingResult.matcher : BattleType.Unknown,
            mapId = battle.mapHeader.mapId,
            pack = battle.mapHeader.pack?.mark,
            mode = battle.parameters.common.mode,
            winMode = battle.parameters.common.winMode,
            startParameters = battle.setup.startParameters,
            startBattleTime = now - battle.tick * Network.Module.ONE_TICK_TIME_MS,
            endBattleTime = now,
            told = battle.results.localStatus,
            isTimeOver = battle.suddenDeathModule?.isTimeOver == true || (battle.HasWinMode(ModType.TimeMod) && battle.gameMod.values.cooldown <= 0),
            players = [.. battle.players.players.Select(player => Describe(player, armies))],
        };
        match.Rank();
        return match;
    }

    private static PlayedMatch.Player Describe(Player player, ArmyHistory armies) => new()
    {
        userId = player.userInfo?.id ?? 0,
        name = player.userInfo?.name ?? "",
        look = PlayerLook.Of(player.userInfo),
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

/// <summary>Records how many units each player has in each second, and how many buildings they had when the match ended for them.</summary>
public sealed class ArmyHistory(Battle battle)
{
    private readonly List<int>[] armies = Array.ConvertAll(battle.players.players, _ => new List<int>());
    private readonly int[] buildings = new int[battle.players.players.Length];

    public IReadOnlyList<int> Of(Player player) => armies[player.index];

    /// <summary>The number of the player's buildings; after the match has ended for them, the last number before that.</summary>
    public int CountBuildings(Player player) => buildings[player.index];

    /// <summary>Has to be called regularly during the match.</summary>
    public void Update()
    {
        var second = (int)battle.time.GetBattleTime();
        foreach (var player in battle.players.players)
        {
            if (!player.values.ended) buildings[player.index] = player.buildings.GetPointsCount();
            Fill(armies[player.index], second, player.values.army.currentUnitsCount);
        }
    }

    /// <summary>Adds the missing seconds. If a player returns to a match, the gap is interpolated.</summary>
    private static void Fill(List<int> army, int second, int count)
    {
        var (known, before) = (army.Count, army.LastOrDefault());
        while (army.Count <= second) army.Add(before + (count - before) * (army.Count + 1 - known) / (second + 1 - known));
    }
}
