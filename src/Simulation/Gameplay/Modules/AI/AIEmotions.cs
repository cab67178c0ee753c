using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI;

/// <summary>Makes a computer player show emotions at turning points of the match, and in response to emotions of human players.</summary>
internal sealed class AIEmotions
{
    /// <summary>The minimum number of dead defenders for which a successful defence causes an emotion.</summary>
    private const float GreatLosses = 12;

    private readonly Player player;
    private readonly Battle battle;
    private readonly HeroTemper temper;
    private readonly (Player? owner, bool isAttacked)[] seen;
    private readonly long[] heard;

    /// <summary>A separate random generator, so that the player plays the same with and without emotions.</summary>
    private RandomGenerator random;
    private PointInfo? main;
    private bool hasEnded;
    private EmotionInfo? next;
    private float delay;

    public AIEmotions(Player player, HeroTemper temper)
    {
        this.player = player;
        this.temper = temper;
        battle = player.battle;
        seen = new (Player?, bool)[battle.gameplay.points.Count];
        heard = new long[battle.players.players.Length];
        random = new(battle.setup.seed + player.index + 1);
    }

    public void Update(float deltaTime)
    {
        if (battle.status != Battle.Status.Started) return;
        var reason = FindReason();
        if (reason.emotion != null && IsSilent(reason.pause) && Random.GetFloat(0, 1, ref random) < reason.chance)
            (next, delay) = (reason.emotion, Random.GetFloat(0.4f, 1.2f, ref random));
        delay -= deltaTime;
        if (next == null || delay > 0) return;
        var index = Array.IndexOf(battle.setup.emotions, next);
        next = null;
        if (index >= 0) player.SendEmotion(index);
    }

    /// <summary>Whether the player has shown no emotion for this many seconds, and other computer players none for a third of that time.</summary>
    private bool IsSilent(float pause)
    {
        foreach (var other in battle.players.players)
        {
            var last = other.values.lastEmotionTick;
            if (other.isBot && last > 0 && !battle.time.IsPast(last, other == player ? pause : pause / 3)) return false;
        }
        return true;
    }

    private Reason FindReason()
    {
        if (hasEnded) return default;
        hasEnded = player.values.ended;
        if (hasEnded) return new(player.values.dead ? temper.defeat : temper.victory, pause: 0);
        var answer = FindAnswer();
        var news = LookAtBuildings();
        return news.emotion != null ? news : new(answer, pause: 15, temper.liveliness);
    }

    private Reason LookAtBuildings()
    {
        Reason news = default;
        foreach (var point in battle.gameplay.points)
        {
            var before = seen[point.index];
            seen[point.index] = (point.owner, point.fight.values.attackTimer > 0);
            if (news.emotion == null && before.owner != null) news = FindNews(point, before.owner, before.isAttacked);
        }
        main = player.buildings.FindMain();
        return news;
    }

    /// <summary>Finds the emotion that a change at a building causes, if any.</summary>
    private Reason FindNews(PointInfo point, Player owner, bool wasAttacked)
    {
        if (point.owner != player) return owner == player ? JudgeLoss(point) : default;
        if (owner != player) return owner.isBot || owner.info.isNeutral ? default : new(temper.conquest, pause: 45, temper.liveliness);
        ref var fight = ref point.fight.values;
        var isHeld = wasAttacked && fight.attackTimer <= 0 && fight.lostDefenders >= MathF.Max(GreatLosses, point.garrison.value);
        return isHeld ? new(temper.defence, pause: 30) : default;
    }

    private Reason JudgeLoss(PointInfo lost)
    {
        if (lost == main) return new(temper.ruin, pause: 30);
        return lost.owner.isBot ? default : new(temper.loss, pause: 45, temper.liveliness);
    }

    /// <summary>
    /// Finds an answer to an emotion of a human player. Emotions of computer players get no answer, or two of them would answer each other forever.
    /// </summary>
    private EmotionInfo? FindAnswer()
    {
        EmotionInfo? answer = null;
        foreach (var other in battle.players.players)
        {
            ref var values = ref other.values;
            if (other.isBot || values.lastEmotionTick <= heard[other.index]) continue;
            heard[other.index] = values.lastEmotionTick;
            answer = FindAnswer(battle.setup.emotions.ElementAtOrDefault(values.lastEmotion));
        }
        return answer;
    }

    private EmotionInfo? FindAnswer(EmotionInfo? to) => Array.Find(temper.answers, answer => answer.to == to).emotion;

    /// <param name="pause">Seconds without emotions that are required before this one.</param>
    /// <param name="chance">The probability that the emotion is shown, from 0 to 1.</param>
    private readonly record struct Reason(EmotionInfo? emotion, float pause, float chance = 1);
}
