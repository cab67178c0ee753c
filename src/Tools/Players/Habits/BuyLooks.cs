using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Likes to look different now and then, when nothing else needs the gems.</summary>
internal sealed class BuyLooks : Habit
{
    /// <summary>Gems that stay for what makes stronger.</summary>
    private const int SpareGems = 150;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var place in new[] { ShopPlace.Borders, ShopPlace.Skins })
            if (player.GetProducts(place).FirstOrDefault() is { } look && player.CanSpare(look, gold: 0, SpareGems)) player.Buy(look);
    }
}
