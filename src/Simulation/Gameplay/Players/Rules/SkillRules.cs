using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Gameplay;

/// <summary>The effects of a player's special rules on energy and skills.</summary>
public sealed class SkillRules(Player player, RuleList rules)
{
    private readonly RuleList energy = rules.With(nameof(CustomRule.AddEnergy));
    private readonly RuleList passiveEnergy = rules.With(nameof(CustomRule.AddEnergyPassive));
    private readonly RuleList timedEnergy = rules.With(nameof(CustomRule.AddTimedEnergy));
    private readonly RuleList maxEnergy = rules.With(nameof(CustomRule.GetMaxEnergy));
    private readonly RuleList costs = rules.With(nameof(CustomRule.GetCardCost));
    private readonly RuleList cooldowns = rules.With(nameof(CustomRule.GetSkillCooldownFactor));
    private readonly RuleList firstCooldowns = rules.With(nameof(CustomRule.GetSkillStartCooldownFactor));
    private readonly RuleList upgrades = rules.With(nameof(CustomRule.GetSkillUpgrades));
    private readonly RuleList replacements = rules.With(nameof(CustomRule.ReplaceCard));
    private readonly RuleList uses = rules.With(nameof(CustomRule.OnUseSkill));
    private readonly RuleList passiveSkills = rules.With(nameof(CustomRule.GetPassiveSkillFactorValue));
    private readonly RuleList talentLevels = rules.With(nameof(CustomRule.GetMaxTalentLevel));

    public float GetEnergy(float value)
    {
        foreach (var rule in energy) value = rule.AddEnergy(value);
        return value;
    }

    public float GetPassiveEnergy(float value)
    {
        foreach (var rule in passiveEnergy) value = rule.AddEnergyPassive(value);
        return value;
    }

    /// <summary>Adds the energy that rules give periodically.</summary>
    public void AddTimedEnergy()
    {
        foreach (var rule in timedEnergy) rule.AddTimedEnergy(player);
    }

    public float GetMaxEnergy(float value)
    {
        foreach (var rule in maxEnergy) value = rule.GetMaxEnergy(value);
        return value;
    }

    public float GetCardCost(float cost, int slotIndex)
    {
        foreach (var rule in costs) cost = rule.GetCardCost(cost, player, slotIndex);
        return cost;
    }

    /// <summary>The speed factor of a skill's cooldown.</summary>
    /// <param name="isFirst">Whether this is the first cooldown in the match.</param>
    public float GetCooldownFactor(int slotIndex, bool isFirst)
    {
        var factor = 1f;
        if (isFirst) foreach (var rule in firstCooldowns) factor = rule.GetSkillStartCooldownFactor(factor, player, slotIndex);
        else foreach (var rule in cooldowns) factor = rule.GetSkillCooldownFactor(factor, player, slotIndex);
        return factor;
    }

    /// <summary>The card that replaces this one because of the player's rules; the same card if no rule replaces it.</summary>
    public SlotSkillInfo ReplaceCard(SlotSkillInfo card)
    {
        foreach (var rule in replacements) card = rule.ReplaceCard(card);
        return card;
    }

    /// <summary>The improvements of a skill, in the order in which they are applied.</summary>
    public IReadOnlyList<SkillDataModificatorBase> GetUpgrades(SlotSkillInfo card)
    {
        List<SkillDataModificatorBase> found = [];
        foreach (var rule in upgrades) found.AddRange(rule.GetSkillUpgrades(card));
        return found;
    }

    public void OnUse(SkillItem item)
    {
        foreach (var rule in uses) rule.OnUseSkill(player, item);
    }

    public float GetPassiveSkillFactor(float value, PassiveSkill skill)
    {
        foreach (var rule in passiveSkills) value = rule.GetPassiveSkillFactorValue(value, skill);
        return value;
    }

    /// <summary>The available variants of the hero's talent, in their order.</summary>
    public ReadOnlySpan<HeroTalentSkillHeader.SkillVariant> GetTalentForms()
    {
        var forms = player.heroInfo?.talent?.variants ?? [];
        var count = forms.Length;
        foreach (var rule in talentLevels) count = rule.GetMaxTalentLevel(count);
        return forms.AsSpan(0, int.Clamp(count, 0, forms.Length));
    }
}
