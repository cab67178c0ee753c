using Server.Economy;
using VL2.Database;
using VL2.Database.Managers;

namespace Tools.Economy.Rules;

/// <summary>
/// A treasure must add a reward to each chest of its campaign. Together, these rewards must be worth at least as much as a pack of gold for the same
/// price.
/// </summary>
internal sealed class TreasureValidator : EconomyValidator
{
    protected override void Check()
    {
        var (campaign, exchange) = (economy.campaign, new GemExchange(economy));
        foreach (var treasure in campaign.treasures)
        {
            var land = DatabaseManager.GetFilteredFirst<CampaignMapInfo>(land => land.groupId == treasure.campaign);
            Expect(land != null, treasure, $"There is no campaign {treasure.campaign}");
            Expect(campaign.treasures.First(other => other.campaign == treasure.campaign) == treasure, treasure,
                $"There are two lines for campaign {treasure.campaign}");
            Expect(treasure.rewards.Length == campaign.chests.Length, treasure,
                $"{land?.name} has {campaign.chests.Length} chests, but the treasure rewards only {treasure.rewards.Length}",
                nameof(treasure.rewards));
            Expect(treasure.rewards.Sum(exchange.InGems) * exchange.goldForGem >= exchange.InGems(treasure.price) * economy.shop.goldPerGem, treasure,
                $"The treasure is worth less than a pack of gold for the same price ({exchange.InGems(treasure.price):0.#} gems)");
        }
    }
}
