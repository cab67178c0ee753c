using VL2.Database.EnergySkills;

namespace VL2.Database.CustomRules;

/// <summary>One of the player's skills is better, whatever its level.</summary>
public sealed class ModSkill : CustomRule
{
    /// <summary>The card.</summary>
    public HeroEquipSkillHeader? skill;

    /// <summary>Or the talent. All its forms change.</summary>
    public HeroTalentSkillHeader? talent;

    /// <summary>The same upgrades as those that levels bring. They come after these.</summary>
    public SkillDataModificatorBase[] mods = [];

    /// <summary>The same without all that could decide a match.</summary>
    internal ModSkill KeepLooks() => new()
    {
        timeSlots = timeSlots, condition = condition, skill = skill, talent = talent,
        mods = [.. mods.SelectMany(mod => mod is SkillNews news ? news.upgrades : [mod]).Where(mod => mod.isLook)],
    };

    public override SkillDataModificatorBase[] GetSkillUpgrades(SlotSkillInfo card)
        => skill?.Has(card) == true || talent?.Has(card) == true || talent?.variants.Any(form => form.skill == card) == true ? mods : [];
}
