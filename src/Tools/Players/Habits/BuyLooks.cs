using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Likes to look different now and then, when nothing else needs the gems.</summary>
internal sealed class BuyBorders : Habit
{
    /// <summary>So much stays for what makes stronger.</summary>
    private const int SpareGems = 150;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        if (player.GetProducts(ShopPlace.Borders).FirstOrDefault() is { } border && player.CanSpare(border, gold: 0, SpareGems)) player.Buy(border);
    }
}
