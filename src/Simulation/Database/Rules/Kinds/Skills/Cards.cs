using VL2.Database.EnergySkills;

namespace VL2.Database.CustomRules;

// Which cards the player has in a match, and how good they are.

/// <summary>Improves one of the player's skills, whatever its level.</summary>
public sealed class ModSkill : CustomRule
{
    /// <summary>The card that is improved; null for a talent.</summary>
    public HeroEquipSkillHeader? skill;

    /// <summary>The talent that is improved, in all of its forms; null for a card.</summary>
    public HeroTalentSkillHeader? talent;

    /// <summary>The upgrades, which are applied after those of the skill's levels.</summary>
    public SkillDataModificatorBase[] mods = [];

    /// <summary>A copy of the rule with only those upgrades that change what players see and hear.</summary>
    internal ModSkill KeepLooks() => new()
    {
        timeSlots = timeSlots, condition = condition, skill = skill, talent = talent,
        mods = [.. mods.SelectMany(mod => mod is SkillNews news ? news.upgrades : [mod]).Where(mod => mod.isLook)],
    };

    public override SkillDataModificatorBase[] GetSkillUpgrades(SlotSkillInfo card)
        => skill?.Has(card) == true || talent?.Has(card) == true || talent?.variants.Any(form => form.skill == card) == true ? mods : [];
}

/// <summary>Replaces one of the player's cards with another one.</summary>
public sealed class ReplaceSkill : CustomRule
{
    public HeroEquipSkillHeader? skill;

    /// <summary>The new card. It has the level of the old one, or its own highest level if that is lower.</summary>
    public HeroEquipSkillHeader? replacement;

    public override SlotSkillInfo ReplaceCard(SlotSkillInfo card)
    {
        var level = Array.Find(skill?.levels ?? [], level => level.skill == card)?.level;
        return level == null ? card : replacement?.GetLevelInfo(level.Value) ?? replacement?.GetLastLevelInfo() ?? card;
    }
}

/// <summary>Gives the player an additional skill. If the player has several of these rules, only the first one counts.</summary>
public sealed class AddSkill : CustomRule
{
    public HeroEquipSkillHeader? skill;

    public override SlotSkillInfo? addedCard => skill?.skill;
}
