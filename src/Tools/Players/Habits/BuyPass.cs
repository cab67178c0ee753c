using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>
/// Buys the season's pass, together with premium if there are enough gems for both. In the last days of a season, buys the pass of the next one.
/// </summary>
internal sealed class BuyPass : Habit
{
    public override FeatureId? feature => FeatureId.Season;

    public override void Follow(Player player)
    {
        if (!player.kind.buysPass) return;
        if (player.person.season.hasPass) BuyNext(player);
        else BuyDearest(player);
    }

    private static void BuyDearest(Player player)
    {
        var passes = player.GetProducts(MarketSection.Passes).Where(pass => pass.levels == 0 && player.GetBalance(Currency.Gems) >= GetGems(pass));
        if (passes.MaxBy(GetGems) is { } pass) player.Buy(pass);
    }

    private static void BuyNext(Player player)
    {
        var context = player.CreateContext();
        var next = new NextPassShelf().GetProducts(context).FirstOrDefault();
        if (next?.IsForSale(context) == true && player.GetBalance(Currency.Gems) >= next.price.CountOf<Gems>())
            player.Buy(Calls.Shop.Buy, new BuyFairTO { id = next.id });
    }

    private static int GetGems(ProductTO pass) => pass.price![0].currency.count;
}
