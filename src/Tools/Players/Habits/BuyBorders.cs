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
        var missing = player.Call(Calls.Shop.GetProducts).avatarBorders!.FirstOrDefault(product => !player.person.borders.Contains(product.borderId));
        if (missing != null && player.GetBalance(Currency.Gems) >= SpareGems + int.Parse(missing.price!)) player.Buy(Calls.Shop.Buy, new BuyFairTO { id = long.Parse(missing.id!), count = 1 });
    }
}
