/*
 * Checks rules that improve a card or a talent: one of them must be there, and each mod must
 * change its skill.
 */
using VL2.Database;
using VL2.Database.CustomRules;

namespace VL2.Content.Rules.Skills;

internal sealed class ModSkillValidator : RecordValidator<ModSkill>
{
    protected override void Check(ModSkill rule)
    {
        var card = rule.skill?.skill ?? rule.talent?.skill;
        Expect(card != null, "skill", "The card or talent that is improved is missing");
        // Apply works on a copy, so that the check leaves the record's own skill alone.
        if (card?.GetSkillData(0, rule.mods)?.Copy() is not { } skill) return;
        for (var i = 0; i < rule.mods.Length; i++)
            Expect(rule.mods[i].Apply(skill), $"mods.{i}", "This has no effect on the skill");
    }
}
