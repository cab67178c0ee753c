using Server.Battles.Matchmaking;
using Server.People;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;
using AI = VL2.Gameplay.Modules.AI;
using Network = VL2.Gameplay.Modules.Network;

namespace Server.Battles.Judging;

/// <summary>
/// Verifies campaign battles by replaying the player's orders. The computer players run again on the server, so a manipulated client can't change or
/// stop them.
/// </summary>
internal sealed class CampaignReferee(GameServer server)
{
    /// <summary>The maximum number of ticks that are replayed after the end of a battle. By then every client has noticed the end.</summary>
    private const long TimeToEnd = 300;

    /// <summary>A work queue of its own, since many battles can be reported at once, and matches against others shouldn't wait for them.</summary>
    private readonly WorkQueue workQueue = new(Environment.ProcessorCount / 4);

    /// <summary>Battles from one address are judged one after the other, so that many of them delay only each other.</summary>
    private readonly KeyLocks<string> addresses = new();

    /// <summary>The duration of a battle in milliseconds, as reported by the client, but limited to that of the longest possible match.</summary>
    public static long GetLength(CampaignGameTO game) => Math.Clamp(game.ticks, 0, ReplayData.MaxTicks) * Network.Module.ONE_TICK_TIME_MS;

    /// <param name="person">The player. Their document is read at once, not when the battle is replayed later.</param>
    /// <param name="address">The address from which the battle was reported.</param>
    /// <returns>Null if there is no such battle, or it can't be replayed.</returns>
    public Task<CampaignBattleResult?> Judge(Person person, CampaignGameTO game, string address)
    {
        if (Find(person, game) is not { } match) return Task.FromResult<CampaignBattleResult?>(null);
        var isHelped = game.isHelped && match.isHelpOffered;
        var fighter = CampaignPlayerInfoFactory.Describe(server, person, match.map, game);
        return JudgeWhenFree(address, () => Describe(Play(match.Prepare(server.records, fighter, game.id, isHelped), game), game, match, isHelped));
    }

    /// <summary>Replays a battle up to the point where the player has stopped.</summary>
    public static Battle Play(BattleSetup setup, CampaignGameTO game)
    {
        var battle = new Battle(setup, new() { createModule = (slot, battle) => slot == ModuleSlot.AI ? new AI.Module(battle) : null });
        battle.Load();
        battle.Start();
        var length = GetLength(game) / Network.Module.ONE_TICK_TIME_MS;
        var person = (byte)battle.players.firstLocalPlayerNotBot!.index;
        var commands = new Queue<NetworkPackage>(Read(game).Where(command => CommandTable.IsFrom(person, command)));
        while (true)
        {
            while (commands.TryPeek(out var next) && next.header.tick <= battle.tick) battle.network.Repeat(commands.Dequeue());
            if (battle.tick >= length) return battle; // checked after the commands, since the last one can be the player's surrender
            if (battle.isOver) length = long.Min(length, battle.tick + TimeToEnd);
            battle.AdvanceTick();
        }
    }

    private CampaignMatch? Find(Person person, CampaignGameTO game)
    {
        var campaigns = Conquest.GetAll(server);
        if (game.skirmish > 0)
            return CampaignSkirmish.Find(campaigns, game.skirmish, game.victories, person.id) is { } skirmish ? new(skirmish) : null;
        if (campaigns.FirstOrDefault(campaign => campaign.FindIndex(game.game) >= 0) is not { } campaign) return null;
        var index = campaign.FindIndex(game.game);
        return game.stars > 0 && game.stars <= campaign.maps[index].maxMedals ? new(campaign, index, (AIComplexity)game.stars) : null;
    }

    /// <summary>The player's orders. A text that can't be read counts as no orders.</summary>
    private static NetworkPackage[] Read(CampaignGameTO game)
    {
        try
        {
            return NetworkPackageRawData.Unpack(Convert.FromBase64String(game.commands ?? ""));
        }
        catch (Exception error) when (error is FormatException or InvalidDataException)
        {
            return [];
        }
    }

    /// <summary>The result of the replay. If the battle isn't over when the replay ends, the player has given up.</summary>
    private CampaignBattleResult Describe(Battle battle, CampaignGameTO game, CampaignMatch match, bool isHelped)
    {
        var player = battle.players.firstLocalPlayerNotBot!;
        var side = new Side(player, battle.tick);
        if (game.win && !side.won)
            server.errorLog.Warn("A client reported a victory, but the replay of the battle shows none", $"{game.id} on map {game.game}");
        return new()
        {
            number = game.id,
            map = match.map.mapId,
            difficulty = (int)match.complexity,
            hero = game.heroId,
            skirmish = game.skirmish,
            victories = game.victories,
            isHelped = isHelped,
            isFoughtOut = player.reports.isPlayedToEnd,
            won = side.won,
            reason = !side.won && !side.isDefeated && battle.gameMod.values.isActive ? DefeatStatus.Surrender : side.reason,
            length = battle.tick * Network.Module.ONE_TICK_TIME_MS,
            counts = [.. Enumerable.Range(0, PlayerStatistic.KeysCount).Select(key => side.counts[key])],
        };
    }

    private async Task<CampaignBattleResult?> JudgeWhenFree(string address, Func<CampaignBattleResult> judge)
    {
        using var heldLock = await addresses.Enter(address);
        try
        {
            return await workQueue.Do(judge);
        }
        catch (Exception error)
        {
            server.errorLog.Write("A campaign battle can't be judged, so it brings no rewards", error); // other battles of the same call still count
            return null;
        }
    }
}
