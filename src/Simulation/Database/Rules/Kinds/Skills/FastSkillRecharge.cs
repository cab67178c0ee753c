using VL2.Database.EnergySkills;
using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>With some luck a skill is ready again sooner.</summary>
public sealed class FastSkillRecharge : CustomRule
{
    // Between these two lies the part of all draws that are lucky, from 0 to 1.
    public float minChance;
    public float maxChance = 1;
    public int skillSlotIndex;
    public float factor = 1;

    public override void OnUseSkill(Player owner, SkillItem skill)
    {
        if (skill.values.slotIndex != skillSlotIndex) return;
        var draw = owner.battle.random.GetFloat(0, 1);
        ref var lucky = ref owner.values.luckySlots;
        lucky = draw >= minChance && draw <= maxChance ? lucky | Slot : lucky & ~Slot;
    }

    public override float GetSkillCooldownFactor(float factor, Player? player, int slotIndex)
        => slotIndex == skillSlotIndex && player != null && (player.values.luckySlots & Slot) != 0 ? factor * this.factor : factor;

    private int Slot => 1 << skillSlotIndex;
}
