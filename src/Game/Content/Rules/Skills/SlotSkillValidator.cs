/*
 * Checks what a level of a card changes. FindErrors runs the validators on the skill with the
 * changes and on the plain one, and only the difference is reported. After that, each replacement
 * and each mod must find its counterpart in the skill.
 */
using KX.Content.Data;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Managers;

namespace VL2.Content.Rules.Skills;

/// <summary>A level of a card must not cause errors in its skill, and may change only what the skill has.</summary>
internal sealed class SlotSkillValidator : RecordValidator<SlotSkillInfo>
{
    protected override void Check(SlotSkillInfo card)
    {
        // Levels without changes, or without a skill to change, are skipped. The copy keeps Apply
        // away from shared data.
        if (card.upgrades.Length + card.replaceModificators.Length == 0 || card.GetSkillData(0)?.Copy() is not { } skill) return;
        foreach (var error in FindErrors(skill).Except(FindErrors(card.skillDescription!.GetSkillResource(0)!)))
            Expect(false, "mods", $"With what this level changes: {error}");
        // Types are compared exactly: an effect of a derived class doesn't count as one of its
        // base class.
        var effects = skill.GetParts().OfType<SkillModificatorInfoBase>().Select(effect => effect.GetType()).ToList();
        for (var i = 0; i < card.replaceModificators.Length; i++)
            Expect(effects.Contains(card.replaceModificators[i].GetType()), $"replaceModificators.{i}",
                "The skill has no effect of this type that could be replaced");
        for (var i = 0; i < card.mods.Length; i++)
            Expect(card.mods[i].Apply(skill), $"mods.{i}", "This has no effect on the skill");
    }

    private static List<string> FindErrors(SkillData skill)
    {
        List<string> errors = [];
        // The node is a mere placeholder. Only the message is kept, so that errors of the two
        // skills can be compared as text.
        foreach (var part in skill.GetParts()) DatabaseManager.validators.Check(part, DataNode.nothing, (_, message) => errors.Add(message));
        return errors;
    }
}
