/*
 * Checks that a skill has the single item that gets cast, and that its list of excluded types can
 * take effect.
 */
using VL2.Database;
using VL2.Database.EnergySkills;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;

namespace VL2.Content.Rules.Skills;

internal sealed class SkillValidator : RecordValidator<SkillData>
{
    protected override void Check(SkillData skill)
    {
        // The list pattern fails for null, for no items and for two or more, as well as for one
        // that spends no energy.
        Expect(skill.items is [{ isSpendsEnergy: true }], "items",
            "A skill needs exactly one item, with \"isSpendsEnergy\" and all of its effects: others are never cast");
        Expect(skill.excludeSkillsTypes is not { Length: > 0 } || skill.botSkill != SkillType.None, "excludeSkillsTypes",
            "\"excludeSkillsTypes\" has no effect without a \"botSkill\"");
    }
}
