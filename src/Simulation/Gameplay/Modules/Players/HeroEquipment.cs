using KX.Engine;
using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules;

/// <summary>Which hero comes into a match, and with which skills.</summary>
internal sealed class HeroEquipment(BattleSetup setup)
{
    /// <summary>
    /// The hero of a seat with all skills. A map can give some to the hero, and then there are no others in a lesson. The cards lie in the first
    /// slots; the talent and all its forms follow.
    /// </summary>
    public HeroInfo? FindHero(PlayerData seat, Matching.HeroChoice choice)
    {
        if (setup.FindHero(seat, choice) is not { } found) return null;
        var hero = DataAsset.Instantiate(found);
        hero.talent = setup.isLesson ? null : FindTalent(found, choice);
        var slots = setup.isLesson && seat.skillReplacement.replacementItems is [_, ..] ? [] : FindCards(found, choice);
        AddSkillsOfSeat(slots, seat);
        if (hero.talent != null)
        {
            Extend(slots, SkillsModule.TalentSlot);
            slots.AddRange([hero.talent.GetLevelInfo(int.Max(choice.talent.level, 1)), .. hero.talent.variants.Select(variant => variant.skill)]);
        }
        hero.skills = [.. slots];
        return hero;
    }

    /// <summary>The skill of a card. A card that doesn't exist leaves its slot empty.</summary>
    public SlotSkillInfo? FindSkill(Matching.SkillChoice choice)
    {
        if (choice.clientId == 0) return null;
        var card = setup.findSkill(choice.clientId);
        if (card == null) Log.Error($"Cannot find skill with id {choice.clientId} for equip");
        return setup.startParameters.ignoreCardsUpgrade ? card?.GetLastLevelInfo() : card?.GetLevelInfo(choice.level);
    }

    /// <summary>The cards that a player has chosen, or else those with which the hero begins. Whoever learns to play has one at most.</summary>
    private List<SlotSkillInfo?> FindCards(HeroInfo hero, Matching.HeroChoice choice)
    {
        List<SlotSkillInfo?> cards = choice.skills == null ? [.. hero.startSkills.Select(card => card.skill)] : [.. choice.skills.Select(FindSkill)];
        return setup.isLesson ? [.. cards.Take(1).Where(card => card != null)] : cards;
    }

    private void AddSkillsOfSeat(List<SlotSkillInfo?> slots, PlayerData seat)
    {
        foreach (var own in seat.skillReplacement.replacementItems ?? [])
        {
            if (own.onlyInLesson && !setup.isLesson) continue;
            var slot = own.slotType.GetIndex();
            Extend(slots, slot + 1);
            slots[slot] = own.skill?.GetLevelInfo(own.level) ?? own.skill?.skill;
        }
    }

    /// <summary>The talent that a player has chosen. Whoever has chosen neither cards nor a talent comes with the first one.</summary>
    private static HeroTalentSkillHeader? FindTalent(HeroInfo hero, Matching.HeroChoice choice)
        => choice is { skills: null, talent.clientId: 0 } ? hero.GetFirstTalent()
            : hero.talentSkills?.FirstOrDefault(talent => talent.skill?.clientId == choice.talent.clientId).skill;

    private static void Extend(List<SlotSkillInfo?> slots, int count)
    {
        while (slots.Count < count) slots.Add(null);
    }
}
