using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.Managers;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A skill as a hero of the player uses it against others: with all that they have learned, and with the bonuses of all heroes.</summary>
/// <param name="slot">In which it lies.</param>
internal sealed class OwnSkill(ProfileHero hero, DeckCard card, int slot)
{
    /// <summary>As far as the player has brought it.</summary>
    public readonly SlotSkillInfo skill = card.ownSkill;

    /// <summary>In the order in which they add up in a match.</summary>
    private readonly CustomRule[] rules =
    [
        .. FindBonuses().SelectMany(bonus => bonus.rules),
        .. DatabaseManager.GetFiltered<HeroPassiveInfo>().SelectMany(info => FindLearned(hero, info)),
    ];

    public DeckCard card { get; } = card;

    /// <summary>What the hero has learned and makes this skill better.</summary>
    public HeroPassiveInfo[] learned
        => [.. DatabaseManager.GetFiltered<HeroPassiveInfo>(info => FindLearned(hero, info).Any(rule => rule.GetSkillUpgrades(skill).Length > 0))];

    public SkillData? Create() => skill.GetSkillData(hero.skinHeroIndex, [.. rules.SelectMany(rule => rule.GetSkillUpgrades(skill))]);

    /// <summary>Seconds until it is ready once more.</summary>
    public float GetRest(SkillData skill)
    {
        var ownTree = SocialUtils.player.passiveSkills.GetFactorValue(PassiveSkill.Skill_Cooldown);
        var factor = rules.Aggregate(ownTree, (factor, rule) => rule.GetSkillCooldownFactor(factor, null, slot));
        return factor > 0 ? skill.cooldown / factor : skill.cooldown;
    }

    private static IReadOnlyCollection<CustomRule> FindLearned(ProfileHero hero, HeroPassiveInfo info)
        => info.GetLevel(hero.skills.GetPassiveLevel(info.clientId));

    /// <summary>Each hero who has come far enough helps all others.</summary>
    private static IEnumerable<CustomRulesInfo> FindBonuses()
        => from hero in SocialUtils.player.heroes
           from bonus in hero.sharedModifiers
           where hero.level >= bonus.requiredLevel && hero.CanPlay()
           from rules in DatabaseManager.GetFiltered<CustomRulesInfo>(rules => rules.clientId == bonus.clientId)
           select rules;
}
