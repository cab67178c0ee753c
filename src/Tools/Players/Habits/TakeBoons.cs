using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>
/// Activates the free first days of premium when there is a chest to open, because premium brings more gold from chests. Also empties the gold mine.
/// </summary>
internal sealed class TakeBoons : Habit
{
    public override FeatureId? feature => FeatureId.Shop;

    public override void Follow(Player player)
    {
        var person = player.person;
        if (person.premium.since == 0 && person.chests.Count > 0)
            player.Buy(player.GetProducts(MarketSection.Premium).First(boon => boon.price is []));
        if (person.mine.taken < person.mine.CountDug(person.activeDays))
        {
            var mine = player.Call(Calls.Rewards.GetMines).mines![0];
            player.Take(mine.dailyRewards![0].rewards!, Calls.Rewards.TakeFromMine, new MineClaimRewardTO { mineId = mine.id });
        }
    }
}
