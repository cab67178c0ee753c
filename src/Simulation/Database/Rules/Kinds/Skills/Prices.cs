using VL2.Database.EnergySkills;
using VL2.Gameplay;

namespace VL2.Database.CustomRules;

// What skills cost: energy, and time until they are ready again.

/// <summary>Changes something about the skills in some slots.</summary>
public abstract class SlotSkillsRule : CustomRule
{
    /// <summary>The index of the skill's slot; -1 for all slots.</summary>
    public int slotIndex;

    /// <summary>Whether card slots are selected by <see cref="slotType"/> instead of <see cref="slotIndex"/>.</summary>
    public bool useSlotType;
    public SkillSlotType slotType;

    /// <param name="slot">-1 for a skill without a slot.</param>
    protected bool IsFor(Player? player, int slot)
        => useSlotType && slot is >= 0 and < Gameplay.Modules.SkillsModule.TalentSlot
            ? (slotType & (player?.heroInfo?.talent).GetSlotType(slot)) != 0
            : slotIndex < 0 || slot < 0 || slot == slotIndex;
}

/// <summary>Skills cost more energy or less.</summary>
public sealed class PlayerCardCost : SlotSkillsRule
{
    public SkillDataModificatorBase.Operation operation;
    public float operationValue;

    /// <summary>The rule doesn't reduce the cost of a skill below this. Skills that already cost less don't get cheaper.</summary>
    public float minimumResult = 50;

    public override float GetCardCost(float cost, Player player, int slotIndex) => !IsFor(player, slotIndex) ? cost
        : float.Max(SkillDataModificatorBase.Operate(cost, operationValue, operation), float.Min(cost, minimumResult));
}

/// <summary>Changes how fast skills recharge: faster with factors above 1, slower below.</summary>
public sealed class PlayerSkillsCooldown : SlotSkillsRule
{
    public float cooldownFactor = 1;

    /// <summary>The factor for the first cast in a match.</summary>
    public float startCooldownFactor = 1;

    public override float GetSkillCooldownFactor(float factor, Player? player, int slotIndex)
        => IsFor(player, slotIndex) ? factor * cooldownFactor : factor;

    public override float GetSkillStartCooldownFactor(float factor, Player? player, int slotIndex)
        => IsFor(player, slotIndex) ? factor * startCooldownFactor : factor;
}

/// <summary>Skills recharge faster, the more often the player has done something.</summary>
public sealed class PlayerSkillsUsageCountCooldown : CustomRule
{
    /// <summary>What is counted.</summary>
    public PlayerStatistic.Key key;

    /// <summary>The increase of the speed factor for each point of the counted statistic.</summary>
    public float percent;

    /// <summary>The index of the skill's slot; -1 for all slots.</summary>
    public int slotIndex;
    public float cooldownFactor = 1;

    /// <summary>The factor for the first cast in a match.</summary>
    public float startCooldownFactor = 1;

    public override float GetSkillCooldownFactor(float factor, Player? player, int slotIndex)
        => GetFactor(factor, cooldownFactor, player, slotIndex);

    public override float GetSkillStartCooldownFactor(float factor, Player? player, int slotIndex)
        => GetFactor(factor, startCooldownFactor, player, slotIndex);

    private float GetFactor(float factor, float own, Player? player, int slot)
        => slot >= 0 && slotIndex >= 0 && slot != slotIndex ? factor
            : own * factor + percent * (int)(player?.stats.Get(key) ?? 0);
}

/// <summary>At each cast, decides by chance whether the skill recharges faster afterwards.</summary>
public sealed class FastSkillRecharge : CustomRule
{
    // A random number from 0 to 1 is drawn. The skill recharges faster if the number is between these two.
    public float minChance;
    public float maxChance = 1;
    public int skillSlotIndex;
    public float factor = 1;

    public override void OnUseSkill(Player owner, SkillItem skill)
    {
        if (skill.values.slotIndex != skillSlotIndex) return;
        var draw = owner.battle.random.GetFloat(0, 1);
        ref var lucky = ref owner.values.luckySlots;
        lucky = draw >= minChance && draw <= maxChance ? lucky | slotBit : lucky & ~slotBit;
    }

    public override float GetSkillCooldownFactor(float factor, Player? player, int slotIndex)
        => slotIndex == skillSlotIndex && player != null && (player.values.luckySlots & slotBit) != 0 ? factor * this.factor : factor;

    private int slotBit => 1 << skillSlotIndex;
}
