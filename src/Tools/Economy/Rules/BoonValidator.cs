using Server.Economy;
using Server.People;
using Tools.Players;

namespace Tools.Economy.Rules;

/// <summary>Premium and the gold mine must bring in more gold than their price is worth, but only for active players.</summary>
internal sealed class BoonValidator : EconomyValidator
{
    private const float VictoriesPerMatch = 0.5f;

    protected override void Check()
    {
        var (premium, mine) = (economy.shop.premium, economy.shop.mine);
        TestPremium(premium.price, premium.days);
        if (premium.longDays > 0) TestPremium(premium.longPrice, premium.longDays);
        Test(mine, mine.price, CountFromMine(mine.days / 2), CountFromMine(mine.days));
    }

    private void TestPremium(Price price, int days)
        => Test(economy.shop.premium, price, days * CountFromPremium(PlayerKind.all[0]), days * CountFromPremium(PlayerKind.all[^1]));

    private void Test(object row, Price price, float least, float most)
    {
        var gold = price.CountOf<Gems>() * economy.shop.goldPerGem;
        Expect(least < gold && gold < most, row,
            $"Costs as much as {gold:0} gold, and brings {least:0} to those who hardly play, {most:0} to those who play most");
    }

    /// <summary>The gold that premium brings per day, from chests for victories and additional quests.</summary>
    private float CountFromPremium(PlayerKind kind)
    {
        var premium = economy.shop.premium;
        var chest = economy.matches.chests.Average(kind =>
        {
            var (min, max) = economy.chests.GetGold(economy.chests.Get(kind), league: 0);
            return (min + max) / 2f;
        });
        var victories = kind.matches * VictoriesPerMatch;
        return victories * chest * (premium.chestGoldFactor - 1) + premium.dailyQuests * economy.quests.daily.rewards[0].CountOf<Gold>();
    }

    private float CountFromMine(int days) => economy.shop.mine.now.CountOf<Gold>() + days * economy.shop.mine.daily.CountOf<Gold>();
}
