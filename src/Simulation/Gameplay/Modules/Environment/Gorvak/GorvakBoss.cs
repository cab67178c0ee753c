using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The giant who fights on the side of the computer player on some maps.</summary>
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

    /// <summary>The player for whom he fights.</summary>
    public Player bot => battle.FindPlayer(PlayerType.Bot);

    public Player player => battle.FindPlayer(PlayerType.Player);

    /// <summary>The action that he is preparing; null if there is none.</summary>
    public GorvakAction? action => values.state == State.Active ? script.current : null;

    public bool isSleepy => values.state == State.Active && script.isSleepy;

    /// <summary>
    /// The action that he is casting; null if he isn't casting. <c>strength</c> grows from 0 to 1 until he throws the spell. Then <c>flight</c> grows
    /// from 0 to 1 until the spell takes effect.
    /// </summary>
    public (GorvakAction action, float strength, float flight)? spell
        => this.action is { } action && moves.spell is var (strength, flight) ? (action, strength, flight) : null;

    /// <summary>The emotion that he showed last; null if he hasn't shown any.</summary>
    public EmotionHolderConfig? emotion => values.emotionTick > 0 ? config.emotionHolders[values.emotion] : null;

    /// <summary>Whether he has lost and has fallen to the ground.</summary>
    public bool hasFallen => values.state == State.Die && moves.time > config.sequencer.fallTime;

    /// <summary>The duration of his reaction to the end of the match, including a short pause, in seconds; null until the match is decided.</summary>
    public float? endReactionTime
        => values.state == State.Active ? null : (moves.current?.duration ?? 0) + config.playerEndGameAdditionalAnimationDuration;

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
        values.emotionCooldown = 0; // so that he can react to the result right after another emotion
        emotions.React(new(winner: winner));
        if (values.state != State.Active) return;
        var hasWon = battle.players.InAlliance(winner, bot);
        values.state = hasWon ? State.Win : State.Die;
        moves.Start(hasWon ? StateAnimationSequenceConfig.State.Laugh : StateAnimationSequenceConfig.State.Death);
    }

    public override void OnEndAttack(PointInfo point, int groupId)
    {
        if (battle.units.FindGroup(groupId) is not { } group) return;
        emotions.React(new(point, group));
        if (point.type != PointInfo.Type.Domination || group.owner != player || point.owner != player) return;
        script.SkipPause();
        var count = CountBeacons(player);
        if (count <= values.maxPlayerDominationPointsCount) return;
        values.maxPlayerDominationPointsCount = count;
        values.lastBreakTick = battle.tick;
        battle.view.PlaySound(config.platformBreakingSound, null, config.position);
        if (config.platformBreakingShake is { } shake) battle.view.ShakeCamera(shake, config.position);
    }

    public override void OnSkillActivated(Player caster, Vector2 position, SkillData skill) => emotions.React(new(caster: caster));

    /// <summary>Shows an emotion. If it is a happy one and no action is running, he also laughs.</summary>
    internal void ShowEmotion(int number)
    {
        values.emotion = number;
        values.emotionTick = battle.tick;
        values.emotionCooldown = config.emotionsCooldown;
        var isHappy = config.emotionHolders[number].emotion == EmotionHolderConfig.EmotionType.Happy;
        if (isHappy && values is { state: State.Active, script.isActing: false }) moves.Start(StateAnimationSequenceConfig.State.Laugh);
    }

    internal void OnActionExecuted() => emotions.React(new(isActionDone: true));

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

        /// <summary>The highest number of beacons that the player has held, and the tick in which it last rose.</summary>
        public int maxPlayerDominationPointsCount;
        public long lastBreakTick;
        public GorvakMoves.Values moves;
        public GorvakScript.Values script;

        /// <summary>The index of the emotion that he showed last, and the tick in which he showed it.</summary>
        public int emotion;
        public long emotionTick;

        /// <summary>The seconds until he can show another emotion.</summary>
        public float emotionCooldown;
    }
}
