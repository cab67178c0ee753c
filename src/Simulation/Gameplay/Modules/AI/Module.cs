using VL2.Database;
using VL2.Gameplay.Modules.AI.Impl;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.AI.Skills;

namespace VL2.Gameplay.Modules.AI;

/// <summary>
/// The computer players of a match. Like human players, they act through commands. In multiplayer matches, they run only on the server.
/// </summary>
public class Module : ModuleBase
{
    private readonly List<AIBase> list = [];
    private readonly List<AIEmotions> emotions = [];

    /// <summary>In multiplayer matches, the tick of the last update of the computer players.</summary>
    private long thoughtTick;

    /// <summary>A separate random generator for computer players, so that they don't affect the random numbers of the rest of the match.</summary>
    private RandomGenerator random;

    public Module(Battle battle) : base(battle)
    {
        random = new(battle.setup.seed);
    }

    /// <summary>The largest distance between any two buildings.</summary>
    public float maxDistance { get; private set; }

    public AIHeatmap heatmap => field ??= new(this);

    public override void OnLoadEnd()
    {
        foreach (var player in battle.players.players)
        {
            if (player.isBot && Create(player) is { } bot) list.Add(bot);
            if (player is { isBot: true, heroInfo.temper: { } temper }) emotions.Add(new(player, temper));
        }
        if (list.Count == 0) return;
        maxDistance = battle.gameplay.GetMaxDistanceBetweenPoints();
        battle.routes.MeasureTowerCoverage();
    }

    /// <summary>
    /// In a local match, computer players act within ticks, so that they make the same decisions when the match is simulated again.
    /// </summary>
    public override void AdvanceTick(float deltaTime)
    {
        if (battle.isMultiplayer) return;
        battle.random.isForAI = true;
        Think(Network.Module.ONE_TICK_TIME);
        battle.random.isForAI = false;
    }

    /// <summary>
    /// In multiplayer matches, lets the computer players act between ticks. Ticks can be simulated again, but decisions must not be repeated. The
    /// elapsed time is calculated from the ticks, because <paramref name="deltaTime"/> is too short when the clock has just been set.
    /// </summary>
    public override void Update(float deltaTime)
    {
        if (!battle.isMultiplayer || battle.tick <= thoughtTick) return;
        Think((battle.tick - thoughtTick) * Network.Module.ONE_TICK_TIME);
        thoughtTick = battle.tick;
    }

    protected virtual void Update(AIBase bot, float deltaTime) => bot.Update(deltaTime);

    private void Think(float deltaTime)
    {
        foreach (var bot in list)
        {
            Update(bot, deltaTime);
            battle.host.watchdog.OnStep();
        }
        foreach (var mood in emotions) mood.Update(deltaTime);
    }

    /// <returns>The algorithm that controls the player; null if there is none.</returns>
    public AIBase? Find(Player player) => list.Find(bot => bot.player == player);

    public float GetRandom(float min, float max) => Random.GetFloat(min, max, ref random);

    /// <summary>Creates a computer player. Its own settings determine the algorithm, otherwise the map does.</summary>
    private AIBase? Create(Player player) => (player.aiComplexityInfo?.GetAlgorithm() ?? battle.mapHeader.aiAlgorithm) switch
    {
        Algorithm.Tamsel => new Tamsel(this, player),
        Algorithm.AI6 when player.aiComplexityInfo is AI6ComplexityInfo info => new AI6(this, player, info),
        Algorithm.Neural when player.aiComplexityInfo is AINeuralComplexityInfo info => new AINeural(this, player, info),
        Algorithm.Quorne when player.aiComplexityInfo is AIQuorneComplexityInfo info => new AIQuorne(this, player, info),
        _ => null,
    };
}

/// <summary>The algorithms of computer players.</summary>
public enum Algorithm : byte
{
    None,
    Tamsel,
    Quorne,
    AI6,
    Neural,
}
