using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.Managers;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A skill of one of the player's heroes, with its improvements in online matches.</summary>
/// <param name="slot">The index of a deck slot into which the skill fits.</param>
public sealed class ImprovedSkill(ProfileHero hero, DeckCard card, int slot)
{
    /// <summary>The skill at the level of the player's card; at the first level if they don't have the card.</summary>
    public readonly SlotSkillInfo skill = card.ownSkill;

    /// <summary>The rules of the unlocked bonuses and of the hero's learned skills.</summary>
    private readonly CustomRule[] rules =
    [
        .. FindBonuses().SelectMany(bonus => bonus.rules),
        .. DatabaseManager.GetFiltered<HeroPassiveInfo>().SelectMany(info => FindLearned(hero, info)),
    ];

    public DeckCard card { get; } = card;

    /// <summary>The skills from the hero's tree that improve this one.</summary>
    public HeroPassiveInfo[] learned => [.. DatabaseManager.GetFiltered<HeroPassiveInfo>(info => FindLearned(hero, info).Any(IsAboutThis))];

    /// <summary>
    /// Descriptions of worn gear that improves the skill. <see cref="Create"/> ignores gear, because it is only cosmetic in matches between players.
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
    /// Creates the skill with the improvements from bonuses and learned skills. Rules that change the cooldown only temporarily are ignored.
    /// </summary>
    /// <param name="level">The skill at another level; null for <see cref="skill"/>.</param>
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

    /// <summary>The rules of the bonuses that the player's heroes have unlocked. They apply to all heroes.</summary>
    private static IEnumerable<CustomRulesInfo> FindBonuses()
        => from hero in SocialUtils.player.heroes
           from bonus in hero.sharedModifiers
           where hero.level >= bonus.requiredLevel && hero.CanPlay()
           from rules in DatabaseManager.GetFiltered<CustomRulesInfo>(rules => rules.clientId == bonus.clientId)
           select rules;
}
