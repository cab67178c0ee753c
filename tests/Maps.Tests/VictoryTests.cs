using KX;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Story;
using VL2.Matches.Replays;

namespace Maps.Tests;

/// <summary>Whole matches on every map on which people meet.</summary>
public class VictoryTests
{
    /// <summary>Twenty minutes: hardly any match needs half of that, but equals can hold out long against each other.</summary>
    private const int MostTicks = 36_000;

    /// <summary>Forty seconds: nobody waits longer from one order to the next.</summary>
    private const int LongestRest = 1200;

    /// <summary>How many seconds a building has to stay out of the fog: what is lost sooner is no gain.</summary>
    private const float UntilFog = 30;

    /// <summary>Three minutes: with some cards nobody needs to build for that.</summary>
    private const int ShortMatch = 5400;

    /// <summary>All maps but those of campaigns, whose lessons, walls and scripts lead to other ends.</summary>
    public static TheoryData<string> maps => [.. MapMatch.FindMaps(map => map.isForFreePlay)];

    [Theory]
    [MemberData(nameof(maps))]
    public void WhoAttacksMoreOftenDefeatsAllOthers(string map)
    {
        var battle = MapMatch.Create(map, new(), isMultiplayer: false, areEqual: true);
        battle.Load();
        battle.Start();
        var players = battle.players.players;
        var conqueror = players[^1];
        while (!battle.isOver && battle.tick < MostTicks)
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
    /// The best computer players build as well as fight, though those who win early may have had no time for it, and never rest for long. Sudden
    /// death can end in several who share the victory. The files of the recorded match alone lead to the same end again, however far they have come
    /// before.
    /// </summary>
    [Theory]
    [MemberData(nameof(maps))]
    public void ComputerPlayersFightUntilOneHasWon(string map)
    {
        var clock = new ManualClock();
        var battle = MapMatch.Create(map, new() { clock = clock, createModule = CreateComputerPlayers }, isMultiplayer: false);
        battle.Load();
        battle.Start();
        while (!battle.isOver && battle.tick < MostTicks)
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

        var script = SaveAndRead(battle);
        var again = new Battle(MatchMaker.Create(script) with { mode = Battle.Mode.Replay }, new() { createModule = CreateComputerPlayers });
        again.Load();
        again.Start();
        script.PlayIn(again);
        Assert.Null(again.currentState.FindDifference(battle.currentState));

        static ModuleBase? CreateComputerPlayers(ModuleSlot slot, Battle battle)
            => slot == ModuleSlot.AI ? new VL2.Gameplay.Modules.AI.Module(battle) : null;
    }

    private static MatchScript SaveAndRead(Battle battle)
    {
        var folder = Directory.CreateTempSubdirectory("replays-").FullName;
        var (match, script) = (LocalMatch.Describe(battle, new(battle)), MatchScript.Of(battle));
        match.script = script with { commands = [] };
        Assert.True(new LocalReplayStorage(folder).SaveReplay(match, script.commands));
        var storage = new LocalReplayStorage(folder);
        var read = storage.LoadReplay(Assert.Single(storage.LoadHeaders()));
        Directory.Delete(folder, recursive: true);
        return read;
    }

    /// <summary>Sends everybody to a weak building nearby that no fog takes soon, as soon as they are enough.</summary>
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
