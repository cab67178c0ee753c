using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>
/// Buys a campaign's treasure once the player has reached more than half of the campaign's chests. The treasure has a reward for each chest, so the
/// player gets more than half of these rewards at once.
/// </summary>
internal sealed class BuyCampaignTreasures : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        var campaign = player.economy.campaign;
        foreach (var conquest in Conquest.GetAll(player.CreateContext()).ToArray())
            if (conquest.treasure is { } treasure && !player.person.campaign.treasures.ContainsKey(conquest.number)
                && conquest.medals >= campaign.chests[campaign.chests.Length / 2].stars
                && player.GetBalance(Currency.Gems) >= treasure.price.CountOf<Gems>())
                player.Buy(Calls.Shop.Buy, new BuyFairTO { id = CampaignTreasureShelf.GetId(conquest.number), count = 1 },
                    player.rewards.OfTreasure(conquest));
    }
}
