using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>
/// A condition that must be fulfilled before the giant shows an emotion. All matches share these objects, so their state is in <see cref="Memory"/>.
/// </summary>
public abstract class EmotionCondition
{
    internal virtual bool IsReady(GorvakBoss gorvak, in Memory memory) => memory.isReady;

    /// <returns>Whether the condition is fulfilled from now on; null if the event doesn't concern it.</returns>
    internal virtual bool? Judge(GorvakBoss gorvak, in GorvakEvent gorvakEvent) => null;

    public struct Memory
    {
        public bool isReady;

        /// <summary>How often the emotion was shown, and the tick of the last time.</summary>
        public int playedCount;
        public long lastTick;
    }
}

/// <summary>An event that the giant can react to. Only the values that describe the event are set.</summary>
/// <param name="group">A group that has just ended its attack on the point.</param>
/// <param name="caster">The player for whom the match itself has cast a skill, such as one of the giant's skills.</param>
/// <param name="isActionDone">Whether one of his actions was carried out.</param>
internal readonly record struct GorvakEvent(PointInfo? point = null, UnitGroup? group = null, Player? winner = null, Player? caster = null,
    bool isActionDone = false);

/// <summary>An attack of the giant's team with at least <see cref="unitsLostCount"/> units has failed.</summary>
public sealed class EmotionBadGorvakAttack : EmotionCondition
{
    public int unitsLostCount = 20;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent gorvakEvent)
    {
        if (gorvakEvent is not { point: { } point, group: { } group }) return null;
        return group.owner == gorvak.bot && point.owner != gorvak.bot && group.values.spawnedCount >= unitsLostCount;
    }
}

/// <summary>The player has captured a building of the giant's team, other than a beacon.</summary>
public sealed class EmotionBotPointCaptured : EmotionCondition
{
    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent gorvakEvent)
    {
        if (gorvakEvent is not { point: { } point, group: { } group }) return null;
        return point.type != PointInfo.Type.Domination && point.owner == gorvak.player && group.owner == gorvak.player
            && point.baseModule.values.oldOwner == gorvak.bot.index;
    }
}

/// <summary>
/// One of the two sides has captured a beacon, and <see cref="capturedCount"/> contains the number of beacons that this side now holds.
/// </summary>
public sealed class EmotionDominationPointCaptured : EmotionCondition
{
    public int[] capturedCount = [1];
    public bool capturedByPlayer;
    public bool capturedByBot;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent gorvakEvent)
    {
        if (gorvakEvent is not { point: { } point, group: { } group }) return null;
        return (capturedByPlayer && HasCaptured(gorvak, point, group, gorvak.player))
            || (capturedByBot && HasCaptured(gorvak, point, group, gorvak.bot));
    }

    private bool HasCaptured(GorvakBoss gorvak, PointInfo point, UnitGroup group, Player player)
        => point.type == PointInfo.Type.Domination && point.owner == player && group.owner == player
            && capturedCount.Contains(gorvak.CountBeacons(player));
}

/// <summary>The match itself has cast a skill for one of the two sides. The giant's skills are cast in this way.</summary>
public sealed class EmotionSkillActivated : EmotionCondition
{
    public bool castedByPlayer;
    public bool castedByBot;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent gorvakEvent)
    {
        if (gorvakEvent.caster is not { } caster) return null;
        return (castedByBot && caster == gorvak.bot) || (castedByPlayer && caster == gorvak.player);
    }
}

/// <summary>One of the giant's actions was carried out.</summary>
public sealed class EmotionGorvakActionExecuted : EmotionCondition
{
    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent gorvakEvent) => gorvakEvent.isActionDone ? true : null;
}

/// <summary>The match is decided.</summary>
public sealed class EmotionEndGame : EmotionCondition
{
    public bool gorvakWin;
    public bool gorvakLose;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent gorvakEvent)
    {
        if (gorvakEvent.winner is not { } winner) return null;
        return (gorvakWin && winner == gorvak.bot) || (gorvakLose && winner == gorvak.player);
    }
}

/// <summary>The emotion was last shown more than this many seconds ago, or never.</summary>
public sealed class EmotionCooldown : EmotionCondition
{
    public float cooldown = 20;

    internal override bool IsReady(GorvakBoss gorvak, in Memory memory)
        => memory.playedCount == 0 || gorvak.battle.time.IsPast(memory.lastTick, cooldown);
}

/// <summary>Limits how often the emotion is shown, not counting the first time.</summary>
public sealed class EmotionMaxPlayCount : EmotionCondition
{
    public int maxPlayCount;

    internal override bool IsReady(GorvakBoss gorvak, in Memory memory) => memory.playedCount <= maxPlayCount;
}

/// <summary>Fulfilled at random, so that the emotion is shown only now and then.</summary>
public sealed class EmotionProbability : EmotionCondition
{
    public float percent = 50;

    internal override bool IsReady(GorvakBoss gorvak, in Memory memory) => gorvak.battle.random.GetFloat(0, 100) <= percent;
}
