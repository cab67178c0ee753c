using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI;

/// <summary>
/// Lets a computer player show what it feels: at the turns of the match, and in answer to people. That is seldom enough to stay a joy, and
/// changes nothing in how it plays.
/// </summary>
internal sealed class AIMood
{
    /// <summary>So many seconds it keeps to itself after an emotion; but great moments can't wait as long.</summary>
    private const float Pause = 25, ShortPause = 4;

    /// <summary>An attack in vain is great when so many defenders have fallen.</summary>
    private const float GreatLosses = 12;

    private readonly Module module;
    private readonly Player player;
    private readonly Battle battle;
    private readonly HeroTemper temper;
    private readonly (Player? owner, bool isAttacked)[] seen;
    private readonly long[] heard;

    /// <summary>Its own chance: with or without emotions it plays the same.</summary>
    private RandomGenerator random;
    private PointInfo? main;
    private bool hasEnded;
    private EmotionInfo? next;
    private float delay;
    private float timeSinceLast = Pause;

    public AIMood(Module module, Player player, HeroTemper temper)
    {
        (this.module, this.player, battle, this.temper) = (module, player, player.battle, temper);
        seen = new (Player?, bool)[battle.gameplay.points.Count];
        heard = new long[battle.players.players.Length];
        random = new(battle.setup.seed + player.index + 1);
    }

    public void Update(float deltaTime)
    {
        if (battle.status != Battle.Status.Started) return;
        timeSinceLast += deltaTime;
        delay -= deltaTime;
        var (emotion, isGreat) = FindReason();
        if (emotion != null && timeSinceLast > (isGreat ? ShortPause : Pause) && (isGreat || Random.GetFloat(0, 1, ref random) < temper.liveliness))
            (next, delay, timeSinceLast) = (emotion, Random.GetFloat(0.4f, 1.2f, ref random), 0);
        if (next == null || delay > 0) return;
        var index = Array.IndexOf(battle.setup.emotions, next);
        next = null;
        if (index >= 0 && module.IsActiveForCurrentPlayer()) player.SendEmotion(index);
    }

    private (EmotionInfo? emotion, bool isGreat) FindReason()
    {
        if (hasEnded) return default;
        hasEnded = player.values.ended;
        if (hasEnded) return (player.values.dead ? temper.defeat : temper.victory, true);
        var answer = FindAnswer();
        var news = LookAtBuildings();
        return news.emotion != null ? news : (answer, false);
    }

    private (EmotionInfo? emotion, bool isGreat) LookAtBuildings()
    {
        (EmotionInfo? emotion, bool isGreat) news = default;
        foreach (var point in battle.gameplay.points)
        {
            var (owner, wasAttacked) = seen[point.index];
            seen[point.index] = (point.owner, point.fight.values.attackTimer > 0);
            if (news.isGreat || owner == null) continue;
            if (owner == player && point.owner != player) news = point == main ? (temper.ruin, true) : (temper.loss, false);
            else if (owner != player && point.owner == player && !owner.info.isNeutral) news = (temper.conquest, false);
            else if (owner == player && wasAttacked && point.fight.values is { attackTimer: <= 0, lostDefenders: >= GreatLosses }) news = (temper.defence, true);
        }
        main = player.buildings.FindMain();
        return news;
    }

    /// <summary>Only to people: two of its kind would never come to an end.</summary>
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
}
