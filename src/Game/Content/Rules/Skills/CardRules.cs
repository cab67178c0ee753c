/*
 * Checks the cards and talents that players choose. Both validators use ExpectRule to make sure
 * that computer players can cast the skill. For cards, the levels are also walked in order: each
 * has to improve on the one before, and its upgrades need captions that players can read.
 */
using Stage.Texts;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.AI.Skills;
using VL2.Heroes;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;

namespace VL2.Content.Rules.Skills;

/// <summary>Checks skills that players can choose. Computer players must know how to use these skills, too.</summary>
internal abstract class CardValidator<T> : RecordValidator<T> where T : class
{
    protected void ExpectRule(SlotSkillInfo? card)
    {
        // A missing card, description or resource counts as SkillType.None, so a broken chain goes
        // through the same check instead of causing an exception.
        var kind = card?.skillDescription?.skillResource?.botSkill ?? SkillType.None;
        Expect(AISkillRules.IsKnown(kind), "levels.0.skill.skillDescription.skillResource.botSkill",
            $"Computer players have no rule for {kind} and never cast it: AISkillRules lists those there are");
    }
}

internal sealed class DeckCardValidator : CardValidator<HeroEquipSkillHeader>
{
    public override bool needsGame => true;

    protected override void Check(HeroEquipSkillHeader card)
    {
        // A card that fits no slot is left unchecked.
        if (card.allowedSlot == SkillSlotType.None) return;
        ExpectRule(card.skill);
        SkillDataModificatorBase[] before = [];
        foreach (var (index, level) in (card.levels ?? []).Index())
        {
            var upgrades = level.skill?.upgrades ?? [];
            // Level 0 has nothing to be compared with. Level 2 is compared with level 1, not with
            // level 0, because "before" moves on at the end of each round.
            Expect(index == 0 || SkillLevelComparison.IsBetter(upgrades, before), $"levels.{index}", SkillLevelComparison.NotBetter);
            foreach (var caption in upgrades.Select(upgrade => SkillUpgrade.GetCaption(card, upgrade)))
                Expect(Localization.Has(caption), $"levels.{index}",
                    $"Players want to read what this level improves: there is no text \"{caption.key}\"");
            before = upgrades;
        }
    }
}

internal sealed class TalentValidator : CardValidator<HeroTalentSkillHeader>
{
    protected override void Check(HeroTalentSkillHeader talent) => ExpectRule(talent.skill);
}
