using VL2.Database;

namespace Server.People;

/// <summary>What a hero takes into a match. The records of matches know their own cards and talents, so only choices are remembered.</summary>
internal static class Deck
{
    /// <summary>The numbers of the cards that a hero takes along, in the order of the slots.</summary>
    public static int[] GetCards(this OwnedHero hero, MatchRecords records)
        => [.. hero.GetChosenCards(records)
            .Select((card, slot) => card != 0 ? card : records.FindHero(hero.clientId)?.startSkills.ElementAtOrDefault(slot)?.clientId ?? 0)];

    /// <summary>
    /// The cards that were chosen for a hero, in the order of the slots: 0 where the hero's own card lies, also because the chosen one doesn't fit.
    /// Another talent or a new version of the game can change that.
    /// </summary>
    public static int[] GetChosenCards(this OwnedHero hero, MatchRecords records)
        => [.. hero.deck.Select((card, slot) => records.FindCard(card) is { } found && hero.Fits(records, found, slot) ? card : 0)];

    public static bool Fits(this OwnedHero hero, MatchRecords records, HeroEquipSkillHeader card, int slot)
        => (card.allowedSlot & hero.GetTalent(records, hero.talent).GetSlotType(slot)) != 0;

    /// <summary>One of the cards that a hero always has with them, also for those who don't own it yet.</summary>
    public static HeroEquipSkillHeader? FindOwnCard(this OwnedHero hero, MatchRecords records, long clientId)
        => Array.Find(records.FindHero(hero.clientId)?.startSkills ?? [], card => card.clientId == clientId);

    /// <summary>A hero's talent by its place; none if there is no such one.</summary>
    public static HeroTalentSkillHeader? GetTalent(this OwnedHero hero, MatchRecords records, int index)
        => records.FindHero(hero.clientId)?.talentSkills?.ElementAtOrDefault(index).skill;
}
