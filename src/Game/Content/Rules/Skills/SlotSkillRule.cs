/*
 * Checks the first level of a card with its mods in two steps: first that they bring no new faults
 * into the skill, then that each mod finds something to change. FindFaults collects messages from
 * all parts of a skill.
 */
using KX.Content.Data;
using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Content.Rules.Skills;

/// <summary>A skill has to be as sound with its upgrades as without, and to have what they change.</summary>
internal sealed class SlotSkillRule : RecordRule<SlotSkillInfo>
{
    protected override void Check(SlotSkillInfo card)
    {
        if (card.mods.Length == 0 || card.CreateSkill(0) is not { } skill) return;
        // Except leaves only the faults that the plain skill doesn't have, so a card isn't blamed
        // for them. Equal messages are reported once.
        foreach (var fault in FindFaults(skill).Except(FindFaults(card.skillDescription!.GetSkillResource(0)!))) Expect(false, "mods", $"With them: {fault}");
        for (var i = 0; i < card.mods.Length; i++)
            Expect(card.mods[i].Apply(skill), $"mods.{i}", "The skill has nothing that this could change");
    }

    private static List<string> FindFaults(SkillData skill)
    {
        List<string> faults = [];
        foreach (var part in skill.GetParts()) CheckAll(part, new(DataNode.Kind.Null, "", "", 0), (_, message) => faults.Add(message));
        return faults;
    }
}
