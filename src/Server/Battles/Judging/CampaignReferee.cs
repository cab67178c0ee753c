using Server.Battles.Meeting;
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
/// Plays battles of campaigns once more. The game only tells what the person has ordered: how strong everybody is follows from the person's document,
/// and the computer players think here once more. So no changed game can give them other orders, or none.
/// </summary>
internal sealed class CampaignReferee(GameServer server)
{
    /// <summary>For how many ticks a battle is played on after its end: by then every game has noticed it.</summary>
    private const long TimeToEnd = 300;

    /// <summary>Many battles can be told at once, and no match with others waits for them.</summary>
    private readonly Workshop workshop = new(Environment.ProcessorCount / 4);

    /// <summary>Battles that come from one address are judged one after the other, so that many there hold up only each other.</summary>
    private readonly KeyLocks<string> addresses = new();

    /// <summary>How long a battle took in milliseconds, as the game tells it. No more than that is played.</summary>
    public static long GetLength(CampaignGameTO game) => Math.Clamp(game.ticks, 0, MatchScript.LongestMatch) * Network.Module.ONE_TICK_TIME_MS;

    /// <param name="person">Whoever has fought. All that counts of them is read at once, and not when the battle is played later.</param>
    /// <param name="address">The address from which the battle is told.</param>
    /// <returns>None if there is no such battle.</returns>
    public Task<FoughtBattle?> Judge(Person person, CampaignGameTO game, string address)
    {
        if (Find(person, game) is not { } match) return Task.FromResult<FoughtBattle?>(null);
        var isHelped = game.isHelped && match.isHelpOffered;
        var fighter = CampaignFighter.Describe(server, person, match.map, game);
        return WhenThereIsRoom(address, () => Describe(Play(match.Prepare(server.records, fighter, game.id, isHelped), game), game, match, isHelped));
    }

    /// <summary>Plays a battle as far as the person has.</summary>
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
            if (battle.tick >= length) return battle; // whoever gives up does so after the last tick
            if (battle.isOver) length = long.Min(length, battle.tick + TimeToEnd);
            battle.AdvanceTick();
        }
    }

    private CampaignMatch? Find(Person person, CampaignGameTO game)
    {
        var campaigns = Conquest.GetAll(server);
        if (game.skirmish > 0)
            return Skirmish.Find(campaigns, game.skirmish, game.victories, person.id) is { } skirmish ? new(skirmish) : null;
        if (campaigns.FirstOrDefault(campaign => campaign.FindIndex(game.game) >= 0) is not { } campaign) return null;
        var index = campaign.FindIndex(game.game);
        return game.stars > 0 && game.stars <= campaign.maps[index].mostStars ? new(campaign, index, (AIComplexity)game.stars) : null;
    }

    /// <summary>The orders of a person. The text can be anything, and one that can't be read holds no orders.</summary>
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

    /// <summary>What the referee has seen. If the battle isn't over where the game has stopped, its player has given up.</summary>
    private FoughtBattle Describe(Battle battle, CampaignGameTO game, CampaignMatch match, bool isHelped)
    {
        var player = battle.players.firstLocalPlayerNotBot!;
        var side = new Side(player, battle.tick);
        if (game.win && !side.won) server.faults.Warn("A battle was told as a victory, and isn't one", $"{game.id} on map {game.game}");
        return new()
        {
            number = game.id,
            map = match.map.mapId,
            difficulty = (int)match.complexity,
            hero = game.heroId,
            skirmish = game.skirmish,
            victories = game.victories,
            isHelped = isHelped,
            isFoughtOut = player.reports.isFoughtOut,
            won = side.won,
            reason = !side.won && !side.isOut && battle.gameMod.values.isActive ? DefeatStatus.Surrender : side.reason,
            length = battle.tick * Network.Module.ONE_TICK_TIME_MS,
            counts = [.. Enumerable.Range(0, PlayerStatistic.KeysCount).Select(key => side.counts[key])],
        };
    }

    private async Task<FoughtBattle?> WhenThereIsRoom(string address, Func<FoughtBattle> judge)
    {
        using var place = await addresses.Enter(address);
        try
        {
            return await workshop.Do(judge);
        }
        catch (Exception error)
        {
            server.faults.Write("A battle of a campaign can't be judged", error); // other battles of the same call still count
            return null;
        }
    }
}
