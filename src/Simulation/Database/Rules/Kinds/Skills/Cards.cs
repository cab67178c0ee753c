using VL2.Database.EnergySkills;

namespace VL2.Database.CustomRules;

// Which cards the player finds in a match, and how good they are.

/// <summary>One of the player's skills is better, whatever its level.</summary>
public sealed class ModSkill : CustomRule
{
    /// <summary>The card.</summary>
    public HeroEquipSkillHeader? skill;

    /// <summary>The talent, if it is none of the cards. All its forms change.</summary>
    public HeroTalentSkillHeader? talent;

    /// <summary>The upgrades, which are of the same kinds as those of levels and come after them.</summary>
    public SkillDataModificatorBase[] mods = [];

    /// <summary>The same rule without all that could decide a match.</summary>
    internal ModSkill KeepLooks() => new()
    {
        timeSlots = timeSlots, condition = condition, skill = skill, talent = talent,
        mods = [.. mods.SelectMany(mod => mod is SkillNews news ? news.upgrades : [mod]).Where(mod => mod.isLook)],
    };

    public override SkillDataModificatorBase[] GetSkillUpgrades(SlotSkillInfo card)
        => skill?.Has(card) == true || talent?.Has(card) == true || talent?.variants.Any(form => form.skill == card) == true ? mods : [];
}

/// <summary>Whoever takes one card along finds another in its place.</summary>
public sealed class ReplaceSkill : CustomRule
{
    public HeroEquipSkillHeader? skill;

    /// <summary>The card that they find. It has the same level as theirs, as far as it has so many.</summary>
    public HeroEquipSkillHeader? replacement;

    public override SlotSkillInfo ReplaceCard(SlotSkillInfo card)
    {
        var level = Array.Find(skill?.levels ?? [], level => level.skill == card)?.level;
        return level == null ? card : replacement?.GetLevelInfo(level.Value) ?? replacement?.GetLastLevelInfo() ?? card;
    }
}

/// <summary>The player has one skill more, behind the talent. There is a key for one: the first such rule counts.</summary>
public sealed class AddSkill : CustomRule
{
    public HeroEquipSkillHeader? skill;

    public override SlotSkillInfo? addedCard => skill?.skill;
}
