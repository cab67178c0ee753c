using KX.Engine;
using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules;

/// <summary>Which hero comes into a match, and with which skills.</summary>
internal sealed class HeroEquipment(BattleSetup setup)
{
    /// <summary>
    /// The hero of a seat with all skills. A map can give a hero to a seat, whoever sits there, and skills to the hero. The cards lie in the first
    /// slots; the talent and all its forms follow. Whoever learns to play has one card at most.
    /// </summary>
    public HeroInfo? FindHero(PlayerData seat, Matching.HeroChoice choice)
    {
        if (setup.findHero(seat.hero?.clientId ?? choice.clientId, choice.level) is not { } found) return null;
        var hero = DataAsset.Instantiate(found);
        hero.talent = setup.isLesson ? null : FindTalent(found, choice);
        var slots = choice.skills == null ? found.startSkills.Select(card => card.skill).ToList() : [.. choice.skills.Select(FindSkill)];
        if (setup.isLesson) slots = [.. slots.Take(1).Where(card => card != null)];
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
