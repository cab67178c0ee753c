using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Buys souls that the favourite hero lacks for the next level, if enough gold for that level is left.</summary>
internal sealed class BuySouls : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    /// <summary>The most souls bought per day. Each one raises the price by the price of the first.</summary>
    private const int MaxPerDay = 4;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        var levels = player.economy.heroes.levels;
        if (player.heroes.FirstOrDefault(hero => hero.level <= levels.Length) is not { } favourite) return;
        var (hero, level) = (favourite.clientId, levels[favourite.level - 1]);
        if (favourite.souls >= level.souls || !player.person.today.heroes.Contains(hero)) return;

        var souls = player.GetProducts(MarketSection.Cards).First(souls => souls.content![0].soul?.heroId == hero);
        for (var gold = souls.price![0].currency.count; gold <= MaxPerDay * souls.rise; gold += souls.rise)
        {
            if (player.person.FindHero(hero)!.souls >= level.souls || player.GetBalance(Currency.Gold) < level.gold + gold) return;
            player.Buy(souls);
        }
    }
}
