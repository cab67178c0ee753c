using Server.Economy;
using VL2.Database;

namespace Server.People;

/// <summary>Fills a chest at random, with the same chances that the game shows.</summary>
internal sealed class ChestContent(RewardGrant grant)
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
        var (copies, cards) = ((int)MathF.Ceiling(chest.copies * factor), chest.cards);
        if (copies > 0 && context.chance.Next(100) < chest.newCardPercent && ChooseNewCard(league) is { } card)
        {
            grant.Add(new Card { id = card.clientId });
            copies--;
            cards = Math.Max(1, cards - 1);
        }
        grant.Add(new Copies { count = copies, cards = cards });
    }

    private Cards.Card? ChooseNewCard(int league)
    {
        var cards = economy.cards.GetFromChests(league)
            .ExceptBy(context.person.cards.Select(owned => owned.clientId), card => card.clientId).ToList();
        return cards.Count == 0 ? null : cards[context.chance.Next(cards.Count)];
    }
}
