using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.Managers;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A skill as a hero of the player uses it against others: with all that they have learned, and with the bonuses of all heroes.</summary>
/// <param name="slot">The slot in which the skill lies.</param>
public sealed class OwnSkill(ProfileHero hero, DeckCard card, int slot)
{
    /// <summary>The skill at the level to which the player has brought it.</summary>
    public readonly SlotSkillInfo skill = card.ownSkill;

    /// <summary>The rules of all bonuses and of all that the hero has learned, in the order in which they add up in a match.</summary>
    private readonly CustomRule[] rules =
    [
        .. FindBonuses().SelectMany(bonus => bonus.rules),
        .. DatabaseManager.GetFiltered<HeroPassiveInfo>().SelectMany(info => FindLearned(hero, info)),
    ];

    public DeckCard card { get; } = card;

    /// <summary>The skills from the hero's tree that make this one better.</summary>
    public HeroPassiveInfo[] learned
        => [.. DatabaseManager.GetFiltered<HeroPassiveInfo>(info => FindLearned(hero, info).Any(rule => rule.GetSkillUpgrades(skill).Length > 0))];

    /// <summary>
    /// What in the hero's bag makes the skill better, in words. No number counts that: where people meet, it changes only what is seen.
    /// </summary>
    public IEnumerable<string> worn
    {
        get
        {
            var bag = new StarCount(hero.heroInventory.grid.items);
            return
            [
                .. bag.artifacts.Where(artifact => artifact.Changes(skill)).Select(artifact => artifact.Describe()),
                .. from entry in bag.kinds
                   let kind = HeroInventoryManager.gear.FindRules(entry.kind)
                   where kind?.GetRules(entry.stars).Any(IsAboutThis) == true
                   select kind.Describe(entry.stars),
            ];
        }
    }

    /// <summary>
    /// The skill with all its numbers, also the rest that it needs in this hero's hands. Rules that shorten it only at times don't count there.
    /// </summary>
    /// <param name="level">The level, if it is another one than the player has.</param>
    public SkillData Create(SlotSkillInfo? level = null)
    {
        var shown = level ?? skill;
        var data = shown.GetSkillData(hero.skinHeroIndex, [.. rules.SelectMany(rule => rule.GetSkillUpgrades(shown))])!.Copy();
        var ownTree = SocialUtils.player.passiveSkills.GetFactorValue(PassiveSkill.Skill_Cooldown);
        var factor = rules.Where(rule => rule.timeSlots.items is not { Length: > 0 })
            .Aggregate(ownTree, (factor, rule) => rule.GetSkillCooldownFactor(factor, null, slot));
        if (factor > 0) data.cooldown /= factor;
        return data;
    }

    private bool IsAboutThis(CustomRule rule) => rule.GetSkillUpgrades(skill).Length > 0 || rule.GetSkillCooldownFactor(1, null, slot) != 1;

    private static IReadOnlyCollection<CustomRule> FindLearned(ProfileHero hero, HeroPassiveInfo info)
        => info.GetLevel(hero.skills.GetPassiveLevel(info.clientId));

    /// <summary>The rules by which heroes of the player who have come far enough help all others.</summary>
    private static IEnumerable<CustomRulesInfo> FindBonuses()
        => from hero in SocialUtils.player.heroes
           from bonus in hero.sharedModifiers
           where hero.level >= bonus.requiredLevel && hero.CanPlay()
           from rules in DatabaseManager.GetFiltered<CustomRulesInfo>(rules => rules.clientId == bonus.clientId)
           select rules;
}
