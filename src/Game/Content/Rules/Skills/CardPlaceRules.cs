/*
 * Makes sure that rules which add or replace a skill name a card with a title, a description and
 * an icon. Both validators rely on IsDescribed, so a change there applies to both.
 */
using VL2.Database;
using VL2.Database.CustomRules;

namespace VL2.Content.Rules.Skills;

internal sealed class AddSkillValidator : RecordValidator<AddSkill>
{
    protected override void Check(AddSkill rule) => Expect(rule.skill.IsDescribed(), "skill", "The skill needs a description for players");
}

internal sealed class ReplaceSkillValidator : RecordValidator<ReplaceSkill>
{
    protected override void Check(ReplaceSkill rule)
    {
        Expect(rule.skill != null, "skill", "The card that is replaced is missing");
        Expect(rule.replacement.IsDescribed(), "replacement", "The skill needs a description for players");
    }
}

file static class Cards
{
    /// <summary>
    /// A null at any step from the card to its description gives false, so a card that was never
    /// set is reported like one without texts.
    /// </summary>
    public static bool IsDescribed(this HeroEquipSkillHeader? card)
        => card?.skill?.skillDescription is { } told && !told.title.IsNone() && !told.description.IsNone() && !told.iconResource.isEmpty;
}
