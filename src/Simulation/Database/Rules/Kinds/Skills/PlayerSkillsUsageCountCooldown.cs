using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Skills are ready again the sooner, the more the player has done of something.</summary>
public sealed class PlayerSkillsUsageCountCooldown : CustomRule
{
    /// <summary>What is counted.</summary>
    public PlayerStatistic.Key key;

    /// <summary>So much of the usual speed comes with each.</summary>
    public float percent;

    /// <summary>From 0; -1 for all.</summary>
    public int slotIndex;
    public float cooldownFactor = 1;

    /// <summary>For the first time in a match.</summary>
    public float startCooldownFactor = 1;

    public override float GetSkillCooldownFactor(float factor, Player? player, int slotIndex) => Speed(factor, cooldownFactor, player, slotIndex);

    public override float GetSkillStartCooldownFactor(float factor, Player? player, int slotIndex)
        => Speed(factor, startCooldownFactor, player, slotIndex);

    private float Speed(float factor, float own, Player? player, int slot)
        => slot >= 0 && slotIndex >= 0 && slot != slotIndex ? factor
            : own * factor + percent * (int)(player?.stats.Get(key) ?? 0);
}
