using KX;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Matches.Replays;

namespace Maps.Tests;

/// <summary>Plays whole matches on all maps where players can meet.</summary>
public class VictoryTests
{
    /// <summary>Twenty minutes. Hardly any match takes half as long, but equal opponents can hold out against each other for a long time.</summary>
    private const int MaxTicks = 36_000;

    /// <summary>Forty seconds, the longest time between two commands of a bot.</summary>
    private const int LongestRest = 1200;

    /// <summary>How many seconds a building must stay out of the fog to be worth capturing.</summary>
    private const float UntilFog = 30;

    /// <summary>Three minutes. With some cards, a bot can win sooner than that without building anything.</summary>
    private const int ShortMatch = 5400;

    /// <summary>All maps except those of campaigns, whose lessons, walls and scripts lead to other results.</summary>
    public static TheoryData<string> maps => [.. MapMatch.FindMaps(map => map.isForFreePlay)];

    [Theory]
    [MemberData(nameof(maps))]
    public void PlayerWhoAttacksMostOftenWins(string map)
    {
        var battle = MapMatch.Create(map, new(), isMultiplayer: false, areEqual: true);
        battle.Load();
        battle.Start();
        var players = battle.players.players;
        var conqueror = players[^1];
        while (!battle.isOver && battle.tick < MaxTicks)
        {
            foreach (var player in players)
                if (battle.tick % (player == conqueror ? 100 : 1500) == 0) Attack(player);
            battle.AdvanceTick();
        }
        Assert.All(players, player => Assert.Equal(player == conqueror, player.values.winner));
        Assert.All(players, player => Assert.Equal(player != conqueror, player.values.dead));
        Assert.DoesNotContain(battle.gameplay.points, point => players.Contains(point.owner) && point.owner != conqueror);
    }

    /// <summary>
    /// The best bots must build as well as fight, except in short matches, and never wait for long. Sudden death can end with several winners.
    /// Replayed from its files alone, the match must end in the same state, whatever upgrades its players had.
    /// </summary>
    [Theory]
    [MemberData(nameof(maps))]
    public void ComputerPlayersFightUntilOneHasWon(string map)
    {
        var clock = new ManualClock();
        var battle = MapMatch.Create(map, new() { clock = clock, createModule = CreateComputerPlayers }, isMultiplayer: false);
        battle.Load();
        battle.Start();
        while (!battle.isOver && battle.tick < MaxTicks)
        {
            clock.now += VL2.Gameplay.Modules.Network.Module.ONE_TICK_TIME_MS;
            battle.clock.UpdateTick();
        }
        var winner = Array.Find(battle.players.players, player => player.values.winner);
        Assert.NotNull(winner);
        var orders = battle.network.playedCommands.Where(command => command.header.playerIndex == winner.index).ToList();
        var given = battle.network.playedCommands.Select(order => order.methodName).ToHashSet();
        Assert.Contains("MoveUnits_RPC", given);
        Assert.True(given.Contains("UpgradeBuildings_RPC") || battle.tick < ShortMatch, $"Nobody has built anything in {battle.tick} ticks");
        Assert.All(orders.Zip(orders.Skip(1)), pair => Assert.InRange(pair.Second.header.tick - pair.First.header.tick, 0, LongestRest));

        var replay = SaveAndRead(battle);
        var again = new Battle(MatchFactory.Create(replay) with { mode = Battle.Mode.Replay }, new() { createModule = CreateComputerPlayers });
        again.Load();
        again.Start();
        replay.PlayIn(again);
        Assert.Null(again.currentState.FindDifference(battle.currentState));

        static ModuleBase? CreateComputerPlayers(ModuleSlot slot, Battle battle)
            => slot == ModuleSlot.AI ? new VL2.Gameplay.Modules.AI.Module(battle) : null;
    }

    private static ReplayData SaveAndRead(Battle battle)
    {
        var folder = Directory.CreateTempSubdirectory("replays-").FullName;
        var (match, replay) = (LocalMatchSummary.Describe(battle, new(battle)), ReplayData.Of(battle));
        match.script = replay with { commands = [] };
        Assert.True(new LocalReplayStorage(folder).SaveReplay(match, replay.commands));
        var storage = new LocalReplayStorage(folder);
        var read = storage.LoadReplay(Assert.Single(storage.LoadHeaders()));
        Directory.Delete(folder, recursive: true);
        return read;
    }

    /// <summary>As soon as there are enough units, sends all of them to a weak building nearby that stays out of the fog for a while.</summary>
    private static void Attack(Player player)
    {
        var points = player.battle.gameplay.points;
        var own = points.FindAll(point => point.owner == player);
        var others = points.FindAll(point => point.owner != player && player.battle.battleRoyal?.Keeps(player, point.position, UntilFog) != false
            && own.Exists(from => from.garrison.HasWayTo(point)));
        if (others.Count == 0) return;
        var target = others.MinBy(point => GetStrength(point) + own.Min(from => Vector2.Distance(from.position, point.position)) / 40)!;
        if (own.Sum(point => point.garrison.value) > 2 * GetStrength(target)) player.MoveUnits(own, target, 1);
    }

    private static float GetStrength(PointInfo point) => (point.garrison.value + 2) * point.defence.GetFullDefenseCoefficient();
}
