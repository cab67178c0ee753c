using KX;
using VL2.Database;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Network;
using VL2.Gameplay.Scripts;

namespace VL2.Gameplay;

/// <summary>
/// One match. It consists of modules, which contain the rules, and a state, which the modules change tick by tick. Several matches can run at the
/// same time on different threads.
/// </summary>
public sealed partial class Battle
{
    public Battle(BattleSetup setup, BattleServices? host = null)
    {
        WeakReferenceInfo.Register(this, withStack: false, withExtraInfo: true);
        this.setup = setup;
        this.host = host ?? new();
        mode = setup.mode;
        mapHeader = setup.mapHeader;
        map = setup.map;
        parameters = setup.CreateParameters();
        grassConfig = parameters.GetGrass(setup.startParameters.mapSeason);
        map.OnLoad(parameters);
        buildings = new(setup.FindRaces(), parameters.common.winMode, map.points.Has);
        values.commonTimeScale = values.gameplayTimeScale = 1;
        values.flags = isMultiplayer
            ? setup.matchingParameters.localBattleFlags
            : mapHeader.GetBattleFlags(setup.matchingParameters.aiComplexity);
        results = new(this.host.localPlayers, isMultiplayer);
        clock = new(this);
        session = new(this);
        reports = new(this);
        eventFilter = new(this);
        CreateModules();
        if (battleRoyal != null) AddFlags(mapHeader.isForMany ? BattleFlags.NoHeroes | BattleFlags.NoSkills : BattleFlags.NoHeroes);
    }

    public readonly BattleSetup setup;
    public readonly BattleServices host;
    public readonly BattleState currentState = new();
    public readonly MapHeader mapHeader;
    public readonly MapData map;
    public readonly BattleParametersInfo parameters;

    /// <summary>All buildings that can exist in this match.</summary>
    public readonly BuildingCatalog buildings;

    /// <summary>The grass settings for the match's season.</summary>
    public readonly BattleParametersInfo.Grass grassConfig;

    public readonly TickClock clock;
    public readonly MultiplayerSession session;
    public readonly BattleResultReports reports;

    private readonly RollbackEventFilter eventFilter;

    public Results results { get; }

    public Mode mode { get; private set; }

    public ref Values values => ref currentState.match.value;

    /// <summary>The next tick to simulate, or the one that is being simulated.</summary>
    public long tick => values.tick;

    /// <summary>
    /// The latest tick that has been simulated, even if a late command has taken the match back in time. A jump in a replay sets it to the tick
    /// before the destination, so that the events on the way aren't displayed.
    /// </summary>
    public long maxTick { get; internal set; } = -1;

    /// <summary>Whether the match is catching up to <see cref="maxTick"/>, for example after a late command.</summary>
    public bool isRestoring => tick <= maxTick;

    /// <summary>True while the simulation changes the state, for example during a tick or a command.</summary>
    public bool advanceTick { get; internal set; }

    /// <summary>The state before the first tick, from which the match can be simulated again.</summary>
    public BattleState startGameState { get; } = new();

    /// <summary>Lets tests detect changes of the state between ticks that no command has made.</summary>
    public StateChangeGuard? guard { get; set; }

    public bool isMultiplayer => parameters.common.isMultiplayer;

    /// <summary>Whether the match can be paused without making other players wait.</summary>
    public bool canPause => HasMode(Mode.Replay) || !isMultiplayer || (!setup.matchingResult.isShared && !HasMode(Mode.Spectator));

    /// <summary>Receives the events of the match, each of them once.</summary>
    public IBattleView view => host.view == BattleServices.nobody ? host.view : eventFilter;

    /// <summary>Simulates the next tick.</summary>
    public void AdvanceTick()
    {
        advanceTick = true;
        host.watchdog.OnTick();
        network.BeginTick();
        time.scales.BeginTick();
        foreach (var module in moduleList)
        {
            module.AdvanceTick(Module.ONE_TICK_TIME * time.GetTimeScale(module.group) * time.GetSpeedFactor());
            host.watchdog.OnStep();
        }
        maxTick = long.Max(maxTick, tick);
        values.tick++;
        advanceTick = false;
    }

    /// <summary>Returns a copy of the current state, with which the next tick starts.</summary>
    public BattleState SaveState()
    {
        var state = new BattleState();
        state.CopyFrom(currentState);
        return state;
    }

    /// <summary>Replaces the current state. The match continues with the tick at whose start the given state was saved.</summary>
    public void RestoreState(BattleState state)
    {
        currentState.CopyFrom(state);
        foreach (var module in moduleList) module.OnStateRestored();
        eventFilter.OnStateRestored();
    }

    public bool HasMode(Mode bits) => (mode & bits) != 0;

    public void AddMode(Mode bits) => mode |= bits;

    public void RemoveMode(Mode bits) => mode &= ~bits;

    public bool HasWinMode(Modules.Mods.ModType bits) => (parameters.common.winMode & bits) != 0;

    public bool ContainsFlag(BattleFlags flags) => (GetFlags() & flags) != 0;

    /// <summary>The flags of the match. Spectators also have <see cref="BattleFlags.NoPercentChooser"/>, since they have no units to send.</summary>
    public BattleFlags GetFlags() => HasMode(Mode.Spectator) ? values.flags | BattleFlags.NoPercentChooser : values.flags;

    public void AddFlags(BattleFlags flags) => values.flags |= flags;

    public void SubtractFlags(BattleFlags flags) => values.flags &= ~flags;

    [Flags]
    public enum Mode : byte
    {
        Default = 0,
        Editor = 1,
        Replay = 2,

        /// <summary>The match is only a display within another screen, without sound.</summary>
        NoHUD = 4,
        MapPreferences = 8,
        Spectator = 16,
        ShowArrows = 32,
    }

    public struct Values
    {
        public long tick;

        /// <summary>The number of commands that were executed between the last tick and the next one.</summary>
        public int earlyCommands;
        public BattleFlags flags;

        // The speed of each group of modules, relative to the clock of the match.
        public float commonTimeScale;
        public float gameplayTimeScale;
        public Modules.TimeScales.Values timeScales;

        /// <summary>The index of the special rule that was drawn from the list of the map.</summary>
        public int mapCustomRulesIndex;
    }
}
