using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>
/// The giant who fights beside the computer player of some maps. His platform breaks a little whenever the player holds more beacons than ever
/// before.
/// </summary>
public sealed class GorvakBoss : BossBase
{
    private readonly GorvakScript script;
    private readonly GorvakEmotions emotions;

    public GorvakBoss(Module module, GorvakConfig config) : base(module)
    {
        this.config = config;
        moves = new(this);
        script = new(this);
        emotions = new(this);
    }

    public GorvakConfig config { get; }

    public GorvakMoves moves { get; }

    public ref Values values => ref module.values.gorvak;

    public Battle battle => module.battle;

    /// <summary>The side for which he fights.</summary>
    public Player bot => battle.FindPlayer(PlayerType.Bot);

    public Player player => battle.FindPlayer(PlayerType.Player);

    /// <summary>What he is about to do; none once it has happened.</summary>
    public GorvakAction? action => values.state == State.Active ? script.current : null;

    public bool isSleepy => values.state == State.Active && script.isSleepy;

    /// <summary>What he is about to cast. First it grows in his hand, and then it flies to where it takes hold: both go from 0 to 1.</summary>
    public (GorvakAction action, float strength, float flight)? spell
        => this.action is { } action && moves.spell is var (strength, flight) ? (action, strength, flight) : null;

    /// <summary>What he felt last; none at first.</summary>
    public EmotionHolderConfig? feeling => values.emotionTick > 0 ? config.emotionHolders[values.feeling] : null;

    /// <summary>Whether he has lost, and his platform has given way under him.</summary>
    public bool isDown => values.state == State.Die && moves.time > config.sequencer.fallTime;

    /// <summary>The seconds that his last movement takes, and a moment more; none as long as nobody has won.</summary>
    public float? farewell => values.state == State.Active ? null : (moves.current?.duration ?? 0) + config.playerEndGameAdditionalAnimationDuration;

    public override void OnLoad()
    {
        emotions.OnLoad();
        script.OnLoad();
        moves.Start(StateAnimationSequenceConfig.State.Idle);
    }

    public override void AdvanceTick(float deltaTime)
    {
        moves.AdvanceTick(deltaTime);
        if (values.state != State.Active) return;
        script.AdvanceTick(deltaTime);
        if (moves.isOver) moves.Start(StateAnimationSequenceConfig.State.Idle);
        if (values.emotionCooldown > 0) values.emotionCooldown -= deltaTime;
    }

    public override void OnPlayerVictory(Player winner)
    {
        values.emotionCooldown = 0; // whatever he felt just now, he has something to say to this
        emotions.Tell(new(winner: winner));
        if (values.state != State.Active) return;
        var hasWon = battle.players.InAlliance(winner, bot);
        values.state = hasWon ? State.Win : State.Die;
        moves.Start(hasWon ? StateAnimationSequenceConfig.State.Laugh : StateAnimationSequenceConfig.State.Death);
    }

    public override void OnEndAttack(PointInfo point, int groupId)
    {
        if (battle.units.FindGroup(groupId) is not { } group) return;
        emotions.Tell(new(point, group));
        if (point.type != PointInfo.Type.Domination || group.owner != player || point.owner != player) return;
        script.Hurry();
        var count = CountBeacons(player);
        if (count <= values.maxPlayerDominationPointsCount) return;
        values.maxPlayerDominationPointsCount = count;
        values.lastBreakTick = battle.tick;
        battle.view.PlaySound(config.platformBreakingSound, null, config.position);
        if (config.platformBreakingShake is { } shake) battle.view.ShakeCamera(shake, config.position);
    }

    public override void OnSkillActivated(Player caster, Vector2 position, SkillData skill) => emotions.Tell(new(caster: caster));

    /// <summary>Shows an emotion in his face. When he is happy and has nothing else to do he laughs.</summary>
    internal void Feel(int number)
    {
        values.feeling = number;
        values.emotionTick = battle.tick;
        values.emotionCooldown = config.emotionsCooldown;
        var isHappy = config.emotionHolders[number].emotion == EmotionHolderConfig.EmotionType.Happy;
        if (isHappy && values is { state: State.Active, script.isActing: false }) moves.Start(StateAnimationSequenceConfig.State.Laugh);
    }

    internal void OnActionExecuted() => emotions.Tell(new(isActionDone: true));

    internal int CountBeacons(Player owner)
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (point.type == PointInfo.Type.Domination && point.owner == owner) count++;
        return count;
    }

    public enum State
    {
        Active,
        Win,
        Die,
    }

    public struct Values
    {
        public State state;

        /// <summary>The most beacons that the player has ever held, and when that was.</summary>
        public int maxPlayerDominationPointsCount;
        public long lastBreakTick;
        public GorvakMoves.Values moves;
        public GorvakScript.Values script;

        /// <summary>The number of the last emotion that he showed, and when that was.</summary>
        public int feeling;
        public long emotionTick;

        /// <summary>The seconds until he can show another emotion.</summary>
        public float emotionCooldown;
    }
}
