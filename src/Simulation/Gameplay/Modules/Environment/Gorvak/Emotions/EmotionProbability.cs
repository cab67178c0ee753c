namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>
/// Chance decides, so that the emotion is shown only now and then. This had better be the last condition: then lots are drawn only if all others
/// hold.
/// </summary>
public sealed class EmotionProbability : EmotionCondition
{
    public float percent = 50;

    internal override bool IsReady(GorvakBoss gorvak, in Memory memory) => gorvak.battle.random.GetFloat(0, 100) <= percent;
}
