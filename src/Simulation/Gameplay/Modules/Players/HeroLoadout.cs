using KX.Engine;
using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules;

/// <summary>Determines the hero of a player and their skills.</summary>
internal sealed class HeroLoadout(BattleSetup setup)
{
    /// <summary>
    /// The hero at a seat. Its skills are the cards, followed by the talent and its variants. The map can prescribe some of these skills.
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

    /// <summary>The skill of a card; null if the slot is empty or the card doesn't exist.</summary>
    public SlotSkillInfo? FindSkill(Matching.SkillChoice choice)
    {
        if (choice.clientId == 0) return null;
        var card = setup.findSkill(choice.clientId);
        if (card == null) Log.Error($"Cannot find skill with id {choice.clientId} for equip");
        return setup.startParameters.ignoreCardsUpgrade ? card?.GetLastLevelInfo() : card?.GetLevelInfo(choice.level);
    }

    /// <summary>The cards that the player has chosen, otherwise the hero's default ones. In a tutorial there is at most one.</summary>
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

    /// <summary>The talent that the player has chosen. If the player has chosen neither cards nor a talent, it is the hero's first talent.</summary>
    private static HeroTalentSkillHeader? FindTalent(HeroInfo hero, Matching.HeroChoice choice)
        => choice is { skills: null, talent.clientId: 0 } ? hero.GetFirstTalent()
            : hero.talentSkills?.FirstOrDefault(talent => talent.skill?.clientId == choice.talent.clientId).skill;

    private static void Extend(List<SlotSkillInfo?> slots, int count)
    {
        while (slots.Count < count) slots.Add(null);
    }
}
