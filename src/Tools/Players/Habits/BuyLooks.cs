using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Buys borders and skins if enough gems are left for improvements.</summary>
internal sealed class BuyLooks : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    /// <summary>Gems kept for improvements.</summary>
    private const int SpareGems = 150;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var section in new[] { MarketSection.Borders, MarketSection.Skins })
            if (player.GetProducts(section).FirstOrDefault() is { } look && player.CanSpare(look, gold: 0, SpareGems)) player.Buy(look);
    }
}
