using VL2.Database;

namespace Server.People;

/// <summary>
/// The cards that a hero takes into a match. The hero's own cards and talents are in the records, so only the player's choices are stored.
/// </summary>
internal static class Deck
{
    /// <summary>The numbers of the hero's cards, in the order of the slots.</summary>
    public static int[] GetCards(this OwnedHero hero, MatchRecords records)
        => [.. hero.GetChosenCards(records)
            .Select((card, slot) => card != 0 ? card : records.FindHero(hero.clientId)?.startSkills.ElementAtOrDefault(slot)?.clientId ?? 0)];

    /// <summary>
    /// The ids of the cards that the player has chosen for a hero, in the order of the slots. 0 stands for the hero's own card, which also replaces a
    /// chosen card that doesn't fit into its slot any more.
    /// </summary>
    public static int[] GetChosenCards(this OwnedHero hero, MatchRecords records)
        => [.. hero.deck.Select((card, slot) => records.FindCard(card) is { } found && hero.Fits(records, found, slot) ? card : 0)];

    public static bool Fits(this OwnedHero hero, MatchRecords records, HeroEquipSkillHeader card, int slot)
        => (card.allowedSlot & hero.GetTalent(records, hero.talent).GetSlotType(slot)) != 0;

    /// <summary>Whether the card fits into any of the hero's slots.</summary>
    public static bool Fits(this OwnedHero hero, MatchRecords records, int cardId)
        => records.FindCard(cardId) is { } card && Enumerable.Range(0, OwnedHero.Slots).Any(slot => hero.Fits(records, card, slot));

    /// <summary>The card with this id if it is one of the hero's own cards; otherwise null.</summary>
    public static HeroEquipSkillHeader? FindOwnCard(this OwnedHero hero, MatchRecords records, long clientId)
        => Array.Find(records.FindHero(hero.clientId)?.startSkills ?? [], card => card.clientId == clientId);

    /// <summary>A hero's talent by its index; null if there is none.</summary>
    public static HeroTalentSkillHeader? GetTalent(this OwnedHero hero, MatchRecords records, int index)
        => records.FindHero(hero.clientId)?.talentSkills?.ElementAtOrDefault(index).skill;
}
