/*
 * Creates the match's modules and keeps them in one list, whose order is the order of their work.
 * The constructor calls CreateModules once, and loading, starting, frame updates, pausing and
 * ending then walk the list forwards, while Unload walks it backwards. Modules of the simulation
 * are built here, and those for a ModuleSlot come from the host, which may supply none. The typed
 * properties are shortcuts to entries of the same list.
 */
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Triggers;
using VL2.Gameplay.Modules.Tutorials;
using DestructibleObjects = VL2.Gameplay.Modules.DestructibleObjects;
using Environment = VL2.Gameplay.Modules.Environment;
using Mods = VL2.Gameplay.Modules.Mods;
using Network = VL2.Gameplay.Modules.Network;
using Routes = VL2.Gameplay.Modules.Routes;
using Units = VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

public sealed partial class Battle
{
    internal readonly List<ModuleBase> moduleList = [];

    /// <summary>
    /// The same list and not a copy, so it grows while CreateModules runs.
    /// </summary>
    public IReadOnlyList<ModuleBase> modules => moduleList;

    /// <summary>
    /// These are null until CreateModules reaches their line, whatever their type says. The
    /// constructor of MoraleModule, for example, still finds players null, so a module's
    /// constructor may only use modules added before it.
    /// </summary>
    public MoraleModule morale { get; private set; } = null!;
    public PlayersModule players { get; private set; } = null!;
    public Modules.Gameplay.Module gameplay { get; private set; } = null!;
    public DestructibleObjects.Module walls { get; private set; } = null!;
    public SkillsModule skills { get; private set; } = null!;
    public Units.Module units { get; private set; } = null!;
    public Network.Module network { get; private set; } = null!;
    public TimeModule time { get; private set; } = null!;
    public TowersModule towers { get; private set; } = null!;
    public Routes.Module routes { get; private set; } = null!;
    public Mods.Module gameMod { get; private set; } = null!;
    public Environment.Module environment { get; private set; } = null!;
    public GrassModule grassModule { get; private set; } = null!;
    public WinterModule winterModule { get; private set; } = null!;
    public RandomModule random { get; private set; } = null!;
    public SuddenDeathModule? suddenDeathModule { get; private set; }
    public MultiscreenModule multiscreen { get; private set; } = null!;
    /// <summary>
    /// Null unless BattleRoyalModule.IsNeeded; the battle's constructor forbids heroes when it is
    /// set.
    /// </summary>
    public BattleRoyalModule? battleRoyal { get; private set; }

    /// <summary>The triggers of the map's script.</summary>
    public TriggersModule triggers { get; private set; } = null!;

    public TutorialsModule tutorials { get; private set; } = null!;

    /// <summary>
    /// Searches in creation order and returns the first module that is a T or derives from it, or
    /// null. This also finds modules without a property, such as PlayerStatisticModule.
    /// </summary>
    public T? GetModule<T>() where T : ModuleBase
    {
        foreach (var module in moduleList)
            if (module is T found) return found;
        return null;
    }

    /// <summary>Creates all modules. In every tick they run in this order.</summary>
    private void CreateModules()
    {
        Add(ModuleSlot.Shadows);
        morale = Add(new MoraleModule(this));
        players = Add(new PlayersModule(this));
        gameplay = Add(new Modules.Gameplay.Module(this));
        walls = Add(new DestructibleObjects.Module(this));
        skills = Add(new SkillsModule(this));
        units = Add(new Units.Module(this));
        network = Add(new Network.Module(this));
        Add(ModuleSlot.Effects);
        time = Add(new TimeModule(this));
        towers = Add(new TowersModule(this));
        routes = Add(new Routes.Module(this));
        Add(ModuleSlot.Deaths);
        gameMod = Add(new Mods.Module(this));
        environment = Add(new Environment.Module(this));
        random = Add(new RandomModule(this));
        Add(ModuleSlot.SleepTimeout);
        Add(new PlayerStatisticModule(this));
        if (SuddenDeathModule.IsNeeded(this)) suddenDeathModule = Add(new SuddenDeathModule(this));
        grassModule = Add(new GrassModule(this));
        winterModule = Add(new WinterModule(this));
        Add(ModuleSlot.Performance);
        Add(ModuleSlot.Zones);
        multiscreen = Add(new MultiscreenModule(this));
        Add(ModuleSlot.VisualBullets);
        Add(ModuleSlot.VisualBlood);
        if (!HasMode(Mode.Replay | Mode.Spectator))
        {
            // NoInput holds back only the input module; the AI slot depends on the mode alone.
            if (!ContainsFlag(BattleFlags.NoInput)) Add(ModuleSlot.Input);
            Add(ModuleSlot.AI);
        }
        if (HasMode(Mode.Editor)) Add(ModuleSlot.Editor);
        if (BattleRoyalModule.IsNeeded(this)) battleRoyal = Add(new BattleRoyalModule(this));
        triggers = Add(new TriggersModule(this));
        tutorials = Add(new TutorialsModule(this));
        Add(ModuleSlot.FogOfWar);
    }

    private T Add<T>(T module) where T : ModuleBase
    {
        moduleList.Add(module);
        return module;
    }

    private void Add(ModuleSlot slot)
    {
        // A slot for which the host returns null leaves no gap, so later modules move up and a
        // position in the list identifies nothing. The host receives a battle still under
        // construction: at the Shadows slot, no module property is set yet.
        if (host.createModule(slot, this) is { } module) Add(module);
    }
}
