using System.Diagnostics;
using System.Text.Json;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;
using static VL2.Gameplay.PlayerStatistic;
using Network = VL2.Gameplay.Modules.Network;

namespace Tools;

/// <summary>A match that was played as fast as possible, and the time it took.</summary>
internal sealed record MatchRun(Battle battle, TimeSpan time)
{
    /// <summary>The number of ticks after which a match is stopped: half an hour of game time.</summary>
    private const int MaxTicks = 30 * 60 * 1000 / Network.Module.ONE_TICK_TIME_MS;

    /// <summary>Matches can run in parallel, but only one can load records at a time.</summary>
    private static readonly Lock records = new();

    /// <summary>A script without commands, with a computer player at each place.</summary>
    public static ReplayData Prepare(MapHeader map)
    {
        var parameters = new Matching.Parameters { emulator = true };
        return new()
        {
            matchingParameters = parameters,
            matchingResult = MatchRecords.AssignSeats(map, 1, parameters),
            startParameters = new(map),
        };
    }

    public static MatchRun PlayRandomly(ReplayData replay)
    {
        var battle = Load(Create(replay));
        var watch = Stopwatch.StartNew();
        new RandomOrders(battle, battle.setup.seed).Play(MaxTicks);
        return new(battle, watch.Elapsed);
    }

    /// <summary>
    /// Plays a match between computer players. If the match has a place for a person, a <see cref="UpgradingAttacker"/> plays there.
    /// </summary>
    public static MatchRun PlayBots(ReplayData replay) => PlayBots(replay, (slot, battle) => slot switch
    {
        ModuleSlot.AI => new VL2.Gameplay.Modules.AI.Module(battle),
        ModuleSlot.Input when !Array.TrueForAll(replay.matchingResult.connectedPlayers, seat => seat.isBot) => new UpgradingAttacker(battle),
        _ => null,
    });

    /// <summary>Plays a match with one frame per tick, so that simulated people can act between any two ticks.</summary>
    /// <param name="createModule">Creates the modules that control the players.</param>
    public static MatchRun PlayBots(ReplayData replay, Func<ModuleSlot, Battle, ModuleBase?> createModule) => PlayBots(Create(replay), createModule);

    /// <inheritdoc cref="PlayBots(ReplayData, Func{ModuleSlot, Battle, ModuleBase?})"/>
    public static MatchRun PlayBots(BattleSetup setup, Func<ModuleSlot, Battle, ModuleBase?> createModule)
    {
        var clock = new ManualClock();
        var battle = Load(setup, new() { clock = clock, createModule = createModule });
        var watch = Stopwatch.StartNew();
        while (!battle.isOver && battle.tick < MaxTicks)
        {
            clock.now += Network.Module.ONE_TICK_TIME_MS;
            battle.clock.UpdateTick();
        }
        return new(battle, watch.Elapsed);
    }

    public static MatchRun PlayAgain(ReplayData replay)
    {
        var battle = Load(Create(replay) with { mode = Battle.Mode.Replay });
        var watch = Stopwatch.StartNew();
        replay.PlayIn(battle);
        return new(battle, watch.Elapsed);
    }

    public static int CountLost(Player player) => losses.Sum(key => (int)player.stats.Get(key));

    /// <summary>How the match has ended, in one line of JSON.</summary>
    public override string ToString()
    {
        var players = battle.players.players;
        return JsonSerializer.Serialize(new
        {
            map = battle.mapHeader.name,
            battle.setup.seed,
            end = !battle.isOver ? "unfinished" : players.Any(player => player.values.winner) ? "victory" : "draw",
            winner = string.Join(", ", players.Where(player => player.values.winner).Select(player => player.info.color)),
            ticks = battle.tick,
            unitsLost = players.ToDictionary(player => $"{player.info.color}", CountLost),
            hash = $"{battle.currentState.GetFullHash():X16}",
            seconds = Math.Round(time.TotalSeconds, 3),
        });
    }

    private static BattleSetup Create(ReplayData replay)
    {
        lock (records) return MatchFactory.Create(replay);
    }

    private static Battle Load(BattleSetup setup, BattleServices? host = null)
    {
        var battle = new Battle(setup, host);
        battle.Load();
        battle.Start();
        return battle;
    }
}
