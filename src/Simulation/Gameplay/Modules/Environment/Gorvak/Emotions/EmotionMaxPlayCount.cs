namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>After the first time only so often.</summary>
public sealed class EmotionMaxPlayCount : EmotionCondition
{
    public int maxPlayCount;

    internal override bool IsReady(GorvakBoss gorvak, in Memory memory) => memory.playedCount <= maxPlayCount;
}
