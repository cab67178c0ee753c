using VL2.Accounts;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.Managers;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A skill as a hero of the player uses it against others: with all that they have learned, and with the bonuses of all heroes.</summary>
/// <param name="slot">In which it lies.</param>
internal sealed class OwnSkill(ProfileHero hero, SlotSkillInfo skill, int slot)
{
    public SlotSkillInfo skill { get; } = skill;

    /// <summary>What the hero has learned and makes this skill better.</summary>
    public HeroPassiveInfo[] helpers { get; } = [.. DatabaseManager.GetFiltered<HeroPassiveInfo>(info => Improve(hero, info, skill).Any())];

    public SkillData? Create() => skill.CreateSkill(hero.skinHeroIndex, [.. helpers.SelectMany(info => Improve(hero, info, skill))]);

    /// <summary>Seconds until it is ready once more.</summary>
    public float GetRest(SkillData skill)
    {
        var factor = 1f;
        foreach (var rule in FindBonuses().SelectMany(bonus => bonus.rules)) factor = rule.GetSkillCooldownFactor(factor, null, slot);
        return factor > 0 ? skill.cooldown / factor : skill.cooldown;
    }

    private static IEnumerable<SkillDataModificatorBase> Improve(ProfileHero hero, HeroPassiveInfo info, SlotSkillInfo skill)
        => info.GetLevel(hero.skills.GetPassiveLevel(info.clientId)).SelectMany(rule => rule.GetSkillUpgrades(skill));

    /// <summary>Each hero who has come far enough helps all others.</summary>
    private static IEnumerable<CustomRulesInfo> FindBonuses()
        => from hero in SocialUtils.player.heroes
           from bonus in hero.sharedModifiers
           where hero.level >= bonus.requiredLevel && hero.CanPlay()
           from rules in DatabaseManager.GetFiltered<CustomRulesInfo>(rules => rules.clientId == bonus.clientId)
           select rules;
}
