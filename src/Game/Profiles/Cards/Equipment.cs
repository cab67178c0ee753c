using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;

namespace VL2.Profiles;

/// <summary>What somebody brings into a match.</summary>
public static class Equipment
{
    /// <summary>All that somebody brings: their cards, then their talent, each with its level, and at last their boosters.</summary>
    /// <param name="chosen">The cards that were chosen; null for the usual cards of the hero.</param>
    /// <param name="areBest">Whether the rules of the match bring all chosen cards to their highest level.</param>
    public static IEnumerable<EquippedCard> Find(HeroInfo hero, Matching.SkillChoice[]? chosen, Matching.SkillChoice talent,
        Matching.SkillChoice[] boosters, bool areBest = false)
    {
        var cards = chosen?.Select(card => (SkillsManager.GetSkill(card.clientId)?.skill, GetLevel(card)))
            ?? hero.startSkills.Select(card => (card.skill, 1));
        var own = chosen == null ? hero.GetFirstTalent() : SkillsManager.GetTalent(talent.clientId);
        foreach (var (slot, (skill, level)) in cards.Index().Append((SkillsModule.TalentSlot, (own?.skill, 1))))
            if (skill?.skillDescription is { } found) yield return new(found, level, slot);
        foreach (var booster in boosters)
            if (SkillsManager.GetSkill(booster.clientId)?.skill?.skillDescription is { } found)
                yield return new(found, GetLevel(booster), isBooster: true);

        int GetLevel(Matching.SkillChoice card) => areBest ? SkillsManager.GetSkill(card.clientId)?.lastLevel ?? card.level : card.level;
    }
}

/// <summary>A card or a talent that somebody has brought into a match.</summary>
/// <param name="slot">The slot in which the card lay. Boosters have others.</param>
/// <param name="isBooster">Whether the card was brought for this match alone.</param>
public readonly record struct EquippedCard(SkillDescriptionInfo card, int level, int slot = -1, bool isBooster = false);
