using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Gives the copies of newcomers to one card after the other, first to those with which they play. So they can often improve a card. Later, copies
/// are divided at random.
/// </summary>
internal static class FirstCopies
{
    /// <summary>The number of victories whose copies are given in this way: about as many as the first evening has.</summary>
    private const int Victories = 12;

    /// <param name="hero">The hero whose cards get the copies; null for the hero whom the player has chosen.</param>
    /// <returns>How many copies are left, because the player isn't new, or because all these cards have enough copies for their next level.</returns>
    public static int Share(CallContext context, int count, OwnedHero? hero, Action<OwnedCard, int> give)
    {
        if (context.person.CountVictories() > Victories) return count;
        while (count > 0 && FindNearest(context, hero) is { } card)
        {
            var part = Math.Min(count, card.CountMissing(context.economy));
            give(card, part);
            count -= part;
        }
        return count;
    }

    /// <summary>
    /// Returns the card that is nearest to its next level. Cards of a lower level come first, so that others can be improved when those in the deck
    /// need many copies. Cards that the game hasn't introduced yet wait until the others in the deck have enough.
    /// </summary>
    private static OwnedCard? FindNearest(CallContext context, OwnedHero? hero)
    {
        var person = context.person;
        var deck = (hero ?? person.FindHero(person.chosenHero))?.GetCards(context.server.records) ?? [];
        var unlocked = SlotOrder.FindUnlocked(person.CountVictories());
        return (from card in person.cards
                let slot = Array.IndexOf(deck, card.clientId)
                where card.NeedsMore(context.economy) && (slot >= 0 || hero == null)
                orderby card.level, unlocked.Contains(slot) descending, slot >= 0 descending, card.CountMissing(context.economy)
                select card).FirstOrDefault();
    }
}
