using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>
/// When an emotion fits. Most conditions are about something that happens, and hold from then on until the emotion is shown or the same kind
/// of thing happens differently. All matches share the record.
/// </summary>
public abstract class EmotionCondition
{
    internal virtual bool IsReady(GorvakBoss gorvak, in Memory memory) => memory.isReady;

    /// <returns>Whether it holds from now on; none when it is about something else.</returns>
    internal virtual bool? Judge(GorvakBoss gorvak, in GorvakEvent happened) => null;

    public struct Memory
    {
        public bool isReady;

        /// <summary>How often the emotion was shown, and when that was last.</summary>
        public int playedCount;
        public long lastTick;
    }
}

/// <summary>Something that the giant can have feelings about: one of these.</summary>
/// <param name="group">A group that has just ended its attack on the point.</param>
/// <param name="caster">The side for which the match itself has cast a skill, as it does for the giant.</param>
/// <param name="isActionDone">Whether something has happened that he wanted to do.</param>
internal readonly record struct GorvakEvent(PointInfo? point = null, UnitGroup? group = null, Player? winner = null, Player? caster = null,
    bool isActionDone = false);

/// <summary>An army of the giant's side, of at least so many units, has attacked for nothing.</summary>
public sealed class EmotionBadGorvakAttack : EmotionCondition
{
    public int unitsLostCount = 20;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
    {
        if (happened is not { point: { } point, group: { } group }) return null;
        return group.owner == gorvak.bot && point.owner != gorvak.bot && group.values.spawnedCount >= unitsLostCount;
    }
}

/// <summary>The player has taken a building from the giant's side, though no beacon.</summary>
public sealed class EmotionBotPointCaptured : EmotionCondition
{
    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
    {
        if (happened is not { point: { } point, group: { } group }) return null;
        return point.type != PointInfo.Type.Domination && point.owner == gorvak.player && group.owner == gorvak.player
            && point.baseModule.values.oldOwner == gorvak.bot.index;
    }
}

/// <summary>Somebody has just come to hold one of these numbers of beacons.</summary>
public sealed class EmotionDominationPointCaptured : EmotionCondition
{
    public int[] capturedCount = [1];
    public bool capturedByPlayer;
    public bool capturedByBot;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
    {
        if (happened is not { point: { } point, group: { } group }) return null;
        return (capturedByPlayer && HasCaptured(gorvak, point, group, gorvak.player))
            || (capturedByBot && HasCaptured(gorvak, point, group, gorvak.bot));
    }

    private bool HasCaptured(GorvakBoss gorvak, PointInfo point, UnitGroup group, Player player)
        => point.type == PointInfo.Type.Domination && point.owner == player && group.owner == player
            && capturedCount.Contains(gorvak.CountBeacons(player));
}

/// <summary>The match itself has cast a skill for one of the two sides, as it does for the giant.</summary>
public sealed class EmotionSkillActivated : EmotionCondition
{
    public bool castedByPlayer;
    public bool castedByBot;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
    {
        if (happened.caster is not { } caster) return null;
        return (castedByBot && caster == gorvak.bot) || (castedByPlayer && caster == gorvak.player);
    }
}

/// <summary>Something has happened that the giant wanted to do.</summary>
public sealed class EmotionGorvakActionExecuted : EmotionCondition
{
    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
        => happened.isActionDone ? true : null;
}

/// <summary>The match is decided.</summary>
public sealed class EmotionEndGame : EmotionCondition
{
    public bool gorvakWin;
    public bool gorvakLose;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
    {
        if (happened.winner is not { } winner) return null;
        return (gorvakWin && winner == gorvak.bot) || (gorvakLose && winner == gorvak.player);
    }
}

/// <summary>The emotion wasn't shown in the last seconds.</summary>
public sealed class EmotionCooldown : EmotionCondition
{
    public float cooldown = 20;

    internal override bool IsReady(GorvakBoss gorvak, in Memory memory)
        => memory.playedCount == 0 || gorvak.battle.time.IsPast(memory.lastTick, cooldown);
}

/// <summary>The emotion is shown only so often after the first time.</summary>
public sealed class EmotionMaxPlayCount : EmotionCondition
{
    public int maxPlayCount;

    internal override bool IsReady(GorvakBoss gorvak, in Memory memory) => memory.playedCount <= maxPlayCount;
}

/// <summary>
/// Chance decides, so that the emotion is shown only now and then. This had better be the last condition: then lots are drawn only if all others
/// hold.
/// </summary>
public sealed class EmotionProbability : EmotionCondition
{
    public float percent = 50;

    internal override bool IsReady(GorvakBoss gorvak, in Memory memory) => gorvak.battle.random.GetFloat(0, 100) <= percent;
}
