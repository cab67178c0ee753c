using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Buys copies of the cards that the favourite takes along, as long as they are cheap.</summary>
internal sealed class BuyCopies : Habit
{
    /// <summary>Each costs as much more as the first one, and this is the last one that a sensible person buys on a day.</summary>
    private const int MostADay = 4;

    /// <summary>More gold than this isn't needed for the next level.</summary>
    private const int SpareGold = 2000;

    public override void Follow(Player player)
    {
        if (!player.isEvening || player.heroes.FirstOrDefault() is not { } favourite) return;
        var shop = player.Call(Calls.Shop.GetToday);
        var deck = favourite.GetCards(player.server.records);
        foreach (var copies in shop.cards!.Where(card => deck.Contains(card.skillId)))
            for (var step = copies.step + 1; step <= MostADay; step++)
            {
                var wanted = player.person.cards.First(card => card.clientId == copies.skillId).CountNeeded(player.economy);
                if (wanted == 0 || player.GetBalance(Currency.Gold) < SpareGold + step * shop.cardStepGold) break;
                player.Buy(Calls.Shop.Buy, new BuyFairTO { id = copies.id, count = 1 });
            }
    }
}
