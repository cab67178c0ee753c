namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The emotion is shown only so often after the first time.</summary>
public sealed class EmotionMaxPlayCount : EmotionCondition
{
    public int maxPlayCount;

    internal override bool IsReady(GorvakBoss gorvak, in Memory memory) => memory.playedCount <= maxPlayCount;
}
