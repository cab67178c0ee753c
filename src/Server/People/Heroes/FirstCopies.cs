using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Gives the copies of newcomers to one card after the other, first to those with which they play. So they can often improve a card. After the
/// <see cref="Chests.Newcomers">first victories</see>, copies are divided at random.
/// </summary>
internal static class FirstCopies
{
    /// <param name="hero">The hero whose cards get the copies; null for the hero whom the player has chosen.</param>
    /// <returns>How many copies are left, because the player isn't new, or because all these cards have enough copies for their next level.</returns>
    public static int Share(CallContext context, int count, OwnedHero? hero, Action<OwnedCard, int> give)
    {
        if (!context.person.IsInFirstVictories(context.economy)) return count;
        while (count > 0 && FindNearest(context, hero) is { } card)
        {
            var part = Math.Min(count, card.CountMissing(context.economy));
            give(card, part);
            count -= part;
        }
        return count;
    }

    /// <summary>
    /// Returns the card whose <see cref="GetTurn">turn</see> it is, and among several the one that is nearest to its next level. Cards that the game
    /// hasn't introduced yet wait until the others in the deck have enough.
    /// </summary>
    private static OwnedCard? FindNearest(CallContext context, OwnedHero? hero)
    {
        var person = context.person;
        var deck = (hero ?? person.FindHero(person.chosenHero))?.GetCards(context.server.records) ?? [];
        var unlocked = SlotUnlockOrder.FindUnlocked(person.CountVictories());
        return (from card in person.cards
                let slot = Array.IndexOf(deck, card.clientId)
                where card.NeedsMore(context.economy) && (slot >= 0 || hero == null)
                orderby GetTurn(card.level, slot), unlocked.Contains(slot) descending, slot >= 0 descending, card.CountMissing(context.economy)
                select card).FirstOrDefault();
    }

    /// <summary>
    /// First, all cards of the deck reach level 2, and then the one that was introduced first reaches level 3, where it learns something new. All
    /// others follow, those of a lower level first, since they need few copies.
    /// </summary>
    /// <param name="slot">The card's slot in the deck; -1 if it isn't there.</param>
    private static int GetTurn(int level, int slot) => (level, isInDeck: slot >= 0, isFirst: slot == SlotUnlockOrder.all[0]) switch
    {
        (1, isInDeck: true, _) => 0,
        (2, _, isFirst: true) => 1,
        _ => 1 + level,
    };
}
