using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay.Scripts;

/// <summary>
/// Plays the same match on three simulated clients, and compares their states after each tick. One client gives all orders, one receives them late,
/// and one joins in the middle.
/// </summary>
/// <param name="create">Creates the match as a multiplayer match, always in the same way.</param>
/// <param name="createElsewhere">
/// Creates the match for the clients that receive the orders; null to use <paramref name="create"/> for them, too.
/// </param>
public sealed class SyncCheck(Func<BattleServices, Battle> create, long seed, int ticks, Func<BattleServices, Battle>? createElsewhere = null)
{
    private const int LongestWay = 580;
    private const float ReturnsPerTick = 0.03f;

    private readonly ManualClock clock = new();
    private RandomGenerator chance = new(seed);
    private NetworkPackage[] commands = [];
    private BattleState? middle;

    /// <summary>Describes the first difference between the clients' states; null if there is none.</summary>
    public string? FindDifference()
    {
        var straight = PlayStraight(-1);
        return StateHashLog.FindDifference(Play, PlayLate) ?? StateHashLog.FindDifference(Play, PlaySecondHalf, ticks / 2);

        StateHashLog Play(long keptTick) => keptTick < 0 ? straight : PlayStraight(keptTick); // played again only to find the details of a difference
    }

    private StateHashLog PlayStraight(long keptTick)
    {
        var (battle, log) = Start(create, keptTick, battle => new Modules.AI.Module(battle));
        var orders = new RandomOrders(battle, seed, player => !player.isBot);
        while (battle.tick < ticks)
        {
            if (battle.tick == ticks / 2) middle = battle.SaveState();
            orders.GiveOrders();
            PlayFrame(battle);
        }
        commands = [.. battle.network.playedCommands];
        return log;
    }

    private StateHashLog PlayLate(long keptTick)
    {
        chance = new(seed);
        var (battle, log) = Start(createElsewhere ?? create, keptTick);
        var arrivals = commands.Select(command => (time: command.header.tick + DrawWay(), command))
            .OrderBy(arrival => arrival.time).ToList();
        var arrived = 0;
        while (battle.tick < ticks)
        {
            for (; arrived < arrivals.Count && arrivals[arrived].time <= battle.tick; arrived++)
                battle.network.AddNetworkPackage(arrivals[arrived].command, false);
            if (chance.NextDouble() < ReturnsPerTick)
                battle.network.SetOldestEventTick(long.Max(0, battle.tick - DrawWay()));
            PlayFrame(battle);
        }
        foreach (var (_, command) in arrivals.Skip(arrived)) battle.network.AddNetworkPackage(command, false);
        battle.clock.UpdateTick();
        return log;
    }

    /// <summary>Continues from a saved state in a new match, which hasn't simulated the earlier ticks.</summary>
    private StateHashLog PlaySecondHalf(long keptTick)
    {
        var (battle, log) = Start(createElsewhere ?? create, keptTick);
        battle.clock.gameStartTime -= middle!.match.value.tick * Network.Module.ONE_TICK_TIME_MS;
        foreach (var command in commands) battle.network.AddNetworkPackage(command, true);
        battle.RestoreState(middle);
        while (battle.tick < ticks) PlayFrame(battle);
        return log;
    }

    private (Battle battle, StateHashLog log) Start(
        Func<BattleServices, Battle> create, long keptTick, Func<Battle, ModuleBase>? createComputerPlayers = null)
    {
        StateHashLog? log = null;
        var battle = create(new()
        {
            clock = clock,
            createModule = (slot, battle) => slot switch
            {
                ModuleSlot.AI => createComputerPlayers?.Invoke(battle),
                ModuleSlot.FogOfWar => log = new(battle, keptTick),
                _ => null,
            },
        });
        battle.Load();
        battle.Start();
        return (battle, log!);
    }

    private void PlayFrame(Battle battle)
    {
        clock.now += Network.Module.ONE_TICK_TIME_MS;
        battle.clock.UpdateTick();
    }

    /// <summary>A random delay in ticks: usually at most 15, but in one of ten cases up to <see cref="LongestWay"/>.</summary>
    private int DrawWay() => chance.Next(1, chance.Next(10) == 0 ? LongestWay + 1 : 16);
}

/// <summary>
/// Records the state hash of every tick, so that two runs of a match can be compared. It must run after all other modules, so it belongs in the last
/// slot, <see cref="Host.ModuleSlot.FogOfWar"/>.
/// </summary>
/// <param name="keptTick">The tick whose complete state is kept.</param>
public sealed class StateHashLog(Battle battle, long keptTick = -1) : ModuleBase(battle)
{
    private readonly List<ulong> hashes = [];
    private readonly BattleState keptState = new();

    /// <summary>When a tick is simulated again, its new hash replaces the old one.</summary>
    public override void AdvanceTick(float deltaTime)
    {
        var tick = (int)battle.tick;
        while (hashes.Count <= tick) hashes.Add(0);
        hashes[tick] = battle.currentState.GetFullHash();
        if (tick == keptTick) keptState.CopyFrom(battle.currentState);
    }

    /// <summary>Describes the first difference between two runs; null if there is none.</summary>
    /// <param name="play">Plays a match, always in the same way. The argument is the tick whose complete state is kept, or -1 for none.</param>
    /// <param name="playAgain">Plays the match that should be identical.</param>
    public static string? FindDifference(Func<long, StateHashLog> play, Func<long, StateHashLog> playAgain, long firstTick = 0)
    {
        var (one, other) = (play(-1).hashes, playAgain(-1).hashes);
        if (one.Count != other.Count) return $"{one.Count} ticks instead of {other.Count}";
        for (var tick = (int)firstTick; tick < one.Count; tick++)
            if (one[tick] != other[tick]) return $"Tick {tick}: {play(tick).keptState.FindDifference(playAgain(tick).keptState)}";
        return null;
    }
}
