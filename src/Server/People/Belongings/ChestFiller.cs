using Server.Economy;
using VL2.Database;

namespace Server.People;

/// <summary>Fills a chest at random, with the same chances that the game shows. Newcomers surely get some new cards.</summary>
internal sealed class ChestFiller(RewardGrant grant)
{
    private readonly CallContext context = grant.context;
    private readonly EconomyData economy = grant.context.economy;

    public void Add(ChestKind kind)
    {
        var chest = economy.chests.Get(kind);
        var league = context.person.GetLeague(economy.ratings);
        var (min, max) = economy.chests.GetGold(chest, league);
        var factor = context.person.tree.GetFactor(context.server.records, PassiveSkill.Chest_Gold);
        var others = chest.content.CountOf<Gold>(); // part of the total, but added below with the rest of the content
        grant.Add(new Gold { count = Enlarge(context.chance.Next(min, max + 1), factor) - others });
        AddCards(chest, league);
        grant.Add(chest.content);
    }

    /// <summary>The gold in a chest with the player's bonuses. The part that premium adds is also recorded.</summary>
    private int Enlarge(int gold, float factor)
    {
        var plain = (int)MathF.Round(gold * factor);
        var premium = context.person.premium;
        if (!premium.IsRunning(context.now)) return plain;
        var more = (int)MathF.Round(gold * (factor * economy.shop.premium.chestGoldFactor));
        premium.Note([new Gold { count = more - plain }.Show()]);
        return more;
    }

    private void AddCards(Chests.Chest chest, int league)
    {
        var factor = context.person.tree.GetFactor(context.server.records, PassiveSkill.Chest_Cards);
        var more = chest.copies > 0 && context.person.IsInFirstVictories(economy) ? economy.chests.newcomers.copies : 0;
        var (copies, cards) = ((int)MathF.Ceiling((chest.copies + more) * factor), chest.cards);
        var isSure = copies > 0 && IsNewCardDue(league);
        if (copies > 0 && (isSure || context.chance.Next(100) < chest.newCardPercent) && ChooseNewCard(league, isSure) is { } card)
        {
            grant.Add(new Card { id = card.clientId });
            copies--;
            cards = Math.Max(1, cards - 1);
        }
        grant.Add(new Copies { count = copies, cards = cards });
    }

    /// <summary>Whether a newcomer has fewer cards from chests than they should have after so many victories.</summary>
    private bool IsNewCardDue(int league)
    {
        var (person, due) = (context.person, economy.chests.newcomers.newCards.Count(victories => context.person.CountVictories() >= victories));
        return person.IsInFirstVictories(economy)
            && economy.cards.GetFromChests(league).Count(card => person.cards.Exists(owned => owned.clientId == card.clientId)) < due;
    }

    /// <param name="isForHero">Whether the player's chosen hero must be able to use the card.</param>
    private Cards.Card? ChooseNewCard(int league, bool isForHero)
    {
        var cards = economy.cards.GetFromChests(league)
            .ExceptBy(context.person.cards.Select(owned => owned.clientId), card => card.clientId).ToList();
        if (isForHero) cards.RemoveAll(card => !context.person.ChooseHero(0).Fits(context.server.records, card.clientId));
        return cards.Count == 0 ? null : cards[context.chance.Next(cards.Count)];
    }
}
