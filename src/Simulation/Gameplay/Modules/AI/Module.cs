using VL2.Database;
using VL2.Gameplay.Modules.AI.Impl;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.AI.Skills;

namespace VL2.Gameplay.Modules.AI;

/// <summary>
/// The computer players of a match. They act by commands alone: so a recorded match is played again without them. Exactly one of the
/// machines that share a match has this module: the server, if it leads the match.
/// </summary>
public class Module : ModuleBase
{
    private readonly List<AIBase> list = [];
    private readonly List<AIMood> moods = [];

    /// <summary>The tick up to which computer players have thought, in a match with others.</summary>
    private long thoughtTick;

    /// <summary>Chance for computer players alone: neither the match nor its pictures may depend on how often they draw.</summary>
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
            if (player is { isBot: true, heroInfo.temper: { } temper }) moods.Add(new(player, temper));
        }
        if (list.Count == 0) return;
        maxDistance = battle.gameplay.GetMaxDistanceBetweenPoints();
        battle.routes.MeasureTowerCoverage();
    }

    /// <summary>
    /// Lets computer players think in each tick of a match on one machine. So they do the same again wherever it is played from the commands of
    /// people alone, however long the frames were.
    /// </summary>
    public override void AdvanceTick(float deltaTime)
    {
        if (battle.isMultiplayer) return;
        battle.random.isGuess = true;
        Think(Network.Module.ONE_TICK_TIME);
        battle.random.isGuess = false;
    }

    /// <summary>
    /// Lets computer players think between the ticks of a match with others, where ticks can come again: nobody thinks the same twice. The ticks
    /// tell how long they have had for it, since a person who sets the clock in each frame could take all other time from them.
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
            battle.host.work.OnStep();
        }
        foreach (var mood in moods) mood.Update(deltaTime);
    }

    /// <returns>The mind of a computer player; none for people, and for those who never think.</returns>
    public AIBase? Find(Player player) => list.Find(bot => bot.player == player);

    public float GetRandom(float min, float max) => Random.GetFloat(min, max, ref random);

    /// <summary>Makes a computer player. If its own numbers are for another way of thinking than the map's, it thinks in that way.</summary>
    private AIBase? Create(Player player) => (player.aiComplexityInfo?.GetAlgorithm() ?? battle.mapHeader.aiAlgorithm) switch
    {
        Algorithm.Tamsel => new Tamsel(this, player),
        Algorithm.AI6 when player.aiComplexityInfo is AI6ComplexityInfo info => new AI6(this, player, info),
        Algorithm.Neural when player.aiComplexityInfo is AINeuralComplexityInfo info => new AINeural(this, player, info),
        Algorithm.Quorne when player.aiComplexityInfo is AIQuorneComplexityInfo info => new AIQuorne(this, player, info),
        _ => null,
    };
}

/// <summary>The ways in which computer players think.</summary>
public enum Algorithm : byte
{
    None,
    Tamsel,
    Quorne,
    AI6,
    Neural,
}
