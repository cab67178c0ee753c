using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Skills are ready again sooner, with factors above 1, or later.</summary>
public sealed class PlayerSkillsCooldown : SlotRule
{
    public float cooldownFactor = 1;

    /// <summary>For the first time in a match.</summary>
    public float startCooldownFactor = 1;

    public override float GetSkillCooldownFactor(float factor, Player? player, int slotIndex)
        => IsFor(player, slotIndex) ? factor * cooldownFactor : factor;

    public override float GetSkillStartCooldownFactor(float factor, Player? player, int slotIndex)
        => IsFor(player, slotIndex) ? factor * startCooldownFactor : factor;
}
