using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Gives the copies of newcomers to cards that the game has introduced: first to those with which they play, until each can reach level 2. Then each
/// chest contains copies of different cards, so that it stays a surprise. After the <see cref="Chests.Newcomers">first victories</see>, copies are
/// divided at random.
/// </summary>
internal static class FirstCopies
{
    /// <summary>How many copies of a card a newcomer gets before it is another card's turn.</summary>
    private const int AtOnce = 2;

    /// <param name="hero">The hero whose cards get the copies; null for the hero whom the player has chosen.</param>
    /// <returns>How many copies are left, because the player isn't new, or because their cards need no more.</returns>
    public static int Share(CallContext context, int count, OwnedHero? hero, Action<OwnedCard, int> give)
    {
        if (!context.person.IsInFirstVictories(context.economy)) return count;
        var deck = (hero ?? context.person.FindHero(context.person.chosenHero))?.GetCards(context.server.records) ?? [];
        OwnedCard[] known = [.. FindKnown(context.person, deck, onlyDeck: hero != null)];
        for (var isForDeck = false; count > 0 && FindNext(isForDeck) is { } card; isForDeck = !isForDeck)
        {
            var part = Math.Min(Math.Min(count, AtOnce), card.CountMissing(context.economy));
            give(card, part);
            count -= part;
        }
        // the player hasn't improved these cards yet, so the rest is for their later levels
        if (count == 0 || known.FirstOrDefault(card => card.CountNeeded(context.economy) >= count) is not { } waiting) return count;
        give(waiting, count);
        return 0;

        OwnedCard? FindNext(bool isForDeck) => FindNearest(known.Where(card => card.level == 1 && deck.Contains(card.clientId)))
            ?? FindNearest(known.Where(card => deck.Contains(card.clientId) == isForDeck)) ?? FindNearest(known);

        OwnedCard? FindNearest(IEnumerable<OwnedCard> cards)
            => cards.Where(card => card.NeedsMore(context.economy)).MinBy(card => (card.level, card.CountMissing(context.economy)));
    }

    /// <summary>
    /// The cards of the deck that the game has introduced. Once these are all, also cards for which the player can exchange those of the deck.
    /// </summary>
    private static IEnumerable<OwnedCard> FindKnown(Person person, int[] deck, bool onlyDeck)
    {
        var unlocked = SlotUnlockOrder.FindUnlocked(person.CountVictories());
        var isComplete = deck.Index().All(card => unlocked.Contains(card.Index));
        return from card in person.cards
               let slot = Array.IndexOf(deck, card.clientId)
               where slot < 0 ? isComplete && !onlyDeck : unlocked.Contains(slot)
               select card;
    }
}
