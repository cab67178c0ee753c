using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Saves spare parts for draws of ten pieces of gear at once, which cost less per piece.</summary>
internal sealed class DrawGear : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    public override void Follow(Player player)
    {
        if (!player.isEvening || !player.person.HasOpened(player.economy, FeatureId.Gear)) return;
        var draw = player.GetProducts(MarketSection.Gear).Where(draw => draw.price![0].currency.clientId == (int)Currency.SpareParts)
            .MaxBy(draw => draw.price![0].currency.count)!;
        while (player.CanSpare(draw, gold: 0, gems: 0)) player.Buy(draw);
    }
}
