namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The emotion wasn't shown in the last seconds.</summary>
public sealed class EmotionCooldown : EmotionCondition
{
    public float cooldown = 20;

    internal override bool IsReady(GorvakBoss gorvak, in Memory memory)
        => memory.playedCount == 0 || gorvak.battle.time.IsPast(memory.lastTick, cooldown);
}
