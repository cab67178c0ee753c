using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Buys copies of the favourite hero's cards while they are cheap.</summary>
internal sealed class BuyCopies : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    /// <summary>The most copies of a card bought per day. Each copy raises the price by the price of the first.</summary>
    private const int MaxPerDay = 4;

    public override void Follow(Player player)
    {
        if (!player.isEvening || player.heroes.FirstOrDefault() is not { } favourite) return;
        var deck = favourite.GetCards(player.server.records);
        foreach (var copies in player.GetProducts(MarketSection.Cards).Where(copies => deck.Contains(copies.content![0].card?.skillId ?? 0)))
            for (var gold = copies.price![0].currency.count; gold <= MaxPerDay * copies.rise; gold += copies.rise)
            {
                var wanted = player.person.cards.First(card => card.clientId == copies.content![0].card!.skillId).CountNeeded(player.economy);
                if (wanted == 0 || player.GetBalance(Currency.Gold) < GoldForLevel + gold) break;
                player.Buy(copies);
            }
    }
}
