using KX;
using VL2.Database;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Network;
using VL2.Gameplay.Scripts;

namespace VL2.Gameplay;

/// <summary>
/// One match. It owns its modules, which hold the rules, and its state, which they change tick by tick. Nothing of it is shared:
/// several matches can run at the same time, each on its own thread.
/// </summary>
public sealed partial class Battle
{
    public Battle(BattleSetup setup, BattleHost? host = null)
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
        results = new(this.host.profile, isMultiplayer);
        clock = new(this);
        session = new(this);
        reports = new(this);
        news = new(this);
        CreateModules();
        if (battleRoyal != null) AddFlags(mapHeader.isForMany ? BattleFlags.NoHeroes | BattleFlags.NoSkills : BattleFlags.NoHeroes);
    }

    public readonly BattleSetup setup;
    public readonly BattleHost host;
    public readonly BattleState currentState = new();
    public readonly MapHeader mapHeader;
    public readonly MapData map;
    public readonly BattleParametersInfo parameters;

    /// <summary>All buildings that can stand in this match.</summary>
    public readonly BuildingCatalog buildings;

    /// <summary>The grass of the match's season.</summary>
    public readonly BattleParametersInfo.Grass grassConfig;

    public readonly BattleClock clock;
    public readonly BattleSession session;
    public readonly BattleReports reports;

    private readonly NewsFilter news;

    public Results results { get; }

    public Mode mode { get; private set; }

    public ref Values values => ref currentState.match.value;

    /// <summary>The next tick to simulate, or the one that is being simulated.</summary>
    public long tick => values.tick;

    /// <summary>The last tick that was ever simulated.</summary>
    public long maxTick { get; internal set; } = -1;

    /// <summary>Whether ticks are simulated that were simulated before, such as after a late command.</summary>
    public bool isRestoring => tick <= maxTick;

    /// <summary>True while the simulation runs: what is drawn by chance then is the same for everybody.</summary>
    public bool advanceTick { get; internal set; }

    /// <summary>
    /// The state before the first tick. A match that has gone wrong begins again from here, with all its commands.
    /// </summary>
    public BattleState startGameState { get; } = new();

    /// <summary>Lets tests see whether anything but commands changes the match between its ticks.</summary>
    public StateGuard? guard { get; set; }

    public bool isMultiplayer => parameters.common.isMultiplayer;

    /// <summary>Whether the time can stand still here without keeping anybody else waiting.</summary>
    public bool canRest => HasMode(Mode.Replay) || !isMultiplayer || (!setup.matchingResult.isShared && !HasMode(Mode.Spectator));

    /// <summary>Tells whoever watches what happens, each thing once.</summary>
    public IBattleView view => host.view == BattleHost.nobody ? host.view : news;

    /// <summary>Simulates the next tick.</summary>
    public void AdvanceTick()
    {
        advanceTick = true;
        host.work.OnTick();
        network.BeginTick();
        time.scales.BeginTick();
        foreach (var module in moduleList)
        {
            module.AdvanceTick(Module.ONE_TICK_TIME * time.GetTimeScale(module.group) * time.GetSpeedFactor());
            host.work.OnStep();
        }
        maxTick = long.Max(maxTick, tick);
        values.tick++;
        advanceTick = false;
    }

    /// <summary>A copy of the state at the start of the next tick.</summary>
    public BattleState SaveState()
    {
        var state = new BattleState();
        state.CopyFrom(currentState);
        return state;
    }

    /// <summary>
    /// Puts another state in the place of the present one. The match goes on with the tick at whose start it was taken.
    /// </summary>
    public void RestoreState(BattleState state)
    {
        currentState.CopyFrom(state);
        foreach (var module in moduleList) module.OnStateRestored();
        news.OnStateRestored();
    }

    public bool HasMode(Mode bits) => (mode & bits) != 0;

    public void AddMode(Mode bits) => mode |= bits;

    public void RemoveMode(Mode bits) => mode &= ~bits;

    public bool HasWinMode(Modules.Mods.ModType bits) => (parameters.common.winMode & bits) != 0;

    public bool ContainsFlag(BattleFlags flags) => (GetFlags() & flags) != 0;

    /// <summary>
    /// The flags of the match. Whoever only watches has no units to send, and gets one flag more here: the state is the same for everybody.
    /// </summary>
    public BattleFlags GetFlags() => HasMode(Mode.Spectator) ? values.flags | BattleFlags.NoPercentChooser : values.flags;

    public void AddFlags(BattleFlags flags) => values.flags |= flags;

    public void SubtractFlags(BattleFlags flags) => values.flags &= ~flags;

    [Flags]
    public enum Mode : byte
    {
        Default = 0,
        Editor = 1,
        Replay = 2,

        /// <summary>The match only shows something, in silence and among other things.</summary>
        NoHUD = 4,
        MapPreferences = 8,
        Spectator = 16,
        ShowArrows = 32,
    }

    public struct Values
    {
        public long tick;

        /// <summary>How many of the commands for its own tick this state has followed already.</summary>
        public int earlyCommands;
        public BattleFlags flags;

        // How fast the modules of each group live, against the clock of the match.
        public float commonTimeScale;
        public float gameplayTimeScale;
        public Modules.TimeScales.Values timeScales;

        /// <summary>Which of the map's own rules was drawn.</summary>
        public int mapCustomRulesIndex;
    }
}
