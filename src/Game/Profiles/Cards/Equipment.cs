using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;

namespace VL2.Profiles;

/// <summary>What a player brings into a match.</summary>
public static class Equipment
{
    /// <summary>Returns the cards, the talent and the boosters that a player brings into a match, in this order.</summary>
    /// <param name="chosen">The chosen cards; null for the hero's default cards and talent.</param>
    /// <param name="areBest">Whether the match's rules raise the chosen cards and the boosters to their highest level.</param>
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

/// <summary>A card, a talent or a booster that somebody has brought into a match.</summary>
/// <param name="slot">The card's slot; -1 for boosters.</param>
public readonly record struct EquippedCard(SkillDescriptionInfo card, int level, int slot = -1, bool isBooster = false);
