using VL2.Database.EnergySkills;

namespace VL2.Database.CustomRules;

// Which cards the player has in a match, and how good they are.

/// <summary>Improves one of the player's skills, whatever its level.</summary>
public sealed class ModSkill : CustomRule
{
    /// <summary>The card.</summary>
    public HeroEquipSkillHeader? skill;

    /// <summary>The talent, if the skill isn't a card. All its forms change.</summary>
    public HeroTalentSkillHeader? talent;

    /// <summary>The upgrades. They are of the same types as those of a skill's levels, and are applied after them.</summary>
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

/// <summary>Replaces a card that the player brings by another one.</summary>
public sealed class ReplaceSkill : CustomRule
{
    public HeroEquipSkillHeader? skill;

    /// <summary>The other card. It has the same level as the player's own, or its highest if it has fewer levels.</summary>
    public HeroEquipSkillHeader? replacement;

    public override SlotSkillInfo ReplaceCard(SlotSkillInfo card)
    {
        var level = Array.Find(skill?.levels ?? [], level => level.skill == card)?.level;
        return level == null ? card : replacement?.GetLevelInfo(level.Value) ?? replacement?.GetLastLevelInfo() ?? card;
    }
}

/// <summary>Gives the player an additional skill, after the talent. There is only one key for that, so the first such rule counts.</summary>
public sealed class AddSkill : CustomRule
{
    public HeroEquipSkillHeader? skill;

    public override SlotSkillInfo? addedCard => skill?.skill;
}
